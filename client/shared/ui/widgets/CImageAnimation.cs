namespace Ordovan.Core.UI;

/// <summary>An animation on the image of the same object.</summary>
public sealed class CImageAnimation : FrameAnimation
{
    CImage? mVexaCImage;

    protected override bool FindPicture() => (mVexaCImage = Owner.Get<CImage>()) is not null;

    protected override void Show(Sprite frame)
    {
        if (mVexaCImage is not null)
            mVexaCImage.OverrideSprite = frame;
    }
}
