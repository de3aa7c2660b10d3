namespace Ordovan.GameLogic;

// Quitting the game, and pausing it while the computer sleeps.
public sealed partial class API
{
    const string PlayedKey = "SaveOldTime";

    /// <summary>
    /// The total playing time in seconds after which players of the game hall's edition must confirm quitting.
    /// </summary>
    const float HallConfirmSeconds = 900;

    /// <summary>
    /// The number of seconds after the question within which closing the window again quits the game.
    /// </summary>
    const float ConfirmSeconds = 10;

    /// <summary>Whether the program is paused, as far as it was reported.</summary>
    bool applicationState;

    float askedAt = -ConfirmSeconds;

    /// <summary>
    /// Whether the application quits without asking the player. The flag is stored in the host, so that components can
    /// check it without this class.
    /// </summary>
    public static bool ForceQuit
    {
        get => Host.QuitsWithoutAsking;
        set => Host.QuitsWithoutAsking = value;
    }

    /// <summary>
    /// Asks the player whether to quit, or lets the platform SDK ask. Called when they press the back key and there is
    /// nothing to close, or while the game waits for the server.
    /// </summary>
    public static void Exit()
    {
        // Before the login scene the panels have no texts yet. The launcher's own message box has a quit button.
        if (Scene.CurSceneType == SceneType.None)
            return;
        if (LaunchInfo.bUNIKIT)
            Helper.Sdk.InitSdk.ChannelExitGame();
        else if (NeedsConfirmation)
            ShowExitPanel();
        else
            CommonUI.ShowMsgBox(
                Text.GetUIString("UINetTip007"), // "Leave the game?"
                MessageBoxType.OK_CANCEL,
                Quit,
                titleContent: "UI_Hall_Go"
            );
    }

    /// <summary>
    /// Whether the player must confirm quitting: during the game, and in the editions of <see cref="LaunchInfo.bWin"/>
    /// also on the login screen and while creating a role. The game hall only asks players who have played for a while.
    /// </summary>
    static bool NeedsConfirmation
    {
        get
        {
            if (LaunchInfo.bQQ && Prefs.Get(PlayedKey, 0f) + GameTime.Time <= HallConfirmSeconds)
                return false;
            return IsPlaying || LaunchInfo.bWin && Scene.CurSceneType != SceneType.None;
        }
    }

    static bool IsPlaying => Scene.CurSceneType is not (SceneType.None or SceneType.LoginScene or SceneType.CreatScene);

    /// <summary>Whether the question about quitting is open. Closing the window then counts as a yes.</summary>
    static bool IsAsking =>
        UIService.StateRunning<QQExitPanelService>() || UIService.StateRunning<QQMessagePanelService>();

    static void Quit(VarStore? varStore) => Quit();

    /// <summary>Quits the game immediately, without asking the player.</summary>
    public static void Quit()
    {
        ForceQuit = true;
        Host.Quit();
    }

    static void ShowExitPanel()
    {
        // Behind the curtain, the player can't go to the places that the first window suggests.
        if (IsPlaying && !UIService.StateRunning<WaitforClearMapPanelService>())
            UIService.Open<QQExitPanelService>();
        else
            UIService.Open<QQMessagePanelService>();
    }

    protected override bool WhenQuitting()
    {
        if (!ForceQuit && NeedsConfirmation && !IsAsking && GameTime.Time - askedAt > ConfirmSeconds)
        {
            askedAt = GameTime.Time;
            ShowExitPanel();
            return false;
        }
        if (LaunchInfo.bQQ)
            Helper.mQQMsgHelper?.GameExit();
        Prefs.Set(PlayedKey, Prefs.Get(PlayedKey, 0f) + GameTime.Time);
        Prefs.Save();
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.quit_game, result: true);
        return true;
    }

    protected override void WhenPaused(bool paused)
    {
        LogHelper.LogWarning("API::WhenPaused ", paused);
        if (paused != applicationState)
            ReportPause(paused);
        applicationState = paused;
        if (!paused)
            Resume();
    }

    static void ReportPause(bool paused)
    {
        var (begun, ended) = paused
            ? (DataCollectionEvent.enter_forward, DataCollectionEvent.enter_back)
            : (DataCollectionEvent.enter_back, DataCollectionEvent.enter_forward);
        GameDataCollection.Instance.StartCollect(begun);
        GameDataCollection.Instance.EndCollect(ended, result: true);
        Event.Send(EventDefine.ApplicationPause_Change, VarStores.Of(paused));
    }

    static void Resume()
    {
        if (Role.Inited)
            Connect.ConnectGame.CheckConnection();
        GameTime.Reset();
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.login, result: true);
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.register, result: true);
        if (LaunchInfo.bIPhone)
            CheckUpdateUtils.OfferNewProgram();
    }
}
