/*
 * Passes each alpha that is set on to a cached list of sprite renderers, which is rebuilt whenever
 * the object is enabled.
 */
namespace VexaEngine.UI.Extends;

/// <summary>Not in use. Fades the sprites below its object.</summary>
public sealed class RenderTweenAlphaHandler : UITweenAlphaHandler
{
    readonly List<SpriteRenderer> mSpriteRenderArr = [];

    public override float alpha
    {
        set
        {
            base.alpha = value;
            // The list can outlive its sprites, so destroyed ones are skipped.
            foreach (var sprite in mSpriteRenderArr)
                if (sprite.Alive)
                    sprite.Color = sprite.Color with { A = value };
        }
    }

    public override bool Cache()
    {
        // Emptied first so that enabling again doesn't list sprites twice.
        mSpriteRenderArr.Clear();
        Owner.ListBelow(mSpriteRenderArr, inactiveToo: true);
        return true;
    }

    protected override void WhenEnabled() => Cache();
}
