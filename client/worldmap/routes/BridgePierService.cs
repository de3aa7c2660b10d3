namespace Ordovan.GameLogic.Service;

/// <summary>Bridges and ports are open to who holds them and to his alliance. Opened and closed with the world map.</summary>
public sealed class BridgePierService : BaseService
{
    const int CS_SUB_MSG_QUERY_LINK = 0, SC_SUB_MSG_UPDATE_LINK = 1, SubAt = 2, AreaAt = 4;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_LINK, OnReciveBridgePier);
        return true;
    }

    public static void QueryLink()
    {
        var request = VarStore.CreateVarStore();
        request.AddInt(CS_SUB_MSG_QUERY_LINK);
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_LINK, request);
    }

    void OnReciveBridgePier(VarStore args)
    {
        if (args.GetInt(SubAt) != SC_SUB_MSG_UPDATE_LINK) return;
        args.Position = AreaAt;
        var (area, holder, alliance) = (args.GetInt(), args.GetString(), args.GetWideStr());
        var open = holder.Length > 0 && holder == API.Role.UniqueId || alliance.Length > 0 && alliance == API.Role.GuildName
            || API.DataService.Get<WorldRegionService>()?.CanPassInTheArea(area, false) == true;
        WorldMapManager.Instance.SetAreaSmooth((ushort)area, !open);
    }
}
