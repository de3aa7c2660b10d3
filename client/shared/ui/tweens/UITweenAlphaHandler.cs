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
