namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's own buildings on their land, and what the server has sent about those of other players.
/// </summary>
public sealed class PersonalBuildDataService : RecordService<PersonalBuildRecord, PersonalBuildRecordData>
{
    public PersonalBuildRecord? perBuildRecord => Kept;

    /// <summary>Other players' buildings by packed coordinate.</summary>
    public Dictionary<int, OtherPersonalBuildData> otherPerBuildDataDic { get; } = [];

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        otherPerBuildDataDic.Clear();
        Receive(EstateAnswers.SC_QUERY_OTHER_BUILD_INFO, OnReceiveOtherBuildInfo);
        ListenTo(
            WorldMapManager.Instance,
            WorldMapManager.MAP_QUERY_RANG_PERSONAL_BUILD_INFO,
            OnQueryRangOtherPersonalBuildInfo
        );
    }

    public PersonalBuildRecordData? GetPersonalData(int x, int y) =>
        Rows.Find(build => (uint)build.Coord == MathTools.SpellInt((ushort)x, (ushort)y));

    public int GetBuildCountByPersonalBuildType(PersonalBuildingType type) =>
        Tables.Get<DPersonalBuildInfoSer>() is { } kinds
            ? Rows.Count(build => kinds.GetBuildConfig(build.Type)?.BuildingType == type)
            : 0;

    public static void QueryWorldSingularitySeed() => Helper.Net.Send(EstateOrders.CS_PSBUILDING_QUERY_SEED);

    /// <summary>
    /// Forwards a request for other players' buildings to the server. The map has already put the message together.
    /// </summary>
    static void OnQueryRangOtherPersonalBuildInfo(VarStore? question)
    {
        if (question is not null)
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING, question);
    }

    public void OnReceiveOtherBuildInfo(VarStore args)
    {
        var received = new Dictionary<int, OtherPersonalBuildData>();
        for (
            var count = args.GetInt();
            count > 0 && args.Position + OtherPersonalBuildData.Values <= args.GetCount();
            count--
        )
        {
            var build = new OtherPersonalBuildData(args);
            otherPerBuildDataDic[build.coord] = build;
            received[build.coord] = build;
        }
        API.Event.Send(EventDefine.OtherBuildings_Received, VarStores.Of([received.Count, .. received.Values]));
    }
}

/// <summary>A building of another player.</summary>
public sealed class OtherPersonalBuildData(VarStore args)
{
    internal const int Values = 18;

    public enum BuildState
    {
        building,
        finished,
    }

    public int coord { get; } = args.GetInt();
    public int type { get; } = args.GetInt();
    public string buildName { get; } = API.Text.GetUIString(args.GetWideStr());
    public string allianceName { get; } = args.GetWideStr();
    public string allianceshortName { get; } = args.GetWideStr();
    public string ownerUID { get; } = args.GetString();
    public string ownerName { get; } = args.GetWideStr();
    public int buildLv { get; } = args.GetInt();
    public int showFireEffect { get; } = args.GetInt();
    public int buildStyle { get; } = args.GetInt();
    public BuildState buildState { get; } = (BuildState)args.GetInt();
    public long lBuildFinishTime { get; } = args.GetInt64();
    public long lUpgradeTime { get; } = args.GetInt64();
    public int nBuildCurArmyCount { get; } = args.GetInt();
    public long lAbandonTime { get; } = args.GetInt64();
    public long lOccupyBeginTime { get; } = args.GetInt64();
    public long lOccupyEndTime { get; } = args.GetInt64();
    public ushort subType { get; } = (ushort)args.GetInt();
}
