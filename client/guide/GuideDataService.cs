namespace Ordovan.GameLogic.Service;

/// <summary>
/// The tutorial for new players. The server sets which one fits the player's progress. This service plays its steps,
/// and continues from wherever the player is. While a step can't be shown, the player can click everything.
/// </summary>
public sealed partial class GuideDataService : BaseService
{
    const string strGuideTimerKey = "guideTimerKey";
    const string strSkipGuideKey = "strSkipGuideKey";
    const float CheckSeconds = 0.1f;

    // The IDs of the first and the last tutorial during which no window announces a new hero, because it would be in
    // the way. Later tutorials only keep this window back during their first step.
    const int FirstWithoutCards = 5;
    const int LastWithoutCards = 13;

    /// <summary>The windows that may be open while a tutorial begins.</summary>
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
    GuidestepInfo? mCurGuideStepInfo;

    /// <summary>How many steps of the first tutorial are the opening scene.</summary>
    int mNewDrama;

    bool bOverDrama;
    bool bStart;

    /// <summary>The ID of the running tutorial, or 0.</summary>
    public int mGuideID { get; private set; }

    /// <summary>The current step of the running tutorial, starting at 1.</summary>
    public int mGuideStep { get; private set; }

    static RolePropertyManager Role => API.Role;
    static MainPanelService? Hud => API.UIService.Running<MainPanelService>();

    // ---------- lifecycle

    protected override void OnCreate()
    {
        API.Serial.GetSerializerAsync<GuideSerializer>(OnGuideConfigLoad);
        Listen(EventDefine.On_ROLE_REMOVE, OnRoleRemoveHandler);
        mNewDrama = Tolerant.Int(API.Text.GetGameConfigString("NewDrama"));
    }

    /// <summary>Starts the service. This also happens after a reconnect, and the current step continues then.</summary>
    protected override void OnStart(VarStore? varStore)
    {
        bStart = false;
        // Try again to start a waiting tutorial whenever a window opens or closes, or when new data arrives.
        Listen<string>(EventDefine.ServiceState_Change, OnServiceChange);
        Listen(EventDefine.OnEffectPlayCompleteReverse, _ => canBegin = true);
        Follow(RolePropertyManager.GUIDEID, OnGuideIDChange);
        Helper.Timer.CreateRepeatTimer(strGuideTimerKey, CheckSeconds, CheckTutorial);
        AtEnd(static () => Helper.Timer.DestroyTimer(strGuideTimerKey));
        canBegin = true;
    }

    protected override void OnDestroy()
    {
        EndStep();
        ClearCreatArmy();
        mGuideSer?.Destroy();
        mGuideSer = null;
        mCurGuideInfo = null;
        mCurGuideStepInfo = null;
        mGuideID = 0;
        mGuideStep = 0;
        bStart = false;
    }

    void OnRoleRemoveHandler(ObjectEvent e) => API.DataService.Close<GuideDataService>();

    void OnGuideConfigLoad(string name, object? table, VarStore? varStore)
    {
        if (table is null)
            return;
        mGuideSer = table as GuideSerializer;
        canBegin = true;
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
        if (Role.GuideID > 0)
            ShowGuide(0, bInitGuide: true);
    }

    void InitGuidePanel()
    {
        if (mCurGuideStepInfo is { } step)
            Hud?.SetShowState(!step.HideMainPanel);
    }

    void OnGuideIDChange()
    {
        if (Role.GuideID != over)
            over = 0;
        canBegin = true;
        API.Event.Send(EventDefine.Tutorial_Change);
    }

    // ---------- starting

    /// <summary>Starts the tutorial of a task, or with 0 the one that the server has set for the player.</summary>
    /// <param name="bInitGuide">Whether the player has just entered the game. They see the opening scene from its
    /// beginning then.</param>
    public void ShowGuide(int id, bool bInitGuide)
    {
        if (!API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUIDE))
            return;
        if (id == 0 && Finished)
            return;
        if (API.UIService.StateRunning<TaskPanelService>())
            API.UIService.Close<TaskPanelService>();
        EndStep();
        isFromServer = id == 0;
        mGuideID = id != 0 ? id : Role.GuideID;
        mGuideStep = mGuideID == 1 && id == 0 && !bInitGuide && Role.GuideStep >= mNewDrama ? mNewDrama : 0;
        if (mGuideID == 0)
            OnEndGuide();
        else
            ShowGuideButton(mGuideID);
    }

    void ShowGuideButton(int id)
    {
        mCurGuideInfo = mGuideSer?.GetGuideInfoById(id);
        if (mCurGuideInfo is not null)
        {
            if (reached.Guide != id)
                reached = (id, 0, 0);
            // Continue where the player has stopped before. If they have already opened the right window on their own,
            // continue there.
            if (reached.Step == 0 && FindStepInOpenWindow() is { } opened)
                mGuideStep = opened - 1;
            else if ((reached.Step > 0 || !CanPlay()) && FindReachableStep(Math.Max(1, reached.Step)) is { } at)
                mGuideStep = at - 1;
            else if (!CanPlay())
            {
                Wait();
                return;
            }
            PerformGuide();
            return;
        }
        if (mGuideSer is null)
            LogHelper.LogWarning("GuideSerializer is NULL at GuideDataService.ShowGuideButton()");
        else
            LogHelper.LogError("GuideInfo is NULL at GuideDataService.ShowGuideButton() by ID=", id);
        Wait();
    }

    /// <summary>Returns whether the scene is free of windows that would be in the way of a tutorial.</summary>
    static bool CanPlay() => !API.UIService.HasRunningService(allowedWindows);

    // ---------- ending

    public void OnEndGuide()
    {
        if (bNewDrama)
        {
            EndStep();
            bOverDrama = true;
            mGuideStep = mNewDrama + 1;
            PerformGuide();
            return;
        }
        Wait();
    }

    /// <summary>
    /// Ends the tutorial at the player's request. A tutorial that the server has set doesn't start again, unless the
    /// player has only skipped its opening scene.
    /// </summary>
    public void EndCurGuide()
    {
        if (!bNewDrama && isFromServer && mGuideID != 0)
            MarkFinished();
        OnEndGuide();
    }

    /// <summary>Marks the tutorial as finished, although the server still lists it.</summary>
    void MarkFinished()
    {
        over = mGuideID;
        API.Event.Send(EventDefine.Tutorial_Change);
    }

    public void OnSendEndGuideToSvr()
    {
        Helper.Net.Send(GuideOrders.CS_MSG_GUIDE_FINISH);
        LogHelper.LogWarning(
            "向服务器发送结束新手引导!",
            "\t GuideID: ",
            Role.GuideID,
            "\t GuideStep: ",
            Role.GuideStep
        );
        Prefs.Set(strSkipGuideKey + Role.UniqueId, Mark);
        Prefs.Save();
    }

    /// <summary>
    /// The text that identifies the player in the saved settings. Different servers use the same IDs, so it also
    /// contains when this player was created.
    /// </summary>
    static string Mark => $"{Role.UniqueId} {Role.RoleCreateTime}";

    /// <summary>Whether the player has ended the tutorial for good, or this server has none.</summary>
    static bool Finished =>
        !API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUIDE)
        || Prefs.Get(strSkipGuideKey + Role.UniqueId, "") == Mark;

    // ---------- state

    /// <summary>Returns whether the player is in the tutorial.</summary>
    public bool HasGuide() => Role.GuideID != 0 && Role.GuideID != over && !Finished;

    /// <summary>Returns whether a new hero may be shown in a separate window.</summary>
    public bool CanOpenGetHeroCardPanelWhenGuide() =>
        !HasGuide() || Role.GuideID < FirstWithoutCards || Role.GuideID > LastWithoutCards && Role.GuideStep > 1;

    /// <summary>Whether the opening scene is playing.</summary>
    public bool bNewDrama => mGuideID == 1 && mGuideStep < mNewDrama;
}
