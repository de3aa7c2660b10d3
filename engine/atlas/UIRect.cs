namespace Engine;

/// <summary>Base class of widgets and their panels.</summary>
public abstract class UIRect : Component
{
    /// <summary>Applies a move or change immediately instead of in the next frame.</summary>
    public abstract void FourceUpdate();
}
