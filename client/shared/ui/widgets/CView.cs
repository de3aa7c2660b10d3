namespace VexaEngine.UI.Extends;

/// <summary>Settings on the root of every panel layout.</summary>
public sealed class CView : Component
{
    /// <summary>Whether the world map pauses while the panel is visible.</summary>
    [Saved]
    public bool Disable_WorldMap = true;

    /// <summary>The name of the picture behind the panel; empty for none.</summary>
    [Saved]
    public string Background_Path = "";

    /// <summary>The widget that shows the picture behind the panel.</summary>
    [Saved]
    public CRawImage? Background_Img;

    /// <summary>The number of sorting orders that the panel's content needs above the panel itself.</summary>
    [Saved]
    public short Child_Deep;

    /// <summary>Renderers that are sorted together with the panel.</summary>
    [Saved]
    public Renderer?[] Mesh_Renderer = [];

    /// <summary>Rectangles that keep a distance from the left and right edges of a very wide screen.</summary>
    [Saved]
    public CanvasRect?[] mAutoResizeByScreenChangedRectTrans = [];

    /// <summary>
    /// The distance of the rectangles in <see cref="mAutoResizeByScreenChangedRectTrans"/> from the edges.
    /// </summary>
    [Saved]
    public float mAutoResizeByScreenChangedRectTransLength = 120;

    // ---------- not in use

    public void PlaySound(string soundId) => DelegateProxy.Instance.PlayUISound(soundId);
}
