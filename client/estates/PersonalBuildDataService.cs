namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's own buildings on their land, and what the server has sent about those of other players.
/// </summary>
public sealed class PersonalBuildDataService : RecordService<PersonalBuildRecord, PersonalBuildRecordData>
{
    public PersonalBuildRecord? perBuildRecord => Record;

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

    /// <summary>Returns the player's own building on a tile, or null.</summary>
    public PersonalBuildRecordData? GetPersonalData(int x, int y) =>
        Rows.Find(build => (uint)build.Coord == PackedTile.Pack(x, y));

    /// <summary>Returns how many buildings of this type the player owns on the map.</summary>
    public int GetBuildCountByPersonalBuildType(PersonalBuildingType type) =>
        Tables.Get<DPersonalBuildInfoSer>() is { } buildingTable
            ? Rows.Count(build => buildingTable.GetBuildConfig(build.Type)?.BuildingType == type)
            : 0;

    /// <summary>Asks the server what is known about the singularity near the player's city.</summary>
    public static void QueryWorldSingularitySeed() => Helper.Net.Send(EstateOrders.CS_PSBUILDING_QUERY_SEED);

    /// <summary>
    /// Forwards a request for other players' buildings to the server. The map has already put the message together.
    /// </summary>
    static void OnQueryRangOtherPersonalBuildInfo(VarStore? request)
    {
        if (request is not null)
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING, request);
    }

    /// <summary>
    /// Not in use with this server: stores the buildings of other players, and reports them to the rest of the client.
    /// </summary>
    public void OnReceiveOtherBuildInfo(VarStore args)
    {
        var received = new Dictionary<int, OtherPersonalBuildData>();
        var remaining = args.GetInt();
        while (remaining > 0 && args.Position + OtherPersonalBuildData.ValueCount <= args.GetCount())
        {
            var build = new OtherPersonalBuildData(args);
            otherPerBuildDataDic[build.coord] = build;
            received[build.coord] = build;
            remaining--;
        }
        API.Event.Send(EventDefine.OtherBuildings_Received, VarStores.Of([received.Count, .. received.Values]));
    }
}
