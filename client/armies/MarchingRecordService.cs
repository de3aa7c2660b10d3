namespace Ordovan.GameLogic.Service;

/// <summary>A march and the last change that the server reported for it.</summary>
public readonly record struct MarchRecordData(MarchInfo marchInfo, RecordMode mode);

/// <summary>
/// The marches that the player may see. The client has to request the route of each march. When the answer arrives, the
/// march appears on the map.
/// </summary>
public sealed class MarchingRecordService : BaseService
{
    const string LoopCheckMarchTime = "LoopCheckMarchTime";
    const int CheckSeconds = 3;

    readonly MyMarchingRecord mMyMarchRecord = new();
    readonly OtherMarchingRecord mOtherMarchRecord = new();

    /// <summary>The server time at which the client last requested the rest of a route, by the army's UID.</summary>
    readonly Dictionary<string, long> lastRequests = [];

    /// <summary>The player's own marches.</summary>
    public List<MarchInfo> MineArmy => mMyMarchRecord.Data;

    public List<MarchInfo> OtherArmy => mOtherMarchRecord.Data;

    /// <summary>All marches, with one entry per army.</summary>
    public List<MarchRecordData> MarchRecordList { get; } = [];

    public MarchInfo? GetMarchInfoByUID(string uid) =>
        MineArmy.Find(march => march.uniqueId == uid) ?? OtherArmy.Find(march => march.uniqueId == uid);

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ArmyRoute>(MarchAnswers.Route, OnQueryMarchHandler);
        Keep(mMyMarchRecord, (mode, _, item, _) => OnMarchRecordChange(mode, item));
        Keep(mOtherMarchRecord, (mode, _, item, _) => OnMarchRecordChange(mode, item));
        AtEnd(MarchRecordList.Clear);
        Helper.Timer.CreateRepeatTimer(LoopCheckMarchTime, CheckSeconds, _ => RequestNextTimes());
        AtEnd(static () => Helper.Timer.DestroyTimer(LoopCheckMarchTime));
        AtEnd(lastRequests.Clear);
    }

    void OnMarchRecordChange(RecordMode mode, MarchInfo? item)
    {
        if (item is null)
            RemoveUnrecorded();
        else if (mode == RecordMode.REMOVE)
            RemoveMarch(item);
        else
        {
            MarchRecordList.RemoveAll(march => march.marchInfo.uniqueId == item.uniqueId);
            MarchRecordList.Add(new(item, mode));
            if (item.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_STAY)
                API.Event.Send(EventDefine.March_Destroy, VarStores.Of(item));
            else
                QueryMarchInfo(item);
        }
        API.Event.Send(EventDefine.ArmiesOnTile_Change, VarStores.Of(mode, item));
    }

    /// <summary>Requests the route of a march. When the answer arrives, the march appears on the map.</summary>
    public static void QueryMarchInfo(MarchInfo march) =>
        Helper.Net.Send(MarchOrders.AskRoute, new AskRoute { Army = march.uniqueId, Player = march.playerId });

    /// <summary>
    /// Requests the next times of arrival for long routes, in case a server sends them in parts. The game's own server
    /// always sends all of them, so that there is nothing to request.
    /// </summary>
    void RequestNextTimes()
    {
        const int minKnownTimes = 3;
        // The client waits between two requests: a second for each 10 units of the army's speed.
        const int speedPerSecond = 10;
        var now = GameTime.GetServerTimestamp;
        foreach (var march in MineArmy)
        {
            if (
                march.times.Count <= minKnownTimes
                || march.times.Count >= march.points.Length
                || march.times[^minKnownTimes] >= now
            )
                continue;
            if (
                lastRequests.TryGetValue(march.uniqueId, out var lastRequest)
                && now - lastRequest < march.moveSpeed / speedPerSecond
            )
                continue;
            lastRequests[march.uniqueId] = now;
            QueryMarchInfo(march);
        }
    }

    /// <summary>Removes the marches that are no longer in any record, after a record has been cleared.</summary>
    void RemoveUnrecorded()
    {
        foreach (var (march, _) in MarchRecordList.ToArray())
            if (!MineArmy.Contains(march) && !OtherArmy.Contains(march))
                RemoveMarch(march);
    }

    /// <summary>Removes a march, and requests new data for its target if the player has selected this tile.</summary>
    void RemoveMarch(MarchInfo march)
    {
        MarchRecordList.RemoveAll(entry => entry.marchInfo.uniqueId == march.uniqueId);
        lastRequests.Remove(march.uniqueId);
        API.Event.Send(EventDefine.March_Destroy, VarStores.Of(march));
        // Refresh an open tile panel, because the army may have changed something there.
        var end = new IntVector2((int)march.endDataPos.X, (int)march.endDataPos.Y);
        if (WorldMapManager.Instance?.CurClickCoord == end)
            Helper.worldTileCache.RequestTileDedailInfo(end.x, end.y);
    }

    /// <summary>Completes a march with the route that the server has sent, and updates it on the map.</summary>
    void OnQueryMarchHandler(ArmyRoute route)
    {
        if (
            MarchRecordList.Find(record => record.marchInfo?.uniqueId == route.Army)
            is not { marchInfo: { } march } entry
        )
            return;
        march.points = [.. route.Stops.Select(static stop => new Vector2(stop.X, stop.Y))];
        march.times.Clear();
        march.times.AddRange(route.Stops.Select(static stop => stop.Arrival).Where(static time => time > 0));
        var change = entry.mode == RecordMode.UPDATE ? EventDefine.March_Update : EventDefine.March_Create;
        if (march.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_STAY)
            change = EventDefine.March_Destroy;
        API.Event.Send(change, VarStores.Of(march));
    }

    // ---------- not in use

    public MarchInfo? GetMarchInfoByEndPos(Vector2 end) =>
        MineArmy.Find(march => march.endDataPos == end) ?? OtherArmy.Find(march => march.endDataPos == end);
}
