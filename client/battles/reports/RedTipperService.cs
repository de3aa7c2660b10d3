namespace Ordovan.GameLogic.Service;

/// <summary>
/// The receiver of new battle reports. It does nothing, because the player's properties already contain the number of
/// unread reports.
/// </summary>
public sealed class RedTipperService : BaseService
{
    protected override void OnCreate() => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REPORT, static () => { });
}
