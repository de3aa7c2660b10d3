namespace Engine;

/// <summary>One run of triangles of a panel with the same material and texture.</summary>
public sealed class PanelCall
{
    /// <summary>Its place among the calls of all panels on the same sorting layer.</summary>
    public int SortingOrder { get; internal set; }
}
