namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that opens or closes a bridge or a port for the player's marches when its holder has changed. It runs as
/// long as the world map is open.
/// </summary>
public sealed class BridgePierService : BaseService
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive<CrossingHolder>(LinkAnswers.SC_SUB_MSG_UPDATE_LINK, OnReciveBridgePier);
    }

    void OnReciveBridgePier(CrossingHolder holder)
    {
        var canPass =
            holder.Player.Length > 0 && holder.Player == API.Role.UniqueId
            || holder.Alliance.Length > 0 && holder.Alliance == API.Role.GuildName
            || API.DataService.Running<WorldRegionService>()
                ?.CanPassInTheArea(holder.Area, bWithUnoccupyFamousRecord: false) == true;
        WorldMapManager.Instance.SetAreaBlock((ushort)holder.Area, !canPass);
    }

    // ---------- not in use

    public static void QueryLink() => Helper.Net.Send(LinkOrders.CS_SUB_MSG_QUERY_LINK);
}
