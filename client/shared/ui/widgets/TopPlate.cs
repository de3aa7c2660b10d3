namespace VexaEngine.UI.Extends;

/// <summary>One piece on a canvas of its own, over all windows.</summary>
/// <param name="prefab">Its layout.</param>
public abstract class TopPlate(string prefab) : Component
{
    protected Canvas? Canvas { get; private set; }
    /// <summary>Null until it is loaded.</summary>
    protected CanvasRect? Plate { get; private set; }

    protected override void WhenStarted()
    {
        Canvas = new SceneObject(GetType().Name, SceneObject.FindTagged("UICamera")?.Transform).Add<Canvas>();
        Canvas.Mode = CanvasMode.Overlay;
        Canvas.SortingOrder = GuideUI.Above + 3;
        Canvas.Owner.Add<CCanvasScaler>().UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
        Helper.Asset.LoadAssetAsync("Local/Prefabs/UI/" + prefab, OnLoaded, null);
    }

    protected override void WhenDestroyed() => EngineObject.Destroy(Canvas?.Owner);

    void OnLoaded(object? asset, string path, VarStore? arguments)
    {
        if (asset is not SceneObject template || Canvas is not { Alive: true } || Helper.Asset.Instantiate(template) is not SceneObject made) return;
        Plate = (CanvasRect)made.Transform;
        Plate.SetParent(Canvas.Transform, keepWorld: false);
        Plate.LocalScale = Vector3.One;
        Plate.AnchorMin = Plate.AnchorMax = Plate.Pivot = new(0.5f);
        made.SetActive(false);
    }
}
