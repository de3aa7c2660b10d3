namespace Ordovan.GameLogic.UI;

/// <summary>A line of a talk in a bubble as large as its text: the player's on the right, the other's on the left beside his picture.</summary>
[Layout("FakeChatCell")]
public sealed class FakeChatCell : ScrollCellBase
{
    const float MostWidth = 400, Around = 36, LeastHeight = 64, Gap = 12;

    [Child("Head")] SceneObject mHead = null!;
    [Child("Head/HeroHead")] CRawImage mPhoto = null!;
    [Child("Left")] CImage mLeft = null!;
    [Child("Left/Text")] CText mLeftText = null!;
    [Child("Right")] CImage mRight = null!;
    [Child("Right/Text")] CText mRightText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FakeChatData line) return;
        mHead.SetActive(line.bLeft);
        mLeft.Owner.SetActive(line.bLeft);
        mRight.Owner.SetActive(!line.bLeft);
        if (line.bLeft) API.UITools.SetRawImage(mPhoto, ResourceDefine.HeroPhotoPath, line.heroIconPath, "default");
        var (box, text) = line.bLeft ? (mLeft, mLeftText) : (mRight, mRightText);
        text.text = line.strContent;
        var width = Math.Min(MostWidth, text.preferredWidth + Around + 2);
        box.Box.Size = new(width, LeastHeight);
        var height = text.preferredHeight + Around / 2;
        box.Box.Size = new(width, height);
        ResetItemSize(new(((CanvasRect)Transform).Size.X, Math.Max(line.bLeft ? LeastHeight : 0, height) + Gap));
    }
}
