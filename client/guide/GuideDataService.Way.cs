namespace Ordovan.GameLogic.Service;

// The check whether the player can reach the target of the current step, ten times per second. While they can't,
// nothing is blocked. The tutorial then continues with the nearest step whose target is available, or pauses if there
// is none.
public sealed partial class GuideDataService
{
    /// <summary>Seconds without a target after which clicks are no longer blocked.</summary>
    const float UnblockSeconds = 0.5f;

    /// <summary>Seconds without a target after which other steps are tried.</summary>
    const float OtherStepsSeconds = 1.2f;

    /// <summary>
    /// Seconds without a target after which the tutorial pauses, if the window that contains the target isn't open.
    /// </summary>
    const float PanelTimeout = 15;

    /// <summary>
    /// Seconds without a target after which the tutorial pauses, if the window that contains the target is open.
    /// </summary>
    const float ButtonTimeout = 3;

    /// <summary>
    /// How many times the tutorial can jump to another step, or pause because of a missing target, before the player
    /// reaches a new step. After that, it ends.
    /// </summary>
    const int MaxFallbacks = 3;

    float secondsMissing;
    float shownSeconds;
    Spot? shown;
    bool canBegin;
    bool isFromServer;

    /// <summary>
    /// The ID of the tutorial that counts as finished although the server still lists it. 0 for none.
    /// </summary>
    int over;

    /// <summary>
    /// How far the player got in the last tutorial, and how many times it has jumped to another step or paused since
    /// then.
    /// </summary>
    (int Guide, int Step, int Fallbacks) reached;

    /// <summary>Whether a question is open. The tutorial waits for the answer and blocks nothing until then.</summary>
    static bool IsQuestionOpen => Helper.GUI.GetPanel<MessagePanel>()?.IsShow() == true;

    static bool IsTravelling => API.CommonUI.CloudLoading?.Travelling == true || API.Connect.Block.IsReconnecting;

    void OnServiceChange(string service)
    {
        if (service != typeof(GuidePanelService).FullName)
            canBegin = true;
    }

    void CheckTutorial(VarStore? varStore)
    {
        if (!Role.Inited)
            return;
        if (IsQuestionOpen)
            Free();
        if (IsTravelling || IsQuestionOpen)
            return;
        if (mCurGuideStepInfo is { } step)
            UpdateStep(step);
        else if (canBegin && mGuideID == 0 && Hud is not null && HasGuide())
        {
            canBegin = false;
            ShowGuide(0, bInitGuide: false);
        }
    }

    void UpdateStep(GuidestepInfo step)
    {
        var type = (GuideType)step.GuideType;
        if (type == GuideType.Dialogue)
        {
            if (!API.UIService.StateRunning<DialoguePanelService>())
                PerformGuide();
            return;
        }
        if (type == GuideType.CreateArmy)
        {
            WaitForArmy(step);
            return;
        }
        if (type is GuideType.FightScene or GuideType.ChangeScene)
        {
            WaitForScene(type);
            return;
        }
        if (isFromServer && Role.GuideID != mGuideID)
        {
            // The server has set another tutorial, because the player has already done what this one is for.
            Wait();
            canBegin = true;
            return;
        }
        if (Find(step) is not { } spot)
        {
            HandleMissingTarget(step);
            return;
        }
        shownSeconds += CheckSeconds;
        if (shownSeconds > step.DelayedTime)
            Show(step, spot);
    }

    /// <summary>
    /// Ends the step when the fight is over or the new scene is open. This can already be the case when the step
    /// begins.
    /// </summary>
    void WaitForScene(GuideType type)
    {
        var isInScene = type == GuideType.ChangeScene || API.Scene.CurSceneType != SceneType.FightScene;
        secondsMissing = isInScene ? secondsMissing + CheckSeconds : 0;
        if (secondsMissing > UnblockSeconds)
            PerformGuide();
    }

    void Show(GuidestepInfo step, Spot spot)
    {
        secondsMissing = 0;
        Hook(step, spot);
        if (shown is { } former && former.Near(spot))
            return;
        shown = spot;
        if (!API.UIService.StateRunning<GuidePanelService>())
            API.UIService.OpenGround<GuidePanelService>();
        (Vector2, Vector2)? dragFrom = spot.Drag is null ? null : (spot.FromSize, spot.From);
        API.UIService.Running<GuidePanelService>()?.ShowGuide(new(step, spot.Panel, spot.Size, spot.Middle, dragFrom));
    }

    void HandleMissingTarget(GuidestepInfo step)
    {
        secondsMissing += CheckSeconds;
        if (secondsMissing < UnblockSeconds)
            return;
        Free();
        // Keep waiting while a window is loading, because the target can be in it. At the first start, its pictures
        // take a while.
        if (Helper.GUI.IsLoading)
            secondsMissing = UnblockSeconds;
        if (secondsMissing < OtherStepsSeconds)
            return;
        if (reached.Fallbacks >= MaxFallbacks)
        {
            MarkFinished();
            Wait();
        }
        else if (FindReachableStep(mGuideStep) is { } at)
        {
            reached.Fallbacks++;
            mGuideStep = at - 1;
            PerformGuide();
        }
        else if (secondsMissing > (PanelOf(step)?.IsShow() == true ? ButtonTimeout : PanelTimeout))
        {
            LogHelper.LogWarning(
                "Could not find ",
                step.PanelName,
                "(Clone)/",
                step.ButtonPath,
                " at GuideManager.RepeatGetButton()"
            );
            reached.Fallbacks++;
            OnEndGuide();
        }
    }

    /// <summary>
    /// Returns the step itself if the player can reach its target. Otherwise returns the nearest earlier step for which
    /// this is true, or else the nearest later one.
    /// </summary>
    int? FindReachableStep(int from)
    {
        var steps = mCurGuideInfo?.Arrays ?? [];
        for (var at = Math.Min(from, steps.Length); at > 0; at--)
            if (Find(steps[at - 1]) is not null)
                return at;
        for (var at = from + 1; at <= steps.Length; at++)
            if (Find(steps[at - 1]) is not null)
                return at;
        return null;
    }

    /// <summary>
    /// Returns the last step that asks for a click in a window that is open now, or null if there is none. Also returns
    /// null for tutorials that begin with a conversation, because these start at the beginning.
    /// </summary>
    int? FindStepInOpenWindow()
    {
        var steps = mCurGuideInfo?.Arrays ?? [];
        if (steps is [] or [{ GuideType: (int)GuideType.Dialogue }, ..])
            return null;
        var at = Array.FindLastIndex(steps, step =>
            (GuideType)step.GuideType == GuideType.Click
            && step.PanelName is not (nameof(MainPanel) or nameof(MainCityPanel))
            && Find(step) is not null
        );
        return at < 0 ? null : at + 1;
    }

    /// <summary>Removes everything of the tutorial that is in the player's way.</summary>
    void Free()
    {
        if (!API.UIService.StateRunning<GuidePanelService>())
            return;
        RemoveListeners();
        shown = null;
        API.UIService.Close<GuidePanelService>();
        SetCaneraAllow(true);
        Hud?.SetShowState(true);
    }

    /// <summary>
    /// Pauses the tutorial. If it was set by the server and isn't finished, it begins again when a window opens or
    /// closes, or when new data arrives.
    /// </summary>
    void Wait()
    {
        EndStep();
        ClearCreatArmy();
        SetStage(false);
        API.UIService.Close<GuidePanelService>();
        SetCaneraAllow(true);
        Hud?.SetShowState(true);
        mGuideID = 0;
        mGuideStep = 0;
    }
}
