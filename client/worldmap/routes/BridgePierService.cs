namespace Ordovan.GameLogic.Service;

/// <summary>Bridges and ports are open to who holds them and to his alliance. Opened and closed with the world map.</summary>
public sealed class BridgePierService : BaseService
{
    const int AreaAt = 4;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Receive(LinkAnswers.SC_SUB_MSG_UPDATE_LINK, OnReciveBridgePier);
        return true;
    }

    public static void QueryLink() => Helper.Net.Send(LinkOrders.CS_SUB_MSG_QUERY_LINK);

    void OnReciveBridgePier(VarStore args)
    {
        args.Position = AreaAt;
        var (area, holder, alliance) = (args.GetInt(), args.GetString(), args.GetWideStr());
        var open = holder.Length > 0 && holder == API.Role.UniqueId || alliance.Length > 0 && alliance == API.Role.GuildName
            || API.DataService.Get<WorldRegionService>()?.CanPassInTheArea(area, false) == true;
        WorldMapManager.Instance.SetAreaSmooth((ushort)area, !open);
    }
}
