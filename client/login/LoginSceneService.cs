namespace Ordovan.GameLogic.Service;

/// <summary>The login scene: its music, its window, and what the player must know before entering the game.</summary>
public sealed class LoginSceneService : BaseService
{
    protected override void OnStart(VarStore? varStore)
    {
        // Reset first, because it closes all messages, including the one that may be shown below.
        API.CommonUI.Reset();
        API.Sound.PlayBGAndAmbSound();
        API.UIService.OpenGround<LoginPanelService>();
        if (Config.bForeUpdate)
            LoginPanelService.TellForcedUpdate();
        else if (Config.HasNotices)
            API.UIService.Open<BillboardPanelService>();
    }

    protected override void OnStop()
    {
        API.UIService.Close<LoginPanelService>();
        API.Sound.StopBGAndAmbSound();
    }
}
