namespace Ordovan.GameLogic.Service;

/// <summary>Hears of each new report. What is new of them stands in the player's marks, so there is nothing to do here.</summary>
public sealed class RedTipperService : BaseService
{
    public override bool Create()
    {
        if (!base.Create()) return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, static _ => { });
        return true;
    }
}
