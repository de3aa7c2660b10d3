namespace Ordovan.GameLogic.UI;

/// <summary>
/// A line of a conversation in a speech bubble. The player's lines are on the right, the other's on the left, each
/// beside a portrait.
/// </summary>
[Layout("FakeChatCell")]
public sealed class FakeChatCell : ScrollCellBase
{
    /// <summary>
    /// Raised when the player answers yes or no. Values: the topic, and whether the player agrees.
    /// </summary>
    public const int OnAnswer = 1003;

    const float MaxWidth = 400;

    /// <summary>The space on both sides of the text together.</summary>
    const float Padding = 36;

    const float MinHeight = 64;
    const float Gap = 12;
    const float AnswerHeight = 50;
    const float FrameSize = 62;

    [Child("Head")]
    SceneObject mHead = null!;

    [Child("Head/HeroHead")]
    CRawImage mPhoto = null!;

    [Child("Mine")]
    SceneObject mMine = null!;

    [Child("Mine/Head")]
    CImage mMyHead = null!;

    [Child("Mine/Frame")]
    CImage mMyFrame = null!;

    [Child("Left")]
    CImage mLeft = null!;

    [Child("Left/Text")]
    CText mLeftText = null!;

    [Child("Right")]
    CImage mRight = null!;

    [Child("Right/Text")]
    CText mRightText = null!;

    [Child("Answer")]
    CanvasRect mAnswer = null!;

    [Child("Answer/BtnYes")]
    CButton mYes = null!;

    [Child("Answer/BtnNo")]
    CButton mNo = null!;

    public override void Init()
    {
        base.Init();
        mYes.Clicked.Add(() => Answer(agrees: true));
        mNo.Clicked.Add(() => Answer(agrees: false));
    }

    void Answer(bool agrees)
    {
        if (m_data is FakeChatData line)
            Raise(OnAnswer, line.TopicToAnswer, agrees);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FakeChatData line)
            return;
        mHead.SetActive(line.bLeft);
        mMine.SetActive(!line.bLeft);
        mLeft.Owner.SetActive(line.bLeft);
        mRight.Owner.SetActive(!line.bLeft);
        if (line.bLeft)
            API.UITools.SetRawImage(mPhoto, ResourceDefine.HeroPhotoPath, line.heroIconPath);
        else
        {
            API.UITools.SetPortrait(mMyHead, API.Role.RoleIconID);
            API.UITools.SetHeadFrame(mMyFrame, API.Role.HeadFrame, FrameSize);
        }
        var (box, text) = line.bLeft ? (mLeft, mLeftText) : (mRight, mRightText);
        text.text = line.strContent;
        var width = Math.Min(MaxWidth, text.preferredWidth + Padding + 2);
        box.Box.Size = new(width, MinHeight);
        // The text's height depends on the width that was set above.
        var height = text.preferredHeight + Padding / 2;
        box.Box.Size = new(width, height);
        var lineHeight = Math.Max(MinHeight, height) + Gap;
        mAnswer.Owner.SetActive(line.TopicToAnswer > 0);
        mAnswer.AnchoredPosition = mAnswer.AnchoredPosition with { Y = -lineHeight };
        ResetItemSize(new(((CanvasRect)Transform).Size.X, lineHeight + (line.TopicToAnswer > 0 ? AnswerHeight : 0)));
    }
}
