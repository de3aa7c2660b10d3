namespace VexaEngine.UI.Extends;

/// <summary>Not in use. Keeps cells on both sides of the window, for strips whose cells move on their own.</summary>
public sealed class LoopHorizontalScrollRect2 : LoopHorizontalScrollRect
{
    protected override float forceExtendWidth => 900;
}
