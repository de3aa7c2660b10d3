namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. A component that sets the sorting layer of all renderers below its object, but not their order within
/// the layer.
/// </summary>
public sealed class SpriteRenderDeep : Component
{
    readonly List<Renderer> renderers = [];

    [Saved]
    string strLayer = "";

    public string Layer
    {
        get => strLayer;
        set
        {
            if (value == strLayer)
                return;
            strLayer = value;
            Execute();
        }
    }

    public void Execute() => SetMeshDeep(Owner);

    public void SetMeshDeep(SceneObject? go)
    {
        if (strLayer == "")
            return;
        go?.ListBelow(renderers, inactiveToo: true);
        foreach (var renderer in renderers)
            renderer.SortingLayer = strLayer;
    }

    protected override void WhenStarted() => Execute();
}
