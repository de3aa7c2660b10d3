namespace Engine;

/// <summary>A rectangular mask for everything below it. Other mask shapes need a shader.</summary>
public class ClipRect : CanvasPart
{
    public void Refresh() => Box.MarkChanged();
}
