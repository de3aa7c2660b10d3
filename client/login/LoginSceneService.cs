namespace Ordovan.GameLogic.Service;

/// <summary>The login scene: its music, its window, and what the player must know before entering the game.</summary>
public sealed class LoginSceneService : BaseService
{
    /// <summary>
    /// Returns the player to the login, and loads the states of the servers and the notices again, because they may
    /// have changed.
    /// </summary>
    public static void Return()
    {
        ServerStateManager
            .GetInstance()
            .RequestServerState(static () => Helper.GUI?.GetPanel<LoginPanel>()?.UpdateServerState());
        ConfigUpdater.RefreshNotices(ShowChangedNotices);
        API.Scene.GoBackLogin();
        // Another player may log in, so forget which talent books the last one chose to see.
        API.Setting.ShowTalentLearnStyle = 0;
    }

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

    /// <summary>
    /// Shows the notices that were loaded again. If there were none before, the window for them opens now, because it
    /// didn't when the login appeared.
    /// </summary>
    static void ShowChangedNotices(string notices)
    {
        var hadNotices = Config.HasNotices;
        Config.SetServerNotice(notices);
        if (API.UIService?.Running<BillboardPanelService>() is { } board)
            board.FreshPanel();
        else if (!hadNotices && Config.HasNotices && API.UIService?.StateRunning<LoginPanelService>() == true)
            API.UIService.Open<BillboardPanelService>();
    }

    protected override void OnStop()
    {
        API.UIService.Close<LoginPanelService>();
        API.Sound.StopBGAndAmbSound();
    }
}
