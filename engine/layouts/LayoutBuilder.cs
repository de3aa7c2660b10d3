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
        var top = NewObject(root.Name, parent: null, active: !root.Flag("hide"));
        try
        {
            Fill(top, root);
            // A window that is built inside another one fills the object that it was put in.
            if (root["root"] == "panel")
                Stretch((CanvasRect)top.Transform, inset: default);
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
        var top = NewObject(root.Name, parent: null, active: false);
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
    public static SceneObject BuildErrorMessage(string name, string message, Transform? parent)
    {
        var top = NewObject(name, parent: null, active: true);
        top.AddInactive(new Canvas());
        top.AddInactive(new PlainScreen());
        Stretch((CanvasRect)top.Transform, inset: default);
        var sign = NewObject("Sign", top.Transform, active: true);
        ((CanvasRect)sign.Transform).SizeDelta = new(900, 200);
        sign.AddInactive(new RawPicture { Texture = Texture.White, Color = new(0.45f, 0.07f, 0.05f) });
        var text = NewObject("Text", sign.Transform, active: true);
        Stretch((CanvasRect)text.Transform, new(20, 10));
        text.AddInactive(new Label { TouchTarget = false });
        var label = text.Get<Label>()!;
        label.Style = new()
        {
            Size = 20,
            Anchor = TextAnchor.MiddleCenter,
            Rich = false,
        };
        label.Text = message;
        return Activate(top, parent);
    }

    static void Fill(SceneObject sceneObject, LayoutNode node)
    {
        var box = (CanvasRect)sceneObject.Transform;
        SetPlacement(box, node);
        var kinds = LayoutKinds.PartsOf(node).ToList();
        foreach (var kind in kinds)
            sceneObject.AddInactive(kind.Make());
        if (LayoutWatch.Running && node["root"] is not null)
            sceneObject.AddInactive(new LayoutOrigin { Layout = node.Name });
        foreach (var child in node.Children)
            Fill(NewObject(child.Name, box, active: !child.Flag("hide")), child);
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
            kinds[i].Set?.Invoke(sceneObject.Parts[i + 1], node);
    }

    static void AddSamples(Transform content, string cell, int count, int from)
    {
        var outerSample = LayoutArt.Sample;
        for (var i = 0; i < count; i++)
        {
            LayoutArt.Sample = outerSample + from + i;
            Fill(NewObject(cell, content, active: true), Layouts.Read(cell));
        }
        LayoutArt.Sample = outerSample;
    }

    /// <summary>
    /// Updates an object after its line in the layout file has changed. Components that were removed from the line stay
    /// until the window is reopened.
    /// </summary>
    public static void Reapply(SceneObject sceneObject, LayoutNode node, bool keepText)
    {
        if (node["root"] is null)
            SetPlacement((CanvasRect)sceneObject.Transform, node);
        foreach (var kind in LayoutKinds.PartsOf(node))
        {
            var part = sceneObject.Parts.FirstOrDefault(p => p.GetType() == kind.Part) ?? sceneObject.Add(kind.Part);
            var text = (part as Label)?.Text;
            kind.Set?.Invoke(part, node);
            if (keepText && part is Label label)
                label.Text = text!;
        }
    }

    public static void AddTo(SceneObject parent, LayoutNode child)
    {
        var sceneObject = NewObject(child.Name, parent: null, active: !child.Flag("hide"));
        Fill(sceneObject, child);
        Activate(sceneObject, parent.Transform);
    }

    static SceneObject NewObject(string name, Transform? parent, bool active)
    {
        var sceneObject = new SceneObject(name, new CanvasRect(), active) { Layer = Layers.Of(Layer) };
        if (parent is not null)
            sceneObject.Transform.SetParent(parent, keepWorld: false);
        return sceneObject;
    }

    static SceneObject Activate(SceneObject sceneObject, Transform? parent)
    {
        // Put an asset that is being built below the inactive template object, so that it isn't visible.
        parent ??= SceneTree.DefaultParent;
        if (parent is not null)
            sceneObject.Transform.SetParent(parent, keepWorld: false);
        sceneObject.UpdateActive();
        return sceneObject;
    }

    /// <summary>
    /// Converts pin, distance and size to anchors. Without a pin, an object covers its parent in each direction in
    /// which it has no size.
    /// </summary>
    public static void SetPlacement(CanvasRect box, LayoutNode node)
    {
        var pin = node.Pin ?? "tl";
        var stretchX = node.StretchWidth || node.Width == null && node.Pin == null;
        var stretchY = node.StretchHeight || node.Height == null && node.Pin == null;
        var x = GetAnchor(stretchX, pin.Contains('l'), pin.Contains('r'));
        var y = GetAnchor(stretchY, pin.Contains('b'), pin.Contains('t'));
        box.Pivot = new(x, y);
        box.AnchorMin = new(stretchX ? 0 : x, stretchY ? 0 : y);
        box.AnchorMax = new(stretchX ? 1 : x, stretchY ? 1 : y);
        // Distances point inwards. From the middle, x points to the right and y down.
        var offset = node.Offset;
        var farOffset = node.FarOffset;
        var inwardX = x == 1 ? -offset.X : offset.X;
        var inwardY = y == 0 ? offset.Y : -offset.Y;
        box.AnchoredPosition = new(
            stretchX ? (offset.X - farOffset.X) / 2 : inwardX,
            stretchY ? (farOffset.Y - offset.Y) / 2 : inwardY
        );
        box.SizeDelta = new(
            stretchX ? -offset.X - farOffset.X : node.Width ?? defaultSize.X,
            stretchY ? -offset.Y - farOffset.Y : node.Height ?? defaultSize.Y
        );
        if (node["scale"] is not null)
            box.LocalScale = new(node.Number("scale"), node.Number("scale"), 1);
    }

    static float GetAnchor(bool stretches, bool isAtStart, bool isAtEnd)
    {
        if (stretches || !isAtStart && !isAtEnd)
            return 0.5f;
        return isAtStart ? 0 : 1;
    }

    static void Stretch(CanvasRect box, Vector2 inset)
    {
        box.AnchorMin = Vector2.Zero;
        box.AnchorMax = Vector2.One;
        box.AnchoredPosition = Vector2.Zero;
        box.SizeDelta = -2 * inset;
    }
}
