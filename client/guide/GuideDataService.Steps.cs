namespace Ordovan.GameLogic.Service;

// The playback of a tutorial, one step after the other.
public sealed partial class GuideDataService
{
    /// <summary>
    /// The kinds of steps in the table Guide. Each has a class below <see cref="GuideStep"/>, which explains it.
    /// </summary>
    public enum GuideType
    {
        /// <summary>A step without content, which only tells the server how far the player is.</summary>
        NULL,
        Dialogue,

        /// <summary>The player must click a button.</summary>
        Click,

        /// <summary>The player must drag something to another place in the same window.</summary>
        Slide,

        /// <summary>The player must click a plot of the city, or the building on it.</summary>
        InnerBuild,

        /// <summary>The player must click a person who lives in the city.</summary>
        NPC,

        /// <summary>The step waits until the battle on the screen is over.</summary>
        FightScene,

        /// <summary>The step waits until the next scene is open.</summary>
        ChangeScene,

        /// <summary>The player must click a place on the world map.</summary>
        WorldMap,

        /// <summary>The step places an army on the map, or lets it march and fight.</summary>
        CreateArmy,
    }

    /// <summary>The button that the player must click or drag now, or null.</summary>
    Button? mButton;

    /// <summary>The place where the player must drop something now, or null.</summary>
    DragBaseLogic? mDragHandler;

    /// <summary>The list that contains the button that the player must drag, or null.</summary>
    ScrollView? mCScrollRect;

    /// <summary>Whether the service listens for clicks in the city or on the map.</summary>
    bool isListeningToScene;

    /// <summary>Continues with the next step. After the last one, the tutorial is over.</summary>
    public void BeginNextStep()
    {
        EndStep();
        mGuideStep++;
        if (mGuideStep == 1 && mGuideID <= Tutorials.Opening && hasSkippedOpening)
            mGuideStep = StepAfterSkippedOpening;
        if (mGuideStep > steps.Length)
        {
            MarkFinished();
            PauseOrSkipOpening();
            return;
        }
        if (!isOfTask)
            AddKnownPlace(GuidedMark);
        ReportStep();
        if (mGuideID == progress.GuideID && mGuideStep > progress.Step)
            progress = (mGuideID, mGuideStep, Fallbacks: 0);
        var step = steps[mGuideStep - 1];
        currentStep = step;
        Hud?.SetShowState(!step.HidesMainPanel);
        SetStage(IsInOpening);
        BeginStep(step);
    }

    void JumpToStep(int step)
    {
        mGuideStep = step - 1;
        BeginNextStep();
    }

    void ReportStep()
    {
        LogHelper.LogWarning(
            "向服务器发送执行下一个引导!", // "Tells the server that the next step begins."
            "\t GuideID: ",
            Role.GuideID,
            "\t GuideStep: ",
            Role.GuideStep
        );
        Helper.Net.Send(
            GuideOrders.CS_MSG_GUIDE_NEXT_STEP,
            new ReachedGuideStep { Tutorial = mGuideID, Step = mGuideStep }
        );
    }

    void BeginStep(GuideStep step)
    {
        secondsWithoutTarget = 0;
        secondsWithTarget = 0;
        secondsInScene = 0;
        markedTarget = null;
        switch (step)
        {
            case EmptyStep:
                BeginNextStep();
                break;
            case ArmyStep army:
                BeginArmyStep(army);
                break;
            case DialogueStep dialogue:
                OnGuideDialogue(dialogue);
                break;
            case FightStep or SceneChangeStep:
                AllowClicks(true);
                break;
            case TargetStep:
                AllowClicks(false);
                AllowCamera(false);
                Goto();
                break;
            case UnknownStep unknown:
                LogHelper.LogError(
                    "mCurGuideStepInfo.GuideType is NULL at GuideManager.PerformGuide() by type =",
                    unknown.GuideType
                );
                BeginNextStep();
                break;
        }
    }

    /// <summary>Removes everything that belongs to the current step.</summary>
    void EndStep()
    {
        if (currentStep is { } step)
            API.UIService.Running<GuidePanelService>()?.RemoveGuide(step);
        RemoveListeners();
        currentStep = null;
        markedTarget = null;
    }

    // ---------- end of a step

    /// <summary>Listens for the action that the step asks the player for.</summary>
    void ListenForAction(TargetStep step, StepTarget target)
    {
        // Any click ends a step that doesn't block other clicks, and GuidePanel listens for it. Listen only to the step's
        // button here, because players can also press it with a key.
        if (!step.BlocksOtherClicks && step is not ClickStep)
            return;
        switch (step)
        {
            case ClickStep when target.Button != mButton:
                mButton?.Clicked.Remove(OnTargetClicked);
                mButton = target.Button;
                mButton?.Clicked.Add(OnTargetClicked);
                break;
            case DragStep when target.DropPlace != mDragHandler:
                ListenForDrop(target);
                break;
            case CityStep when !isListeningToScene:
                API.Event.Add(EventDefine.BuildOnClick, OnBuildClickHandler);
                isListeningToScene = true;
                break;
            case MapStep when !isListeningToScene:
                API.Event.Add(EventDefine.OnClickTile, OnClickTileHandle);
                isListeningToScene = true;
                break;
        }
    }

    void ListenForDrop(StepTarget target)
    {
        mDragHandler = target.DropPlace;
        mDragHandler?.AddEventListener(GeneralCardDragLogic.DROP_GENERAL, OnDropped);
        mButton = target.Button;
        mCScrollRect = mButton?.Owner.GetAbove<ScrollView>();
        // While the player must drag the hero, a click would open something, and scrolling would move the hero away.
        if (mButton is not null)
            mButton.Enabled = false;
        if (mCScrollRect is not null)
            mCScrollRect.Enabled = false;
    }

    void RemoveListeners()
    {
        if (mDragHandler is null)
            mButton?.Clicked.Remove(OnTargetClicked);
        else if (mButton is not null)
            mButton.Enabled = true;
        if (mCScrollRect is not null)
            mCScrollRect.Enabled = true;
        mDragHandler?.RemoveEventListener(GeneralCardDragLogic.DROP_GENERAL, OnDropped);
        API.Event?.Remove(EventDefine.BuildOnClick, OnBuildClickHandler);
        API.Event?.Remove(EventDefine.OnClickTile, OnClickTileHandle);
        mButton = null;
        mDragHandler = null;
        mCScrollRect = null;
        isListeningToScene = false;
    }

    void OnTargetClicked()
    {
        // Continue after the number that the table gives this step. It can differ from the step's position. The
        // tutorial then skips or repeats steps.
        if (currentStep is { } step)
            mGuideStep = step.Index;
        BeginNextStep();
    }

    void OnDropped(BubbleEventBase e) => BeginNextStep();

    void OnClickTileHandle(ObjectEvent e) => BeginNextStep();

    void OnBuildClickHandler(ObjectEvent e)
    {
        if (e.data is not { } clicked || clicked.GetCount() == 0)
            return;
        if (currentStep is CityPersonStep && clicked.Get<BuildUintType>() != BuildUintType.Character)
            return;
        BeginNextStep();
    }

    // ---------- conversations

    void OnGuideDialogue(DialogueStep step)
    {
        API.UIService.Close<GuidePanelService>();
        if (Xml.Serializer.DSerMgr.Ins.DialogueSer?.GetDialogueInfoByID(step.DialogueID) is not { } dialogue)
        {
            LogHelper.LogError(
                "DialogueInfo is NULL at GuideManager.OnGuideDialogue()",
                "\tGuideValue:",
                step.DialogueID
            );
            BeginNextStep();
            return;
        }
        API.UIService.Close<DialoguePanelService>();
        API.UIService.OpenGround<DialoguePanelService>(
            VarStores.Of(new DialoguePanelService.Arguments(dialogue, step))
        );
    }

    // ---------- blocking input

    /// <summary>Sets whether the player can click anything before the marker of the step is in place.</summary>
    static void AllowClicks(bool bCanClick)
    {
        if (
            API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene
            && !API.UIService.StateRunning<GuidePanelService>()
        )
            API.UIService.OpenGround<GuidePanelService>();
        if (API.UIService.Running<GuidePanelService>() is not { } overlay)
            return;
        if (bCanClick || API.Scene.CurSceneType == SceneType.FightScene)
            overlay.CanClick();
        else
            overlay.CantClick();
    }

    /// <summary>Allows or forbids moving and zooming the city and the world map.</summary>
    static void AllowCamera(bool bFlag)
    {
        if (MainCitySceneService.Control is { } city)
        {
            city.AllowPan = bFlag;
            city.AllowZoom = bFlag;
        }
        if (API.Scene.CurSceneType != SceneType.MainScene)
            return;
        WorldMapManager.Instance.AllowMousePan(bFlag);
        WorldMapManager.Instance.AllowZoom(bFlag);
    }
}
