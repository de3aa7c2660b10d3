namespace Ordovan.Launch.Utils;

/// <summary>An animation that shows its sprites with the sprite renderer of the same object.</summary>
public sealed class SpriteAnimation : FrameAnimation
{
    [Saved]
    SpriteRenderer? mVexaSprite;

    protected override bool FindPicture() => (mVexaSprite ??= Owner.Get<SpriteRenderer>()) is not null;

    protected override void Show(Sprite frame)
    {
        if (mVexaSprite is not null)
            mVexaSprite.Sprite = frame;
    }
}
