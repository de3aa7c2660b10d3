namespace Ordovan.GameLogic.Service;

/// <summary>
/// The tutorial for new players. The server sets which one fits the player's progress. This service plays its steps,
/// and continues from wherever the player is. While a step can't be shown, the player can click everything.
/// </summary>
public sealed partial class GuideDataService : BaseService
{
    const string strGuideTimerKey = "guideTimerKey";
    const string strSkipGuideKey = "strSkipGuideKey";

    // The IDs of the first and the last tutorial during which no window announces a new hero, because it would be in
    // the way. No tutorial has such an ID yet. Later tutorials only keep this window back during their first step.
    const int FirstGuideWithoutHeroCards = 5;
    const int LastGuideWithoutHeroCards = 13;

    /// <summary>The windows that are never in the way of a tutorial.</summary>
    static readonly Type[] allowedWindows =
    [
        typeof(MainPanelService),
        typeof(MainCityPanelService),
        typeof(HeadInfoPanelService),
        typeof(GuidePanelService),
        typeof(DialoguePanelService),
        typeof(GetHeroCradPanelService),
    ];

    GuideSerializer? mGuideSer;
    GuideInfo? mCurGuideInfo;
    GuideStep? currentStep;

    /// <summary>The steps of the running tutorial.</summary>
    GuideStep[] steps = [];

    // ---------- state
    // The server sets a tutorial (Role.GuideID). It runs (mGuideID), or is paused until CheckTutorial can start it
    // again. It is over when the player has finished it (finishedGuideID), or ended all tutorials (IsTutorialOff).

    /// <summary>The ID of the running tutorial, or <see cref="Tutorials.None"/>.</summary>
    public int mGuideID { get; private set; }

    /// <summary>The current step of the running tutorial, starting at 1.</summary>
    public int mGuideStep { get; private set; }

    /// <summary>Whether a task has started the running tutorial, and not the server.</summary>
    bool isOfTask;

    /// <summary>
    /// Whether to try again to start a paused tutorial, because something has changed that may make it possible.
    /// </summary>
    bool isStartDue;

    /// <summary>
    /// The ID of the tutorial that counts as finished although the server still lists it, or
    /// <see cref="Tutorials.None"/>.
    /// </summary>
    int finishedGuideID;

    /// <summary>
    /// How far the player got in the last tutorial, and how many times it has jumped to another step or paused since
    /// then.
    /// </summary>
    (int GuideID, int Step, int Fallbacks) progress;

    /// <summary>Whether the player has skipped the opening scene.</summary>
    bool hasSkippedOpening;

    /// <summary>Whether the main screen has been open since the service started.</summary>
    bool bStart;

    static RolePropertyManager Role => API.Role;
    static MainPanelService? Hud => API.UIService.Running<MainPanelService>();

    // ---------- lifecycle

    protected override void OnCreate()
    {
        API.Serial.GetSerializerAsync<GuideSerializer>(OnGuideConfigLoad);
        Listen(EventDefine.On_ROLE_REMOVE, OnRoleRemoveHandler);
        openingSteps = API.Text.GetGameConfigInt(Tutorials.OpeningStepsSetting);
    }

    /// <summary>Starts the service. After a reconnect this happens again, and the tutorial continues.</summary>
    protected override void OnStart(VarStore? varStore)
    {
        bStart = false;
        Listen<string>(EventDefine.ServiceState_Change, OnServiceChange);
        Listen(EventDefine.OnEffectPlayCompleteReverse, _ => isStartDue = true);
        Follow(RolePropertyManager.GUIDEID, OnGuideIDChange);
        Helper.Timer.CreateRepeatTimer(strGuideTimerKey, CheckSeconds, CheckTutorial);
        AtEnd(static () => Helper.Timer.DestroyTimer(strGuideTimerKey));
        isStartDue = true;
    }

    protected override void OnDestroy()
    {
        EndStep();
        RemoveArmies();
        mGuideSer?.Destroy();
        mGuideSer = null;
        mCurGuideInfo = null;
        currentStep = null;
        steps = [];
        mGuideID = Tutorials.None;
        mGuideStep = 0;
        bStart = false;
    }

    void OnRoleRemoveHandler(ObjectEvent e) => API.DataService.Close<GuideDataService>();

    void OnGuideConfigLoad(string name, object? table, VarStore? varStore)
    {
        if (table is null)
            return;
        mGuideSer = table as GuideSerializer;
        isStartDue = true;
    }

    /// <summary>
    /// Adapts the main screen to the current step. The first call also starts the tutorial that the server has set, if
    /// there is one.
    /// </summary>
    public void Init()
    {
        InitGuidePanel();
        if (bStart)
            return;
        bStart = true;
        if (Role.GuideID > Tutorials.None)
            StartServerTutorial(replaysOpening: true);
    }

    void InitGuidePanel()
    {
        if (currentStep is { } step)
            Hud?.SetShowState(!step.HidesMainPanel);
    }

    void OnGuideIDChange()
    {
        if (Role.GuideID != finishedGuideID)
            finishedGuideID = Tutorials.None;
        isStartDue = true;
        API.Event.Send(EventDefine.Tutorial_Change);
    }

    // ---------- starting

    /// <summary>Starts the tutorial that the server has set for the player.</summary>
    /// <param name="replaysOpening">Whether the opening scene begins again if the player has already seen it.</param>
    void StartServerTutorial(bool replaysOpening)
    {
        if (IsTutorialOff)
            return;
        isOfTask = false;
        var skipsOpening = Role.GuideID == Tutorials.Opening && !replaysOpening && Role.GuideStep >= openingSteps;
        BeginTutorial(Role.GuideID, finishedSteps: skipsOpening ? openingSteps : 0);
    }

    /// <summary>
    /// Starts the tutorial that a task names, unless the server has set another. The table TaskMain names none yet.
    /// </summary>
    /// <returns>Whether the task names a tutorial.</returns>
    public static bool ShowTutorialOf(TaskMainInfo task)
    {
        if (task.ClientGuideID == 0)
            return false;
        if (
            API.DataService.Running<GuideDataService>() is { } guide
            && !guide.HasGuide()
            && guide.mGuideID != task.ClientGuideID
        )
            guide.StartTaskTutorial(task.ClientGuideID);
        return true;
    }

    void StartTaskTutorial(int id)
    {
        if (!API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUIDE))
            return;
        isOfTask = true;
        BeginTutorial(id, finishedSteps: 0);
    }

    void BeginTutorial(int id, int finishedSteps)
    {
        if (API.UIService.StateRunning<TaskPanelService>())
            API.UIService.Close<TaskPanelService>();
        EndStep();
        mGuideID = id;
        mGuideStep = finishedSteps;
        PlayTutorial(id);
    }

    /// <summary>Plays the tutorial with this ID, from the step that fits the player's progress.</summary>
    void PlayTutorial(int id)
    {
        mCurGuideInfo = mGuideSer?.GetGuideInfoById(id);
        steps = Array.ConvertAll(mCurGuideInfo?.Arrays ?? [], GuideStep.Read);
        if (mCurGuideInfo is null)
        {
            if (mGuideSer is null)
                LogHelper.LogWarning("GuideSerializer is NULL at GuideDataService.ShowGuideButton()");
            else
                LogHelper.LogError("GuideInfo is NULL at GuideDataService.ShowGuideButton() by ID=", id);
            Pause();
            return;
        }
        if (progress.GuideID != id)
            progress = (id, Step: 0, Fallbacks: 0);
        BeginAtSuitableStep();
    }

    /// <summary>
    /// Begins the tutorial where the player has stopped before. If they have already opened the right window on their
    /// own, it begins there. If other windows are in the way and no step is possible, the tutorial has to wait.
    /// </summary>
    void BeginAtSuitableStep()
    {
        if (progress.Step == 0 && FindStepInOpenWindow() is { } stepInOpenWindow)
        {
            JumpToStep(stepInOpenWindow);
            return;
        }
        var canPlay = CanPlay();
        if ((progress.Step > 0 || !canPlay) && FindReachableStep(Math.Max(1, progress.Step)) is { } reachableStep)
            JumpToStep(reachableStep);
        else if (canPlay)
            BeginNextStep();
        else
            Pause();
    }

    /// <summary>Returns whether the scene is free of windows that would be in the way of a tutorial.</summary>
    static bool CanPlay() => !API.UIService.HasRunningService(allowedWindows);

    // ---------- ending

    /// <summary>Pauses the tutorial. Before the battle of the opening scene, skips that scene instead.</summary>
    public void PauseOrSkipOpening()
    {
        if (IsBeforeOpeningBattle)
            SkipOpening();
        else
            Pause();
    }

    /// <summary>
    /// Ends the tutorial at the player's request. A tutorial that the server has set doesn't start again, unless the
    /// player has only skipped its opening scene.
    /// </summary>
    public void EndTutorial()
    {
        if (!IsBeforeOpeningBattle)
            MarkFinished();
        PauseOrSkipOpening();
    }

    /// <summary>Marks the server's tutorial as finished, although the server still lists it.</summary>
    void MarkFinished()
    {
        if (mGuideID == Tutorials.None || isOfTask)
            return;
        finishedGuideID = mGuideID;
        API.Event.Send(EventDefine.Tutorial_Change);
    }

    /// <summary>Tells the server that the player wants no more tutorials, and saves this on the device.</summary>
    public void EndAllTutorials()
    {
        Helper.Net.Send(GuideOrders.CS_MSG_GUIDE_FINISH);
        LogHelper.LogWarning(
            "向服务器发送结束新手引导!", // "Tells the server that the tutorials end."
            "\t GuideID: ",
            Role.GuideID,
            "\t GuideStep: ",
            Role.GuideStep
        );
        Prefs.Set(strSkipGuideKey + Role.UniqueId, PlayerMark);
        Prefs.Save();
    }

    /// <summary>
    /// The text that identifies the player in the saved settings. Different servers use the same IDs, so it also
    /// contains when this player was created.
    /// </summary>
    static string PlayerMark => $"{Role.UniqueId} {Role.RoleCreateTime}";

    /// <summary>Whether the player has ended the tutorial for good, or this server has none.</summary>
    static bool IsTutorialOff =>
        !API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUIDE)
        || Prefs.Get(strSkipGuideKey + Role.UniqueId, "") == PlayerMark;

    /// <summary>
    /// Returns whether the server has set a tutorial that the player hasn't finished. It may be paused.
    /// </summary>
    public bool HasGuide() => Role.GuideID != Tutorials.None && Role.GuideID != finishedGuideID && !IsTutorialOff;

    /// <summary>Returns whether a new hero may be shown in a separate window.</summary>
    public bool CanOpenGetHeroCardPanelWhenGuide() =>
        !HasGuide()
        || Role.GuideID < FirstGuideWithoutHeroCards
        || Role.GuideID > LastGuideWithoutHeroCards && Role.GuideStep > 1;
}
