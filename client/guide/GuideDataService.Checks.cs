namespace Ordovan.GameLogic.Service;

// The check whether the current step is over, and whether the player can reach its target, ten times per second. If
// they can't reach it for a moment, nothing is blocked any more. The tutorial then continues with the nearest step
// whose target is available, or pauses if there is none.
public sealed partial class GuideDataService
{
    const float CheckSeconds = 0.1f;

    /// <summary>Seconds without a target after which clicks are no longer blocked.</summary>
    const float UnblockSeconds = 0.5f;

    /// <summary>Seconds without a target after which other steps are tried.</summary>
    const float OtherStepsSeconds = 1.2f;

    /// <summary>
    /// Seconds without a target after which the tutorial pauses, if the target isn't in an open window.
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

    /// <summary>For how long the target of the current step has been missing.</summary>
    float secondsWithoutTarget;

    /// <summary>For how long the target of the current step has been visible without interruption.</summary>
    float secondsWithTarget;

    /// <summary>For how long the battle of the current step has been over, or its new scene open.</summary>
    float secondsInScene;

    /// <summary>The target at which the marker points now, or null if the marker must be placed first.</summary>
    StepTarget? markedTarget;

    /// <summary>Whether a question is open. The tutorial waits for the answer and blocks nothing until then.</summary>
    static bool IsQuestionOpen => Helper.GUI.GetPanel<MessagePanel>()?.IsShow() == true;

    static bool IsChangingScene => API.CommonUI.CloudLoading?.Travelling == true || API.Connect.Block.IsReconnecting;

    void OnServiceChange(string service)
    {
        if (service != typeof(GuidePanelService).FullName)
            isStartDue = true;
    }

    void CheckTutorial(VarStore? varStore)
    {
        if (!Role.Inited)
            return;
        if (IsQuestionOpen)
            UnblockPlayer();
        if (IsChangingScene || IsQuestionOpen)
            return;
        if (currentStep is { } step)
            CheckStep(step);
        else if (isStartDue && mGuideID == Tutorials.None && Hud is not null && HasGuide())
        {
            isStartDue = false;
            StartServerTutorial(replaysOpening: false);
        }
    }

    void CheckStep(GuideStep step)
    {
        switch (step)
        {
            case DialogueStep:
                if (!API.UIService.StateRunning<DialoguePanelService>())
                    BeginNextStep();
                break;
            case MarchStep march:
                WaitForArmy(march);
                break;
            case FightStep:
                WaitForScene(isOpen: API.Scene.CurSceneType != SceneType.FightScene);
                break;
            case SceneChangeStep:
                WaitForScene(isOpen: true);
                break;
            case TargetStep targetStep:
                CheckTarget(targetStep);
                break;
        }
    }

    /// <summary>Ends the step once the expected scene has been open for a moment.</summary>
    void WaitForScene(bool isOpen)
    {
        secondsInScene = isOpen ? secondsInScene + CheckSeconds : 0;
        if (secondsInScene > UnblockSeconds)
            BeginNextStep();
    }

    void CheckTarget(TargetStep step)
    {
        if (!isOfTask && Role.GuideID != mGuideID)
        {
            // The server has set another tutorial, because the player has already done what this one is for.
            Pause();
            isStartDue = true;
            return;
        }
        if (FindTarget(step) is not { } target)
        {
            secondsWithTarget = 0;
            HandleMissingTarget(step);
            return;
        }
        secondsWithTarget += CheckSeconds;
        if (secondsWithTarget > step.DelaySeconds)
            MarkTarget(step, target);
    }

    void MarkTarget(TargetStep step, StepTarget target)
    {
        secondsWithoutTarget = 0;
        ListenForAction(step, target);
        if (markedTarget is { } formerTarget && formerTarget.IsNear(target))
            return;
        markedTarget = target;
        if (!API.UIService.StateRunning<GuidePanelService>())
            API.UIService.OpenGround<GuidePanelService>();
        API.UIService.Running<GuidePanelService>()?.ShowGuide(new(step, target.Panel, target.Area, target.DragStart));
    }

    void HandleMissingTarget(TargetStep step)
    {
        secondsWithoutTarget += CheckSeconds;
        if (secondsWithoutTarget < UnblockSeconds)
            return;
        UnblockPlayer();
        // Keep waiting while a window is loading, because the target can be in it. At the first start, its pictures
        // take a while.
        if (Helper.GUI.IsLoading)
            secondsWithoutTarget = UnblockSeconds;
        if (secondsWithoutTarget < OtherStepsSeconds)
            return;
        if (progress.Fallbacks >= MaxFallbacks)
        {
            MarkFinished();
            Pause();
            return;
        }
        if (FindReachableStep(mGuideStep) is { } reachableStep)
        {
            progress.Fallbacks++;
            JumpToStep(reachableStep);
            return;
        }
        var windowStep = step as WindowStep;
        var isWindowOpen = windowStep is not null && GetPanel(windowStep)?.IsShow() == true;
        if (secondsWithoutTarget <= (isWindowOpen ? ButtonTimeout : PanelTimeout))
            return;
        LogHelper.LogWarning(
            "Could not find ",
            windowStep?.PanelName,
            "(Clone)/",
            windowStep?.ButtonPath,
            " at GuideManager.RepeatGetButton()"
        );
        progress.Fallbacks++;
        PauseOrSkipOpening();
    }

    /// <summary>
    /// Returns the step itself if the player can reach its target. Otherwise returns the nearest earlier step for which
    /// this is true, or else the nearest later one.
    /// </summary>
    int? FindReachableStep(int firstChoice)
    {
        for (var step = Math.Min(firstChoice, steps.Length); step > 0; step--)
            if (CanReach(step))
                return step;
        for (var step = firstChoice + 1; step <= steps.Length; step++)
            if (CanReach(step))
                return step;
        return null;

        bool CanReach(int step) => steps[step - 1] is TargetStep targetStep && FindTarget(targetStep) is not null;
    }

    /// <summary>
    /// Returns the last step that asks for a click in a window that is open now, or null if there is none. Also returns
    /// null for tutorials that begin with a conversation, because these start at the beginning.
    /// </summary>
    int? FindStepInOpenWindow()
    {
        if (steps is [] or [DialogueStep, ..])
            return null;
        var index = Array.FindLastIndex(steps, static step =>
            step is ClickStep { PanelName: not (nameof(MainPanel) or nameof(MainCityPanel)) } click
            && FindTarget(click) is not null
        );
        return index < 0 ? null : index + 1;
    }

    /// <summary>Removes everything of the tutorial that is in the player's way.</summary>
    void UnblockPlayer()
    {
        if (!API.UIService.StateRunning<GuidePanelService>())
            return;
        RemoveListeners();
        markedTarget = null;
        API.UIService.Close<GuidePanelService>();
        AllowCamera(true);
        Hud?.SetShowState(true);
    }

    /// <summary>
    /// Pauses the tutorial. If it was set by the server and isn't finished, it begins again as soon as possible.
    /// </summary>
    void Pause()
    {
        EndStep();
        RemoveArmies();
        SetStage(isVisible: false);
        API.UIService.Close<GuidePanelService>();
        AllowCamera(true);
        Hud?.SetShowState(true);
        mGuideID = Tutorials.None;
        mGuideStep = 0;
    }
}
