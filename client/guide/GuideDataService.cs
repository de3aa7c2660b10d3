namespace Ordovan.GameLogic.Service;

/// <summary>
/// Takes new players by the hand. The server says which guide fits what the player has to do now; this service plays its steps, and
/// finds the way on from wherever he is. Nothing here ever holds him: what cannot be shown is left out.
/// </summary>
public sealed partial class GuideDataService : BaseService
{
    const string strGuideTimerKey = "guideTimerKey", strSkipGuideKey = "strSkipGuideKey";
    const float LookSeconds = 0.1f;
    /// <summary>Between them the window of a new hero would get in the way, but for the first steps of the last.</summary>
    const int FirstWithoutCards = 5, LastWithoutCards = 13;

    static readonly Type[] beside =
    [
        typeof(MainPanelService), typeof(MainCityPanelService), typeof(HeadInfoPanelService), typeof(GuidePanelService), typeof(DialoguePanelService),
        typeof(GetHeroCradPanelService),
    ];

    GuideSerializer? mGuideSer;
    GuideInfo? mCurGuideInfo;
    GuidestepInfo? mCurGuideStepInfo;
    /// <summary>How many steps of the first guide are the opening drama.</summary>
    int mNewDrama;
    bool bOverDrama, bStart;

    /// <summary>The guide that runs, and its step, from 1.</summary>
    public int mGuideID { get; private set; }
    public int mGuideStep { get; private set; }

    static RolePropertyManager Role => API.Role;
    static MainPanelService? Hud => API.UIService.Running<MainPanelService>();

    // ---------- life

    public override bool Create()
    {
        if (!base.Create()) return false;
        API.Serial.GetSerializerAsync<GuideSerializer>(OnGuideConfigLoad);
        Listen(EventDefine.On_ROLE_REMOVE, OnRoleRemoveHandler);
        mNewDrama = Tolerant.Int(API.Text.GetGameConfigString("NewDrama"));
        return true;
    }

    /// <summary>After a lost connection too: a step that ran goes on.</summary>
    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        bStart = false;
        // A guide that could not begin has another chance whenever something opens, closes or arrives.
        Listen(EventDefine.ServiceState_Change, OnServiceChange);
        Listen(EventDefine.OnEffectPlayCompleteReverse, _ => mayBegin = true);
        Follow(RolePropertyManager.GUIDEID, OnGuideIDChange);
        Helper.Timer.CreateRepeatTimer(strGuideTimerKey, LookSeconds, Look);
        AtEnd(static () => Helper.Timer.DestroyTimer(strGuideTimerKey));
        mayBegin = true;
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        EndStep();
        ClearCreatArmy();
        mGuideSer?.Destroy();
        (mGuideSer, mCurGuideInfo, mCurGuideStepInfo, mGuideID, mGuideStep, bStart) = (null, null, null, 0, 0, false);
        return true;
    }

    void OnRoleRemoveHandler(ObjectEvent e) => API.DataService.Close<GuideDataService>();

    void OnGuideConfigLoad(string name, object? table, VarStore? varStore)
    {
        if (table is null) return;
        mGuideSer = table as GuideSerializer;
        mayBegin = true;
    }

    /// <summary>The main screen shows, also after a change of scene.</summary>
    public void Init()
    {
        InitGuidePanel();
        if (bStart) return;
        bStart = true;
        if (Role.GuideID > 0) ShowGuide(0, true);
    }

    void InitGuidePanel()
    {
        if (mCurGuideStepInfo is { } step) Hud?.SetShowState(!step.HideMainPanel);
    }

    void OnGuideIDChange()
    {
        if (Role.GuideID != over) over = 0;
        mayBegin = true;
        API.Event.Send(EventDefine.Tutorial_Change);
    }

    // ---------- beginning

    /// <summary>Begins a task's own guide, or with 0 the one that the server has for the player.</summary>
    /// <param name="bInitGuide">The player has just come: he sees the drama from its start.</param>
    public void ShowGuide(int id, bool bInitGuide)
    {
        if (!API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUIDE)) return;
        if (id == 0 && Finished) return;
        if (API.UIService.StateRunning<TaskPanelService>()) API.UIService.Close<TaskPanelService>();
        EndStep();
        ofServer = id == 0;
        mGuideID = id != 0 ? id : Role.GuideID;
        mGuideStep = mGuideID == 1 && id == 0 && !bInitGuide && Role.GuideStep >= mNewDrama ? mNewDrama : 0;
        if (mGuideID == 0) OnEndGuide();
        else ShowGuideButton(mGuideID);
    }

    void ShowGuideButton(int id)
    {
        mCurGuideInfo = mGuideSer?.GetGuideInfoById(id);
        if (mCurGuideInfo is not null)
        {
            if (reached.Guide != id) reached = (id, 0, 0);
            // Who was in it already goes on where he is. So does who has opened its window by himself.
            if (reached.Step == 0 && OpenedStep() is { } opened) mGuideStep = opened - 1;
            else if ((reached.Step > 0 || !CanPlay()) && Nearest(Math.Max(1, reached.Step)) is { } at) mGuideStep = at - 1;
            else if (!CanPlay())
            {
                Wait();
                return;
            }
            PerformGuide();
            return;
        }
        if (mGuideSer is null) LogHelper.LogWarning("GuideSerializer is NULL at GuideDataService.ShowGuideButton()");
        else LogHelper.LogError("GuideInfo is NULL at GuideDataService.ShowGuideButton() by ID=", id);
        Wait();
    }

    /// <summary>No window lies over the scene that a guide would have to compete with.</summary>
    static bool CanPlay() => !API.UIService.HasRunningService(beside);

    // ---------- the end

    public void OnEndGuide()
    {
        if (bNewDrama)
        {
            EndStep();
            (bOverDrama, mGuideStep) = (true, mNewDrama + 1);
            PerformGuide();
            return;
        }
        Wait();
    }

    /// <summary>The player wants to find his way alone: this guide does not come again.</summary>
    public void EndCurGuide()
    {
        if (!bNewDrama && ofServer && mGuideID != 0) LetGo();
        OnEndGuide();
    }

    /// <summary>The server has this guide still, but the player is through with it.</summary>
    void LetGo()
    {
        over = mGuideID;
        API.Event.Send(EventDefine.Tutorial_Change);
    }

    public void OnSendEndGuideToSvr()
    {
        Helper.Net.Send(GuideOrders.CS_MSG_GUIDE_FINISH);
        LogHelper.LogWarning("向服务器发送结束新手引导!", "\t GuideID: ", Role.GuideID, "\t GuideStep: ", Role.GuideStep);
        Prefs.Set(strSkipGuideKey + Role.UniqueId, Mark);
        Prefs.Save();
    }

    /// <summary>Servers number their players alike, so the mark says as well when this one came into the world.</summary>
    static string Mark => $"{Role.UniqueId} {Role.RoleCreateTime}";
    /// <summary>He has ended it for good, or this server has none.</summary>
    static bool Finished => !API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUIDE) || Prefs.Get(strSkipGuideKey + Role.UniqueId, "") == Mark;

    // ---------- what others ask

    /// <summary>Whether the player is in the tutorial.</summary>
    public bool HasGuide() => Role.GuideID != 0 && Role.GuideID != over && !Finished;

    /// <summary>Whether a new hero may be shown in a window of his own.</summary>
    public bool CanOpenGetHeroCardPanelWhenGuide() =>
        !HasGuide() || Role.GuideID < FirstWithoutCards || Role.GuideID > LastWithoutCards && Role.GuideStep > 1;

    /// <summary>The opening drama plays.</summary>
    public bool bNewDrama => mGuideID == 1 && mGuideStep < mNewDrama;
}
