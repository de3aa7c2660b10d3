namespace Engine;

/// <summary>
/// A marker for objects that must not be mirrored for right-to-left languages, such as maps and battlefields, with
/// everything below them. The rectangle's pivot must be in its middle. On the object of a root canvas it applies to the
/// whole canvas.
/// </summary>
public class KeepsSides : CanvasPart
{
    private protected override void WhenSwitched()
    {
        base.WhenSwitched();
        Box.LocalScale = Box.LocalScale with
        {
            X = MathF.CopySign(Box.LocalScale.X, Running && Canvas is { Root.IsRightToLeft: true } ? -1 : 1),
        };
    }
}
