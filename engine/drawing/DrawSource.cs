namespace Engine;

/// <summary>
/// A component that is drawn, such as a renderer, canvas or widget panel. While it is enabled, it is listed in <see
/// cref="DrawSources"/>, and asked to draw in each frame: by every camera, or once if it is an overlay. A canvas keeps
/// its vertices in a <see cref="DrawBatch"/> and rebuilds them only after a change.
/// </summary>
public interface IDrawSource
{
    /// <summary>
    /// The id of the component. If layer, order and distance are equal, the older component is drawn first.
    /// </summary>
    int Id { get; }

    /// <summary>Adds the triangles of this component to the stream.</summary>
    /// <param name="camera">Check its <see cref="Camera.Mask"/>. Null in the overlay pass, which is measured in screen
    /// pixels.</param>
    void Draw(Camera? camera, DrawStream stream);
}

/// <summary>
/// All components that are drawn at present. Overlay sources come last, on top of all cameras, in screen pixels from
/// the lower left corner.
/// </summary>
public static class DrawSources
{
    internal static readonly SourceList CameraSources = new();
    internal static readonly SourceList OverlaySources = new();

    public static void Add(IDrawSource source, bool overlay = false) =>
        (overlay ? OverlaySources : CameraSources).Add(source);

    public static void Remove(IDrawSource source)
    {
        CameraSources.Remove(source);
        OverlaySources.Remove(source);
    }

    internal static void Clear()
    {
        CameraSources.Clear();
        OverlaySources.Clear();
    }
}
