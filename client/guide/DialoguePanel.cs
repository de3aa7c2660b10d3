using Ordovan.GameLogic.Xml.Serializer;

namespace Ordovan.GameLogic.UI;

/// <summary>Somebody speaks to a new player, one sentence after the other; a touch anywhere brings the next.</summary>
[Layout("DialoguePanel")]
public sealed class DialoguePanel() : FFBasePanel("DialoguePanel")
{
    public const int ONCLICK_OVER = 1001;

    /// <summary>Only who has seen a little of the tutorial may leave it out; in this talk not before its seventh sentence.</summary>
    const int StepWithSkip = 7, LongTalk = 1009, SentenceWithSkip = 7;

    [Child("Mask")] CButton mMask = null!;
    [Child("BgParent")] SceneObject mBGRectTrans = null!;
    [Child("BgParent/Background")] CRawImage mBGImage = null!;
    [Child("FF/Main")] SceneObject mMainObj = null!;
    [Child("FF/Main/DialogArea/Dialog/content")] CText mDialogContent = null!;
    [Child("FF/Main/PersonArea/Name")] SceneObject mNPCNameTrans = null!;
    [Child("FF/Main/PersonArea/Name/Content")] CText mNPCName = null!;
    [Child("FF/Main/PersonArea/RawImage")] CRawImage mNPCRawImage = null!;
    [Child("FF/Black")] SceneObject mObjMaskBlack = null!;
    [Child("FF/Black/BG")] CImage mImgMaskBlack = null!;
    [Child("FF/Black/content")] CText mTextBlackContent = null!;
    [Child("FF/btn")] CButton mBtnOver = null!;
    [Child("FF/btn/Text")] CText mTextOver = null!;

    DOldDialogueInfo? mDOldDialogueInfo;
    GuidestepInfo? mGuidestepInfo;
    int mnDialogIndex;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(OnNextSentence);
        mBtnOver.Clicked.Add(() => DispatchEvent(new BubbleEvent(ONCLICK_OVER)));
    }

    /// <summary>The talk, and the step of the guide that it belongs to.</summary>
    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.GetCount() > 0)
        {
            mDOldDialogueInfo = varStore.GetObject(0) as DOldDialogueInfo;
            mGuidestepInfo = varStore.GetCount() > 1 ? varStore.GetObject(1) as GuidestepInfo : null;
            mnDialogIndex = 0;
            mTextOver.text = API.Text.GetUIString(API.DataService.Get<GuideDataService>()?.bNewDrama == true ? "CreateRole_JumpMovie" : "CreateRole_movieclick");
        }
        base.OnShow(varStore);
        OnNextSentence();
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
        if (sentence.BG.Length > 0) API.UITools.SetRawImage(mBGImage, "", sentence.BG, "default");
        mNPCName.text = API.Text.GetTaskString(sentence.NPCName);
        mNPCNameTrans.SetActive(sentence.NPCName.Length > 0);
        var dark = sentence.BlackMaskAlpha > 0;
        mObjMaskBlack.SetActive(dark);
        mMainObj.SetActive(!dark);
        if (dark) mImgMaskBlack.Color = mImgMaskBlack.Color with { A = sentence.BlackMaskAlpha };
        (dark ? mTextBlackContent : mDialogContent).text = API.Text.GetTaskString(sentence.Content);
        mNPCRawImage.Owner.SetActive(sentence.NPCModel.Length > 0);
        if (sentence.NPCModel.Length > 0) API.UITools.SetRawImage(mNPCRawImage, "", sentence.NPCModel, "default");
        mNPCRawImage.Transform.LocalAngles = new(0, sentence.NpcMirror ? 180 : 0, 0);
        if (mGuidestepInfo is { } step) API.UIService.Running<MainPanelService>()?.SetShowState(!step.HideMainPanel);
        mBtnOver.Owner.SetActive(API.DataService.Get<GuideDataService>()?.bNewDrama == true || API.Role is { GuideID: >= 1, GuideStep: >= StepWithSkip } && (mDOldDialogueInfo?.ID != LongTalk || mnDialogIndex >= SentenceWithSkip));
    }
}
