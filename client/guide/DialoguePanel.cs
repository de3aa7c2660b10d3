namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window in which a character speaks to a new player, one sentence after the other. A click anywhere shows the
/// next sentence.
/// </summary>
[Layout("DialoguePanel")]
public sealed class DialoguePanel : FFBasePanel
{
    /// <summary>
    /// Raised when the player skips the rest of the tutorial or, during the opening scene, the rest of that scene.
    /// </summary>
    public const int ONCLICK_OVER = 1001;

    /// <summary>
    /// The step of a tutorial from which its conversations have the button that skips the rest. Those of the opening
    /// scene always have it.
    /// </summary>
    const int FirstStepWithSkip = 7;

    /// <summary>
    /// The ID of a long conversation that has no button for skipping at its beginning. It isn't written yet.
    /// </summary>
    const int LongDialogueID = 1009;

    /// <summary>The sentence of the long conversation from which it has the button for skipping.</summary>
    const int FirstSentenceWithSkip = 7;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("BgParent")]
    SceneObject mBGRectTrans = null!;

    [Child("BgParent/Background")]
    CRawImage mBGImage = null!;

    [Child("FF/Main")]
    SceneObject mMainObj = null!;

    [Child("FF/Main/DialogArea/Dialog/content")]
    CText mDialogContent = null!;

    [Child("FF/Main/PersonArea/Name")]
    SceneObject mNPCNameTrans = null!;

    [Child("FF/Main/PersonArea/Name/Content")]
    CText mNPCName = null!;

    [Child("FF/Main/PersonArea/RawImage")]
    CRawImage mNPCRawImage = null!;

    [Child("FF/Black")]
    SceneObject mObjMaskBlack = null!;

    [Child("FF/Black/BG")]
    CImage mImgMaskBlack = null!;

    [Child("FF/Black/content")]
    CText mTextBlackContent = null!;

    [Child("FF/btn")]
    CButton mBtnOver = null!;

    [Child("FF/btn/Text")]
    CText mTextOver = null!;

    DOldDialogueInfo? mDOldDialogueInfo;

    /// <summary>The step of the tutorial to which the conversation belongs, or null.</summary>
    DialogueStep? mGuidestepInfo;

    /// <summary>The index of the next sentence.</summary>
    int mnDialogIndex;

    // Positions of the speaker and the name if a sentence doesn't change them.
    Vector2 defaultSpeakerPosition;
    Vector2 defaultNamePosition;

    SceneObject? mHeroEffectGo;

    /// <summary>The path of the effect that is shown now, or "".</summary>
    string currentEffect = "";

    public override void OnStart()
    {
        base.OnStart();
        defaultSpeakerPosition = mNPCRawImage.Box.AnchoredPosition;
        defaultNamePosition = ((CanvasRect)mNPCNameTrans.Transform).AnchoredPosition;
        mMask.Clicked.Add(OnNextSentence);
        mBtnOver.Clicked.Add(() => Raise(ONCLICK_OVER));
    }

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.Get<DialoguePanelService.Arguments>() is { } arguments)
        {
            (mDOldDialogueInfo, mGuidestepInfo) = arguments;
            mnDialogIndex = 0;
            mTextOver.text = API.Text.GetUIString(
                API.DataService.Running<GuideDataService>()?.IsBeforeOpeningBattle == true
                    ? "CreateRole_JumpMovie"
                    : "CreateRole_movieclick"
            );
        }
        base.OnShow(varStore);
        OnNextSentence();
    }

    /// <summary>Moves the speaker and their name.</summary>
    /// <param name="pivot">X: from 0 for the left edge to 1 for the right edge. Y: how far up, as a part of the
    /// picture's height.</param>
    void PlaceSpeaker(Vector2 pivot)
    {
        var panelWidth = ((CanvasRect)mMainObj.Transform).Size.X;
        var speakerSize = mNPCRawImage.Box.Size;
        var freeWidth = Math.Max(0, panelWidth - speakerSize.X - 2 * defaultSpeakerPosition.X);
        var shift = new Vector2(Math.Clamp(pivot.X, 0, 1) * freeWidth, 0);
        var lift = new Vector2(0, Math.Clamp(pivot.Y, -0.5f, 0.5f) * speakerSize.Y);
        mNPCRawImage.Box.AnchoredPosition = defaultSpeakerPosition + shift + lift;
        ((CanvasRect)mNPCNameTrans.Transform).AnchoredPosition = defaultNamePosition + shift;
    }

    /// <summary>Shows the effect that the current sentence names, and removes the previous one.</summary>
    void UpdatePanelEffect(string effect)
    {
        if (effect == currentEffect)
            return;
        currentEffect = effect;
        Helper.Asset.Destroy(mHeroEffectGo);
        mHeroEffectGo =
            effect.Length > 0 && Helper.Asset.LoadAsset<SceneObject>(effect) is { } template
                ? Helper.Asset.Instantiate(template, mMainObj.Transform.Parent) as SceneObject
                : null;
    }

    public override void OnDestroy()
    {
        Helper.Asset.Destroy(mHeroEffectGo);
        base.OnDestroy();
    }

    void OnNextSentence()
    {
        if (mDOldDialogueInfo is not { } dialogue)
        {
            LogHelper.LogWarning("DOldDialogueInfo is NULL at DialoguePanel.OnNextSentence()");
            Close();
            return;
        }
        if (mnDialogIndex >= dialogue.DiaNodeInfoArr.Length)
        {
            Close();
            return;
        }
        Show(dialogue.DiaNodeInfoArr[mnDialogIndex++]);
    }

    void Show(DOldDialogueInfo.DiaNodeInfo sentence)
    {
        mBGRectTrans.SetActive(sentence.BG.Length > 0);
        if (sentence.BG.Length > 0)
            API.UITools.SetRawImage(mBGImage, "", sentence.BG);
        mNPCName.text = API.Text.GetTaskString(sentence.NPCName);
        mNPCNameTrans.SetActive(sentence.NPCName.Length > 0);
        var isOnBlackScreen = sentence.BlackMaskAlpha > 0;
        mObjMaskBlack.SetActive(isOnBlackScreen);
        mMainObj.SetActive(!isOnBlackScreen);
        if (isOnBlackScreen)
            mImgMaskBlack.Color = mImgMaskBlack.Color with { A = sentence.BlackMaskAlpha };
        (isOnBlackScreen ? mTextBlackContent : mDialogContent).text = API.Text.GetTaskString(sentence.Content);
        mNPCRawImage.Owner.SetActive(sentence.NPCModel.Length > 0);
        if (sentence.NPCModel.Length > 0)
            API.UITools.SetRawImage(mNPCRawImage, "", sentence.NPCModel);
        mNPCRawImage.Transform.LocalAngles = new(0, sentence.NpcMirror ? 180 : 0, 0);
        // In languages that are written from right to left, the window is mirrored, and "MiddleLeft" aligns the text on
        // the right.
        mDialogContent.alignment = Language.IsRightToLeft ? TextAnchor.MiddleLeft : (TextAnchor)sentence.ContentAli;
        PlaceSpeaker(sentence.NPCPivot);
        UpdatePanelEffect(sentence.Effect);
        if (mGuidestepInfo is { } step)
            API.UIService.Running<MainPanelService>()?.SetShowState(!step.HidesMainPanel);
        mBtnOver.Owner.SetActive(CanSkip());
    }

    bool CanSkip()
    {
        // A conversation about a new place isn't part of a tutorial, so there is nothing to skip.
        if (mGuidestepInfo is null)
            return false;
        if (API.DataService.Running<GuideDataService>()?.IsBeforeOpeningBattle == true)
            return true;
        if (API.Role.GuideID == Tutorials.None || API.Role.GuideStep < FirstStepWithSkip)
            return false;
        return mDOldDialogueInfo?.ID != LongDialogueID || mnDialogIndex >= FirstSentenceWithSkip;
    }
}
