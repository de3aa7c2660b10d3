namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that opens bridges and ports to their holder and the holder's alliance. It runs as long as the world map
/// is open.
/// </summary>
public sealed class BridgePierService : BaseService
{
    const int AreaAt = 4;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(LinkAnswers.SC_SUB_MSG_UPDATE_LINK, OnReciveBridgePier);
        return true;
    }

    void OnReciveBridgePier(VarStore args)
    {
        args.Position = AreaAt;
        var area = args.GetInt();
        var holder = args.GetString();
        var alliance = args.GetWideStr();
        var open =
            holder.Length > 0 && holder == API.Role.UniqueId
            || alliance.Length > 0 && alliance == API.Role.GuildName
            || API.DataService.Get<WorldRegionService>()?.CanPassInTheArea(area, false) == true;
        WorldMapManager.Instance.SetAreaSmooth((ushort)area, !open);
    }

    // ---------- not in use

    public static void QueryLink() => Helper.Net.Send(LinkOrders.CS_SUB_MSG_QUERY_LINK);
}
