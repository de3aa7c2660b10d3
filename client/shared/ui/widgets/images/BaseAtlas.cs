namespace VexaEngine.UI.Extends;

/// <summary>The object that holds the pictures or the font of one atlas.</summary>
public abstract class BaseAtlas : Component
{
    /// <summary>Whether the atlas stays loaded when the caches are cleared.</summary>
    public bool Permanent { get; set; }

    public virtual void Destroy() { }
}
