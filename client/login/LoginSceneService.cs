namespace Ordovan.GameLogic.Service;

/// <summary>The login scene: its music, its window, and what the player must know before entering the game.</summary>
public sealed class LoginSceneService : BaseService
{
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        // Reset first, because it closes all messages, including the one that may be shown below.
        API.CommonUI.Reset();
        API.Sound.PlayBGAndAmbSound();
        API.UIService.OpenGround<LoginPanelService>();
        if (Config.bForeUpdate)
            LoginPanelService.TellForcedUpdate();
        // Don't open an empty notice board.
        else if (Config.AnnouncementDic.Count + Config.ActivityDic.Count > 0)
            API.UIService.Open<BillboardPanelService>();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        API.UIService.Close<LoginPanelService>();
        API.Sound.StopBGAndAmbSound();
        return true;
    }
}
