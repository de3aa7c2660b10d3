namespace Engine;

/// <summary>Base class of widgets and their panels.</summary>
public abstract class UIRect : Component
{
    /// <summary>Updates the object now: a changed panel is rebuilt, and a widget looks for its panel again.</summary>
    public abstract void FourceUpdate();
}
