using System.Numerics;

namespace Engine;

/// <summary>
/// A panel that draws the widgets below it. The vertices are cached and rebuilt only after a widget has changed, so a
/// still or panning map costs almost nothing. A panel outside the camera's view is skipped as a whole.
/// </summary>
public sealed class UIPanel : UIRect, IDrawSource
{
    static readonly List<UIPanel> all = [];
    static readonly Comparison<UIPanel> byDepth = (a, b) =>
        a.depth != b.depth ? a.depth.CompareTo(b.depth) : a.Owner.Id.CompareTo(b.Owner.Id);

    /// <summary>
    /// The order of drawing: by depth, then by texture, so that widgets with the same texture share a draw call.
    /// </summary>
    static readonly Comparison<Widget> widgetsByDepth = (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth)
        : a.TextureId != b.TextureId ? a.TextureId.CompareTo(b.TextureId)
        : a.Id.CompareTo(b.Id);

    static readonly MeshBuilder mesh = new();
    static bool callsStale;

    readonly List<Widget> widgets = [];
    readonly List<PanelCall> calls = [];
    readonly DrawBatch batch = new();
    int depth;
    int layerIndex = Layers.SortingIndexOf("Default");
    bool stale;
    Vector3 min;
    Vector3 max;

    /// <summary>The drawing order among panels of the same sorting layer. Higher values are drawn on top.</summary>
    [Saved]
    public int Depth
    {
        get => depth;
        set
        {
            depth = value;
            callsStale = true;
        }
    }

    [Saved]
    public string SortingLayer
    {
        get => Layers.Sorting[layerIndex];
        set => layerIndex = Layers.SortingIndexOf(value);
    }
    public IReadOnlyList<Widget> Widgets => widgets;
    public IReadOnlyList<PanelCall> DrawCalls => calls;

    public static IReadOnlyList<UIPanel> All => all;

    /// <summary>Rebuilds all changed panels immediately.</summary>
    public static void RefreshAll()
    {
        for (var i = 0; i < all.Count; i++)
            all[i].FourceUpdate();
    }

    /// <summary>Sorts the panels by depth, then by the creation order of their objects.</summary>
    public static void SortPanel() => all.Sort(byDepth);

    /// <summary>Numbers the draw calls of all panels in the order of the panels.</summary>
    public static void UpdateRenderOrder()
    {
        var order = 0;
        foreach (var panel in all)
        foreach (var call in panel.calls)
            call.SortingOrder = order++;
        callsStale = false;
    }

    public static void DestroyUnusedDrawCall()
    {
        foreach (var panel in all)
            if (panel.widgets.Count == 0)
                panel.ClearDrawCalls();
    }

    public override void FourceUpdate()
    {
        if (!stale)
            return;
        stale = false;
        widgets.Sort(widgetsByDepth);
        ClearDrawCalls();
        var toPanel = Transform.ToLocal;
        foreach (var widget in widgets)
            DrawWidget(widget, toPanel);
        (min, max) = MeasureBounds();
        while (calls.Count < batch.Calls.Length)
            calls.Add(new());
        callsStale = true;
    }

    /// <summary>Updates all panels before a frame is drawn.</summary>
    internal static void UpdateAll()
    {
        AtlasText.FollowZoom();
        RefreshAll();
        if (!callsStale)
            return;
        SortPanel();
        UpdateRenderOrder();
    }

    internal void AddWidget(Widget widget)
    {
        widgets.Add(widget);
        MarkChanged();
    }

    internal void RemoveWidget(Widget widget)
    {
        widgets.Remove(widget);
        MarkChanged();
    }

    internal void MarkChanged() => stale = true;

    protected internal override void WhenEnabled()
    {
        all.Add(this);
        DrawSources.Add(this);
        stale = true;
        callsStale = true;
        AddWidgetsBelow(Transform);
    }

    protected internal override void WhenDisabled()
    {
        all.Remove(this);
        DrawSources.Remove(this);
        while (widgets.Count > 0)
            widgets[^1].LeavePanel();
    }

    void IDrawSource.Draw(Camera? camera, DrawStream stream)
    {
        if (calls.Count == 0 || !camera!.Shows(Owner.Layer))
            return;
        ref readonly var toWorld = ref Transform.World;
        if (stream.IsVisible(Bounding.Box(min, max, toWorld)))
            stream.Add(batch, toWorld, layerIndex, calls[0].SortingOrder, distance: 0, source: this);
    }

    void DrawWidget(Widget widget, in Matrix4x4 toPanel)
    {
        if (widget.Color.A <= 0)
            return;
        mesh.Clear();
        if (!widget.Fill(mesh, out var material, out var texture) || mesh.Count == 0)
            return;
        var widgetToPanel = widget.Transform.ToWorld * toPanel;
        var points = mesh.Points;
        var corners = mesh.HasOnlyQuads
            ? batch.AddQuads(material, texture, points.Length / Quad.Corners)
            : batch.Add(material, texture, points.Length, mesh.Triangles);
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i]
                .Set(
                    Vector3.Transform(points[i].Position, widgetToPanel),
                    points[i].Uv.X,
                    points[i].Uv.Y,
                    points[i].Color
                );
            corners[i].Uv2 = points[i].Uv2;
        }
    }

    void ClearDrawCalls()
    {
        batch.Clear();
        calls.Clear();
    }

    (Vector3, Vector3) MeasureBounds()
    {
        var vertices = batch.Vertices;
        if (vertices.IsEmpty)
            return default;
        var lowest = new Vector3(float.MaxValue);
        var highest = new Vector3(float.MinValue);
        foreach (ref readonly var vertex in vertices)
        {
            var position = new Vector3(vertex.Position, vertex.Depth);
            (lowest, highest) = (Vector3.Min(lowest, position), Vector3.Max(highest, position));
        }
        return (lowest, highest);
    }

    /// <summary>Adds the widgets that were enabled before their panel.</summary>
    static void AddWidgetsBelow(Transform parent)
    {
        for (var i = 0; i < parent.Count; i++)
        {
            if (parent[i].Owner.Get<Widget>() is { Running: true } widget)
                widget.FourceUpdate();
            AddWidgetsBelow(parent[i]);
        }
    }
}
