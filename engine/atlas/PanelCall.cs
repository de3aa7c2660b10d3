namespace Engine;

/// <summary>One draw call of a panel: triangles with the same material and texture.</summary>
public sealed class PanelCall
{
    /// <summary>The position among the draw calls of all panels.</summary>
    public int SortingOrder { get; internal set; }
}
