/*
 * Draws one frame round the control the keyboard has reached, on an overlay canvas of its own.
 * WhenStarted makes the canvas and asks for the frame's prefab; until OnLoaded has set it,
 * WhenLate does nothing. After that each late step measures the reached control anew, so the frame
 * follows one that moves.
 */
namespace VexaEngine.UI.Extends;

/// <summary>A golden frame round what the keyboard has reached: Enter presses that. Fields have a ring of their own, and the mouse needs none.</summary>
public sealed class FocusFrame : Component
{
    const string FramePath = "Local/Prefabs/UI/FocusFrame";
    /// <summary>Between the control and its frame.</summary>
    const float Gap = 4;

    Canvas? canvas;
    CanvasRect? frame;

    protected override void WhenStarted()
    {
        canvas = new SceneObject(nameof(FocusFrame), SceneObject.FindTagged("UICamera")?.Transform).Add<Canvas>();
        canvas.Mode = CanvasMode.Overlay;
        canvas.Owner.Add<CCanvasScaler>().UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
        Helper.Asset.LoadAssetAsync(FramePath, OnLoaded, null);
    }

    protected override void WhenLate()
    {
        if (frame is null) return;
        var reached = Pointers.Reached;
        // Only an input field with a ring is left out; a field without one gets the frame.
        var shown = reached is not null && reached.Get<InputField>() is not { Ring: not null };
        // Placed before it is switched on, so that it does not appear at its last place.
        if (shown) Surround((CanvasRect)reached!.Transform);
        if (frame.Owner.ActiveSelf != shown) frame.Owner.SetActive(shown);
    }

    void Surround(CanvasRect control)
    {
        var (low, high) = CoordinateHelp.AreaOn(canvas!, control);
        // The middle of the area, which fits because OnLoaded centres anchors and pivot. A control
        // of 100 by 40 gets a frame of 108 by 48.
        frame!.LocalPosition = new((low + high) / 2, 0);
        frame.Size = high - low + new Vector2(2 * Gap);
    }

    protected override void WhenDestroyed() => EngineObject.Destroy(canvas?.Owner);

    void OnLoaded(object? asset, string path, VarStore? arguments)
    {
        // The load may end after this component is gone; the canvas is checked before anything is
        // instantiated.
        if (asset is not SceneObject template || canvas is not { Alive: true } || Helper.Asset.Instantiate(template) is not SceneObject ring) return;
        frame = (CanvasRect)ring.Transform;
        frame.SetParent(canvas.Transform, keepWorld: false);
        frame.LocalScale = Vector3.One;
        frame.AnchorMin = frame.AnchorMax = frame.Pivot = new(0.5f);
        ring.SetActive(false);
    }
}
