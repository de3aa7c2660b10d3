namespace Ordovan.Core.UI;

/// <summary>Plays on the image beside it.</summary>
public sealed class CImageAnimation : FrameAnimation
{
    CImage? mVexaCImage;

    protected override bool FindPicture() => (mVexaCImage = Owner.Get<CImage>()) is not null;

    protected override void Show(Sprite frame)
    {
        if (mVexaCImage is not null) mVexaCImage.OverrideSprite = frame;
    }
}
