namespace VexaEngine.UI.Extends;

/// <summary>Base of components that fade what a canvas group doesn't affect.</summary>
public abstract class UITweenAlphaHandler : Component
{
    protected float _alpha;

    public virtual float alpha
    {
        get => _alpha;
        set => _alpha = value;
    }

    /// <summary>Collects the objects to fade. Returns whether that was possible.</summary>
    public abstract bool Cache();
}

/// <summary>Not in use. Fades the sprites below its object.</summary>
public sealed class RenderTweenAlphaHandler : UITweenAlphaHandler
{
    readonly List<SpriteRenderer> mSpriteRenderArr = [];

    public override float alpha
    {
        set
        {
            base.alpha = value;
            foreach (var sprite in mSpriteRenderArr)
                if (sprite.Alive)
                    sprite.Color = sprite.Color with { A = value };
        }
    }

    public override bool Cache()
    {
        mSpriteRenderArr.Clear();
        Owner.ListBelow(mSpriteRenderArr, inactiveToo: true);
        return true;
    }

    protected override void WhenEnabled() => Cache();
}
