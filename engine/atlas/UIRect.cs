namespace Engine;

/// <summary>What widgets and their panels have in common.</summary>
public abstract class UIRect : Component
{
    /// <summary>Brings it up to date at once, after it was moved or changed, in place of the next frame.</summary>
    public abstract void FourceUpdate();
}
