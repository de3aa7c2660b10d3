/*
 * Stores a sorting layer and order and writes both to the mesh renderers below the object, once at
 * the start and again whenever a setter changes either value.
 */
namespace VexaEngine.UI.Extends;

/// <summary>Not in use. A component that sets the sorting layer and order of all meshes below its object.</summary>
public sealed class MeshDeep : Component
{
    readonly List<MeshRenderer> renderers = [];

    [Saved]
    string strLayer = "";

    [Saved]
    int sortingOrder;

    public string Layer
    {
        get => strLayer;
        set => SetSorting(value, sortingOrder);
    }
    public int SortingOrder
    {
        get => sortingOrder;
        set => SetSorting(strLayer, value);
    }

    public void SetSorting(string layer, int sorting)
    {
        // Unchanged values end here, so meshes that are added later need a call of Execute.
        if (layer == strLayer && sorting == sortingOrder)
            return;
        strLayer = layer;
        sortingOrder = sorting;
        Execute();
    }

    public void Execute() => SetMeshDeep(Owner);

    public void SetMeshDeep(SceneObject? go)
    {
        // Without a layer, the order isn't applied either; it stays stored until a layer is set.
        if (strLayer == "")
            return;
        go?.ListBelow(renderers, inactiveToo: true);
        foreach (var renderer in renderers)
        {
            renderer.SortingLayer = strLayer;
            renderer.SortingOrder = sortingOrder;
        }
    }

    protected override void WhenStarted() => Execute();
}
