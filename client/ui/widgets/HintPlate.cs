/*
 * Shows a text plate beside the hint under the mouse once it has rested there for 0.45 seconds.
 * WhenStarted makes an overlay canvas and loads the plate; until that is there, WhenLate does not
 * count. From then on WhenLate times the rest, and ShowBeside fills and places the plate.
 */
namespace VexaEngine.UI.Extends;

/// <summary>The small plate beside a sign on which the mouse rests. A press takes it away until the mouse comes back.</summary>
public sealed class HintPlate : Component
{
    const string PlatePath = "Local/Prefabs/UI/HintPlate";
    const float RestSeconds = 0.45f, Margin = 14, Gap = 6, Edge = 8;

    Canvas? canvas;
    CanvasRect? plate;
    CText? text;
    Hint? at;
    float rested;

    protected override void WhenStarted()
    {
        canvas = new SceneObject(nameof(HintPlate), SceneObject.FindTagged("UICamera")?.Transform).Add<Canvas>();
        canvas.Mode = CanvasMode.Overlay;
        canvas.Owner.Add<CCanvasScaler>().UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
        Helper.Asset.LoadAssetAsync(PlatePath, OnLoaded, null);
    }

    protected override void WhenLate()
    {
        if (plate is null) return;
        // Another hint, or none, starts the count from 0.
        if (Hint.Under != at) (at, rested) = (Hint.Under, 0);
        // Adding time to negative infinity leaves it there, so the plate stays hidden until
        // Hint.Under changes.
        if (Input.Down(0)) rested = float.NegativeInfinity;
        var before = rested;
        rested += Engine.Time.Delta;
        // True only in the step that crosses the limit, so text and place are set once for each
        // rest.
        if (at is not null && before < RestSeconds && rested >= RestSeconds) ShowBeside(at);
        var shown = at is not null && rested >= RestSeconds;
        if (plate.Owner.ActiveSelf != shown) plate.Owner.SetActive(shown);
    }

    /// <summary>Below the sign, or above one at the foot of the screen, and never beyond its sides.</summary>
    void ShowBeside(Hint hint)
    {
        text!.text = DelegateProxy.Instance.OnGetUIString(hint.key) ?? "";
        // Before the place is worked out, which needs the new width: a text of 100 gives 128.
        plate!.Size = plate.Size with { X = text.PreferredWidth + 2 * Margin };
        var (low, high) = CoordinateHelp.AreaOn(canvas!, hint.Box);
        var (half, room) = (plate.Size / 2, canvas!.Box.Size / 2);
        var below = low.Y - Gap - half.Y;
        // On a canvas 720 high the foot is -360 and the limit -352. A plate 40 high under a sign
        // whose lower edge is -330 would reach down to -376, so it goes above.
        var y = below - half.Y > -room.Y + Edge ? below : high.Y + Gap + half.Y;
        // A plate wider than the canvas would make this negative, and Math.Clamp throws when its
        // lower bound exceeds the upper; 0 centres it.
        var side = Math.Max(0, room.X - half.X - Edge);
        plate.LocalPosition = new(Math.Clamp((low.X + high.X) / 2, -side, side), y, 0);
    }

    protected override void WhenDestroyed() => EngineObject.Destroy(canvas?.Owner);

    void OnLoaded(object? asset, string path, VarStore? arguments)
    {
        if (asset is not SceneObject template || canvas is not { Alive: true } || Helper.Asset.Instantiate(template) is not SceneObject made) return;
        plate = (CanvasRect)made.Transform;
        plate.SetParent(canvas.Transform, keepWorld: false);
        plate.LocalScale = Vector3.One;
        plate.AnchorMin = plate.AnchorMax = plate.Pivot = new(0.5f);
        // The prefab must have a child "Text" with a CText, which ShowBeside relies on.
        text = plate.Find("Text")!.Owner.Get<CText>();
        made.SetActive(false);
    }
}
