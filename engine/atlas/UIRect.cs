namespace Engine;

/// <summary>What widgets and their panels have in common.</summary>
public abstract class UIRect : Component
{
    /// <summary>Applies a move or change immediately instead of in the next frame.</summary>
    public abstract void FourceUpdate();
}
