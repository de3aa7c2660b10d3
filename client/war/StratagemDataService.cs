namespace Ordovan.GameLogic.Service;

/// <summary>A stratagem that an alliance uses in a war.</summary>
/// <param name="state">The packed tile of the city that the war is for.</param>
public sealed record StratagemStateData(int stragemID, string allianceName, int state, long beginTime)
{
    const long SecondsOfHour = 3600;

    DStratagemWarInfo? Row => Tables.Get<DStratagemWarSer>()?.GetDStratagemWarInfo(stragemID);

    public string Name => API.Text.GetUIString(Row?.Name ?? "");

    /// <summary>When the stratagem ends, in server time. It ends early if the war does.</summary>
    public long End
    {
        get
        {
            var end = beginTime + (Row?.Hours ?? 0) * SecondsOfHour;
            return WorldMapManager.Instance?.WorldBuild.GetBuildInfo((uint)state)?.lDeclareRestTime is > 0 and var peace
                ? Math.Min(end, peace)
                : end;
        }
    }
}

/// <summary>
/// The stratagems of the player's alliance, and all those in force at the place that the player looked at last.
/// </summary>
public sealed class StratagemDataService : BaseService
{
    /// <summary>The id of the stratagem that lets armies storm the enemy's cities.</summary>
    public const int Storm = 1;
    const float AskAgainSeconds = 7;

    readonly WarStratagemRecord mStratagemRecord = new();
    readonly Dictionary<int, List<StratagemStateData>> mStateDic = [];
    (int X, int Y, float Time)? asked;

    /// <summary>
    /// Raised when the stratagems at a place have arrived, or when those of the player's alliance have changed.
    /// </summary>
    public Signal Changed { get; } = new();
    public List<WarStratagemRecordData> WarStratagemRecordData => mStratagemRecord.Data;

    /// <summary>
    /// Returns the stratagem that the player's alliance uses in the war for a city, or null. There is at most one at a
    /// time.
    /// </summary>
    public StratagemStateData? GetOwnStratagem(uint city) =>
        WarStratagemRecordData.Find(used => (uint)used.warStraState == city) is { } own
            ? new(own.StratagemID, own.AllianceName, own.warStraState, own.WarStraRecBeginTime)
            : null;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        asked = null;
        Keep(mStratagemRecord, () =>
        {
            if (asked is var (x, y, _))
                Send(x, y);
            Changed.Raise();
        });
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM, OnStratagem);
        return true;
    }

    /// <summary>
    /// Asks the server for the stratagems at a place. If it is a new place, none are known until the answer arrives.
    /// </summary>
    public void AskStratagemState(int x, int y)
    {
        var same = asked is var (oldX, oldY, _) && (oldX, oldY) == (x, y);
        if (same && GameTime.Time < asked!.Value.Time + AskAgainSeconds)
            return;
        if (!same)
            mStateDic.Clear();
        Send(x, y);
    }

    void Send(int x, int y)
    {
        asked = (x, y, GameTime.Time);
        Helper.Net.Send(StratagemOrders.Ask, x, y);
    }

    /// <summary>Returns the stratagems of both sides that are in force at a place.</summary>
    public IEnumerable<StratagemStateData> GetActiveStratagems(int x, int y) =>
        asked is var (atX, atY, _) && (atX, atY) == (x, y)
            ? mStateDic
                .Values.SelectMany(static used => used)
                .Where(static used => used.End > GameTime.GetServerTimestamp)
            : [];

    void OnStratagem(VarStore args)
    {
        const int first = 3;
        const int values = 4;
        // The place comes last in the message. Ignore the answer if the player has looked at another place since.
        var place = first + values * args.GetInt(first - 1);
        if (
            asked is not var (x, y, _)
            || place + 1 >= args.GetCount()
            || (args.GetInt(place), args.GetInt(place + 1)) != (x, y)
        )
            return;
        mStateDic.Clear();
        for (var at = first; at < place; at += values)
        {
            var used = new StratagemStateData(
                args.GetInt(at),
                args.GetWideStr(at + 1),
                args.GetInt(at + 2),
                args.GetInt64(at + 3)
            );
            if (!mStateDic.TryGetValue(used.stragemID, out var known))
                mStateDic[used.stragemID] = known = [];
            known.Add(used);
        }
        Changed.Raise();
    }

    // ---------- not in use

    public void RegisterStratagemHandler(
        DelegateFunction<Record<WarStratagemRecordData>, WarStratagemRecordData> handler
    ) => mStratagemRecord.RegistCallback(handler);

    public void UnregisterStratagemHandler(
        DelegateFunction<Record<WarStratagemRecordData>, WarStratagemRecordData> handler
    ) => mStratagemRecord.UnRegistCallback(handler);

    /// <summary>Returns all uses of a stratagem at the place, or null if there are none.</summary>
    public List<StratagemStateData>? getStratagemStateData(int stragemID) => mStateDic.GetValueOrDefault(stragemID);
}
