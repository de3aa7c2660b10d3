namespace VexaEngine.UI.Extends;

/// <summary>The component that clips everything below its object to its rectangle.</summary>
public sealed class RectMaskCustome : ClipRect
{
    // ---------- not in use

    public void Recaculate() => Refresh();
}
