namespace Ordovan.GameLogic.Service;

// The playback of a tutorial, one step after the other.
public sealed partial class GuideDataService
{
    public enum GuideType
    {
        NULL,
        Dialogue,
        Click,
        Slide,
        InnerBuild,
        NPC,
        FightScene,
        ChangeScene,
        WorldMap,
        CreateArmy,
    }

    Button? mButton;
    DragBaseLogic? mDragHandler;
    ScrollView? mCScrollRect;
    bool isListening;

    /// <summary>Continues with the next step. After the last one, the tutorial is over.</summary>
    public void PerformGuide()
    {
        EndStep();
        mGuideStep++;
        if (mGuideStep == 1 && mGuideID <= 1 && bOverDrama)
            mGuideStep = mNewDrama + 2;
        if (mCurGuideInfo is null || mCurGuideInfo.Arrays.Length < mGuideStep)
        {
            if (isFromServer)
                MarkFinished();
            OnEndGuide();
            return;
        }
        if (isFromServer)
            AddKnownPlace(GuidedMark);
        OnSendStartGuideID();
        if (mGuideID == reached.Guide && mGuideStep > reached.Step)
            reached = (mGuideID, mGuideStep, 0);
        var step = mCurGuideInfo.Arrays[mGuideStep - 1];
        mCurGuideStepInfo = step;
        Hud?.SetShowState(!step.HideMainPanel);
        SetStage(mGuideID == 1 && mGuideStep <= mNewDrama);
        Begin(step);
    }

    void OnSendStartGuideID()
    {
        LogHelper.LogWarning(
            "向服务器发送执行下一个引导!",
            "\t GuideID: ",
            Role.GuideID,
            "\t GuideStep: ",
            Role.GuideStep
        );
        Helper.Net.Send(GuideOrders.CS_MSG_GUIDE_NEXT_STEP, mGuideID, mGuideStep);
    }

    void Begin(GuidestepInfo step)
    {
        secondsMissing = 0;
        shownSeconds = 0;
        shown = null;
        switch ((GuideType)step.GuideType)
        {
            case GuideType.NULL:
                PerformGuide();
                break;
            case GuideType.CreateArmy:
                OnCreateArmy(step);
                break;
            case GuideType.Dialogue:
                OnGuideDialogue(step);
                break;
            case GuideType.FightScene or GuideType.ChangeScene:
                RefreshClickStateInGuidePanel(true);
                break;
            case GuideType.Click or GuideType.Slide or GuideType.InnerBuild or GuideType.NPC or GuideType.WorldMap:
                RefreshClickStateInGuidePanel(false);
                SetCaneraAllow(false);
                Goto();
                break;
            default:
                LogHelper.LogError(
                    "mCurGuideStepInfo.GuideType is NULL at GuideManager.PerformGuide() by type =",
                    step.GuideType
                );
                PerformGuide();
                break;
        }
    }

    /// <summary>Removes everything that belongs to the current step.</summary>
    void EndStep()
    {
        if (mCurGuideStepInfo is { } step)
            API.UIService.Running<GuidePanelService>()?.RemoveGuide(step);
        RemoveListeners();
        mCurGuideStepInfo = null;
        shown = null;
    }

    // ---------- end of a step

    /// <summary>Listens for the action that the step asks the player for.</summary>
    void Hook(GuidestepInfo step, Spot spot)
    {
        if (!step.Mask)
            return;
        switch ((GuideType)step.GuideType)
        {
            case GuideType.Click when spot.Button != mButton:
                mButton?.Clicked.Remove(OnSentCompleteClickGuide);
                mButton = spot.Button;
                mButton?.Clicked.Add(OnSentCompleteClickGuide);
                break;
            case GuideType.Slide when spot.Drag != mDragHandler:
                mDragHandler = spot.Drag;
                mDragHandler?.AddEventListener(GeneralCardDragLogic.DROP_GENERAL, OnSentCompleteSlideGuide);
                mButton = spot.Button;
                mCScrollRect = mButton?.Owner.GetAbove<ScrollView>();
                // While the player must drag the hero, a click would open something, and scrolling would move the hero
                // away.
                if (mButton is not null)
                    mButton.Enabled = false;
                if (mCScrollRect is not null)
                    mCScrollRect.Enabled = false;
                break;
            case GuideType.InnerBuild or GuideType.NPC when !isListening:
                API.Event.Add(EventDefine.BuildOnClick, OnBuildClickHandler);
                isListening = true;
                break;
            case GuideType.WorldMap when !isListening:
                API.Event.Add(EventDefine.OnClickTile, OnClickTileHandle);
                isListening = true;
                break;
        }
    }

    void RemoveListeners()
    {
        if (mDragHandler is null)
            mButton?.Clicked.Remove(OnSentCompleteClickGuide);
        else if (mButton is not null)
            mButton.Enabled = true;
        if (mCScrollRect is not null)
            mCScrollRect.Enabled = true;
        mDragHandler?.RemoveEventListener(GeneralCardDragLogic.DROP_GENERAL, OnSentCompleteSlideGuide);
        API.Event?.Remove(EventDefine.BuildOnClick, OnBuildClickHandler);
        API.Event?.Remove(EventDefine.OnClickTile, OnClickTileHandle);
        mButton = null;
        mDragHandler = null;
        mCScrollRect = null;
        isListening = false;
    }

    void OnSentCompleteClickGuide()
    {
        if (mCurGuideStepInfo is { } step)
            mGuideStep = step.Index;
        PerformGuide();
    }

    void OnSentCompleteSlideGuide(BubbleEventBase e) => PerformGuide();

    void OnClickTileHandle(ObjectEvent e) => PerformGuide();

    void OnBuildClickHandler(ObjectEvent e)
    {
        if (e.data is not { } tapped || tapped.GetCount() == 0)
            return;
        if (
            mCurGuideStepInfo?.GuideType == (int)GuideType.NPC
            && tapped.Get<BuildUintType>() != BuildUintType.Character
        )
            return;
        PerformGuide();
    }

    // ---------- conversations

    void OnGuideDialogue(GuidestepInfo step)
    {
        API.UIService.Close<GuidePanelService>();
        if (
            Ordovan.GameLogic.Xml.Serializer.DSerMgr.Ins.DialogueSer?.GetDialogueInfoByID(Tolerant.Int(step.GuideValue))
            is not { } dialogue
        )
        {
            LogHelper.LogError(
                "DialogueInfo is NULL at GuideManager.OnGuideDialogue()",
                "\tGuideValue:",
                step.GuideValue
            );
            PerformGuide();
            return;
        }
        API.UIService.Close<DialoguePanelService>();
        API.UIService.OpenGround<DialoguePanelService>(
            VarStores.Of(new DialoguePanelService.Arguments(dialogue, step))
        );
    }

    // ---------- blocking input

    /// <summary>Sets whether clicks reach the scene before the marker of the step is in place.</summary>
    static void RefreshClickStateInGuidePanel(bool bCanClick)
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

    static void SetCaneraAllow(bool bFlag)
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

    // ---------- not in use

    /// <summary>Stops listening for the action that the current step asks the player for.</summary>
    public void RemoveHandler() => RemoveListeners();
}
