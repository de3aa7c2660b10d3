namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet. With this server, the map's own messages describe the estates of other players.
public sealed partial class PersonalBuildDataService
{
    /// <summary>Other players' buildings by packed coordinate.</summary>
    public Dictionary<int, OtherPersonalBuildData> otherPerBuildDataDic { get; } = [];

    /// <summary>Follows the buildings of other players. Call this when the service starts.</summary>
    void FollowOthers()
    {
        otherPerBuildDataDic.Clear();
        Receive(EstateAnswers.SC_QUERY_OTHER_BUILD_INFO, OnReceiveOtherBuildInfo);
        ListenTo(
            WorldMapManager.Instance,
            WorldMapManager.MAP_QUERY_RANG_PERSONAL_BUILD_INFO,
            OnQueryRangOtherPersonalBuildInfo
        );
    }

    /// <summary>
    /// Forwards a request for other players' buildings to the server. The map has already put the message together.
    /// </summary>
    static void OnQueryRangOtherPersonalBuildInfo(VarStore? request)
    {
        if (request is not null)
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING, request);
    }

    /// <summary>Stores the buildings of other players, and reports them to the rest of the client.</summary>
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

    /// <summary>Asks what is known about the singularity near the player's city.</summary>
    public static void QueryWorldSingularitySeed() => Helper.Net.Send(SingularityRumourOrders.CS_PSBUILDING_QUERY_SEED);
}
