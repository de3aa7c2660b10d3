namespace Ordovan.GameLogic;

/// <summary>Leaving the game, and what happens while the machine sleeps.</summary>
public sealed partial class API
{
    const string PlayedKey = "SaveOldTime";
    /// <summary>The game hall does not ask players who have been here for less.</summary>
    const float HallAsksAfter = 900;

    /// <summary>Who closes the window once more so soon after the question means it.</summary>
    const float MeansIt = 10;

    bool applicationState;
    float askedAt = -MeansIt;

    /// <summary>The application ends itself: nobody is asked any more. The program says so too, which knows nothing of the code in a library.</summary>
    public static bool ForceQuit { get => Host.QuitsUnasked; set => Host.QuitsUnasked = value; }

    /// <summary>The back key with no window open.</summary>
    public static void Exit()
    {
        // Until the login is there, no window has its texts; the launcher's own box has a way out.
        if (Scene.CurSceneType == SceneType.None) return;
        if (LaunchInfo.bUNIKIT) Helper.Sdk.InitSdk.ChannelExitGame();
        else if (Asks) ShowExitPanel();
        else CommonUI.ShowMsgBox(Text.GetUIString("UINetTip007"), MessageBoxType.OK_CANCEL, Quit);
    }

    /// <summary>Whoever plays has something to leave. Programs of the desktop's stores ask before, too.</summary>
    static bool Asks => (IsPlaying || LaunchInfo.bWin && Scene.CurSceneType != SceneType.None)
        && !(LaunchInfo.bQQ && Prefs.Get(PlayedKey, 0f) + GameTime.Time <= HallAsksAfter);
    static bool IsPlaying => Scene.CurSceneType is not (SceneType.None or SceneType.LoginScene or SceneType.CreatScene);

    /// <summary>Who closes the window over the question answers it.</summary>
    static bool IsAsking => UIService.StateRunning<QQExitPanelService>() || UIService.StateRunning<QQMessagePanelService>();

    static void Quit(VarStore? varStore) => Quit();

    /// <summary>At once, without asking.</summary>
    public static void Quit()
    {
        ForceQuit = true;
        Host.Quit();
    }

    static void ShowExitPanel()
    {
        if (IsPlaying) UIService.Open<QQExitPanelService>();
        else UIService.Open<QQMessagePanelService>();
    }

    protected override bool WhenQuitting()
    {
        if (!ForceQuit && Asks && !IsAsking && GameTime.Time - askedAt > MeansIt)
        {
            askedAt = GameTime.Time;
            ShowExitPanel();
            return false;
        }
        if (LaunchInfo.bQQ) Helper.mQQMsgHelper?.GameExit();
        Prefs.Set(PlayedKey, Prefs.Get(PlayedKey, 0f) + GameTime.Time);
        Prefs.Save();
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.quit_game, true);
        return true;
    }

    protected override void WhenPaused(bool paused)
    {
        LogHelper.LogWarning("API::WhenPaused ", paused);
        var steps = GameDataCollection.Instance;
        if (paused != applicationState)
        {
            steps.StartCollect(paused ? DataCollectionEvent.enter_forward : DataCollectionEvent.enter_back);
            steps.EndCollect(paused ? DataCollectionEvent.enter_back : DataCollectionEvent.enter_forward, true);
            var state = VarStore.CreateVarStore();
            state.AddBool(paused);
            Event.Send(EventDefine.ApplicationPause_Change, state);
        }
        applicationState = paused;
        if (paused) return;

        if (Role.Inited) Connect.ConnectGame.ApplicationPaused();
        GameTime.Reset();
        steps.EndCollect(DataCollectionEvent.login, true);
        steps.EndCollect(DataCollectionEvent.register, true);
        if (LaunchInfo.bIPhone)
            Helper.Sdk.Aided.CheckNewVersionUpdate(Config.ClientInstallUrl, message => LogHelper.LogWarning("StartGuide::OnCheckVersionUpdate:", message));
    }
}
