using System.Numerics;

namespace Engine;

/// <summary>
/// The creation of objects from the nodes of a layout. They stay inactive until all is set up, so that each component
/// starts with its values and children.
/// </summary>
static class LayoutBuilder
{
    const string Layer = "UI";
    static readonly Vector2 defaultSize = new(100, 30);

    public static SceneObject Build(LayoutNode root, Transform? parent)
    {
        var top = NewObject(root.Name, null, !root.Flag("hide"));
        try
        {
            Fill(top, root);
            // A window that is built inside another one fills the object that it was put in.
            if (root["root"] == "panel")
                Stretch((CanvasRect)top.Transform, default);
        }
        catch
        {
            EngineObject.DestroyNow(top);
            throw;
        }
        return Activate(top, parent);
    }

    /// <summary>
    /// Creates a layout without activating it, and destroys it again. Throws if the layout has a fault.
    /// </summary>
    public static void CheckBuild(LayoutNode root)
    {
        var top = NewObject(root.Name, null, false);
        try
        {
            Fill(top, root);
        }
        finally
        {
            EngineObject.DestroyNow(top);
        }
    }

    /// <summary>Creates a visible error message in place of a broken layout.</summary>
    public static SceneObject BuildErrorMessage(string name, string what, Transform? parent)
    {
        var top = NewObject(name, null, true);
        top.AddInactive(new Canvas());
        top.AddInactive(new PlainScreen());
        Stretch((CanvasRect)top.Transform, default);
        var sign = NewObject("Sign", top.Transform, true);
        ((CanvasRect)sign.Transform).SizeDelta = new(900, 200);
        sign.AddInactive(new RawPicture { Texture = Texture.White, Color = new(0.45f, 0.07f, 0.05f) });
        var text = NewObject("Text", sign.Transform, true);
        Stretch((CanvasRect)text.Transform, new(20, 10));
        text.AddInactive(new Label { TouchTarget = false });
        var label = text.Get<Label>()!;
        (label.Style, label.Text) = (
            new()
            {
                Size = 20,
                Anchor = TextAnchor.MiddleCenter,
                Rich = false,
            },
            what
        );
        return Activate(top, parent);
    }

    static void Fill(SceneObject o, LayoutNode node)
    {
        var box = (CanvasRect)o.Transform;
        Place(box, node);
        var kinds = LayoutKinds.PartsOf(node).ToList();
        foreach (var kind in kinds)
            o.AddInactive(kind.Make());
        if (LayoutWatch.Running && node["root"] is not null)
            o.AddInactive(new LayoutOrigin { Layout = node.Name });
        foreach (var child in node.Children)
            Fill(NewObject(child.Name, box, !child.Flag("hide")), child);
        if (node["cell"] is { } cell)
        {
            // Read these values in the game too, otherwise they would be reported as unused.
            var count = node.Integer("sample", 3);
            var from = node.Integer("from");
            if (Layouts.ShowSamples && box.Find("Content") is { } content)
                AddSamples(content, cell, count, from);
        }
        // The first component of an object is its rectangle, so the kinds start at 1.
        for (var i = 0; i < kinds.Count; i++)
            kinds[i].Set?.Invoke(o.Parts[i + 1], node);
    }

    static void AddSamples(Transform content, string cell, int count, int from)
    {
        var outer = LayoutArt.Sample;
        for (var i = 0; i < count; i++)
        {
            LayoutArt.Sample = outer + from + i;
            Fill(NewObject(cell, content, true), Layouts.Read(cell));
        }
        LayoutArt.Sample = outer;
    }

    /// <summary>
    /// Updates an object after its line in the layout file has changed. Components that were removed from the line stay
    /// until the window is reopened.
    /// </summary>
    public static void Reapply(SceneObject o, LayoutNode node, bool keepText)
    {
        if (node["root"] is null)
            Place((CanvasRect)o.Transform, node);
        foreach (var kind in LayoutKinds.PartsOf(node))
        {
            var part = o.Parts.FirstOrDefault(p => p.GetType() == kind.Part) ?? o.Add(kind.Part);
            var text = (part as Label)?.Text;
            kind.Set?.Invoke(part, node);
            if (keepText && part is Label label)
                label.Text = text!;
        }
    }

    public static void AddTo(SceneObject parent, LayoutNode child)
    {
        var o = NewObject(child.Name, null, !child.Flag("hide"));
        Fill(o, child);
        Activate(o, parent.Transform);
    }

    static SceneObject NewObject(string name, Transform? parent, bool active)
    {
        var o = new SceneObject(name, new CanvasRect(), active) { Layer = Layers.Of(Layer) };
        if (parent is not null)
            o.Transform.SetParent(parent, keepWorld: false);
        return o;
    }

    static SceneObject Activate(SceneObject o, Transform? parent)
    {
        // Put an asset that is being built below the inactive template object, so that it isn't visible.
        parent ??= SceneTree.DefaultParent;
        if (parent is not null)
            o.Transform.SetParent(parent, keepWorld: false);
        o.UpdateActive();
        return o;
    }

    /// <summary>
    /// Converts pin, distance and size to anchors. Without a pin, an object covers its parent in each direction in
    /// which it has no size.
    /// </summary>
    public static void Place(CanvasRect box, LayoutNode node)
    {
        var pin = node.Pin ?? "tl";
        var stretchX = node.StretchWidth || node.Width == null && node.Pin == null;
        var stretchY = node.StretchHeight || node.Height == null && node.Pin == null;
        var x =
            stretchX ? 0.5f
            : pin.Contains('l') ? 0
            : pin.Contains('r') ? 1
            : 0.5f;
        var y =
            stretchY ? 0.5f
            : pin.Contains('b') ? 0
            : pin.Contains('t') ? 1
            : 0.5f;
        box.Pivot = new(x, y);
        box.AnchorMin = new(stretchX ? 0 : x, stretchY ? 0 : y);
        box.AnchorMax = new(stretchX ? 1 : x, stretchY ? 1 : y);
        // Distances point inwards. From the middle, x points to the right and y down.
        var near = node.Offset;
        var far = node.FarOffset;
        box.AnchoredPosition = new(
            stretchX ? (near.X - far.X) / 2
                : x == 1 ? -near.X
                : near.X,
            stretchY ? (far.Y - near.Y) / 2
                : y == 0 ? near.Y
                : -near.Y
        );
        box.SizeDelta = new(
            stretchX ? -near.X - far.X : node.Width ?? defaultSize.X,
            stretchY ? -near.Y - far.Y : node.Height ?? defaultSize.Y
        );
        if (node["scale"] is not null)
            box.LocalScale = new(node.Number("scale"), node.Number("scale"), 1);
    }

    static void Stretch(CanvasRect box, Vector2 inset) =>
        (box.AnchorMin, box.AnchorMax, box.AnchoredPosition, box.SizeDelta) = (
            Vector2.Zero,
            Vector2.One,
            Vector2.Zero,
            -2 * inset
        );
}
