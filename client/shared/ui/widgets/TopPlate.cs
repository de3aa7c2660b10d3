namespace VexaEngine.UI.Extends;

/// <summary>Base of small elements that are shown on their own canvas, above all windows.</summary>
/// <param name="prefab">The name of the element's layout.</param>
public abstract class TopPlate(string prefab) : Component
{
    /// <summary>The number of sorting orders by which these elements lie above the launch screen.</summary>
    const int OrdersAboveGuide = 3;

    protected Canvas? Canvas { get; private set; }

    /// <summary>The element, or null until its layout is loaded.</summary>
    protected CanvasRect? Plate { get; private set; }

    protected override void WhenStarted()
    {
        Canvas = new SceneObject(GetType().Name, SceneObject.FindTagged("UICamera")?.Transform).Add<Canvas>();
        Canvas.Mode = CanvasMode.Overlay;
        Canvas.SortingOrder = GuideUI.BackgroundOrder + OrdersAboveGuide;
        Canvas.Owner.Add<CCanvasScaler>().UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
        Helper.Asset.LoadAssetAsync("Local/Prefabs/UI/" + prefab, OnLoaded);
    }

    protected override void WhenDestroyed() => EngineObject.Destroy(Canvas?.Owner);

    void OnLoaded(object? asset, string path, VarStore? arguments)
    {
        if (
            asset is not SceneObject template
            || Canvas is not { Alive: true }
            || Helper.Asset.Instantiate(template) is not SceneObject element
        )
            return;
        Plate = (CanvasRect)element.Transform;
        Plate.SetParent(Canvas.Transform, keepWorld: false);
        Plate.LocalScale = Vector3.One;
        Plate.AnchorMin = Plate.AnchorMax = Plate.Pivot = new(0.5f);
        element.SetActive(false);
    }
}
