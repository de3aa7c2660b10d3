namespace Ordovan.GameLogic.Utils;

/// <summary>Not in use. Sets the sorting order of all meshes below its object when it starts.</summary>
public sealed class MeshRendererOrder : Component
{
    [Saved]
    public int sortingOrder = 3000;

    protected override void WhenStarted()
    {
        var meshes = new List<MeshRenderer>();
        Owner.ListBelow(meshes);
        foreach (var mesh in meshes)
            mesh.SortingOrder = sortingOrder;
    }
}

/// <summary>
/// Not in use. Sets the sorting layer of all meshes below its object. It does so every frame, because meshes can be
/// added later.
/// </summary>
public sealed class RenderOrderSet : Component
{
    [Saved]
    public string renderLayerName = "";
    readonly List<MeshRenderer> meshes = [];

    protected override void WhenFrame()
    {
        meshes.Clear();
        Owner.ListBelow(meshes);
        foreach (var mesh in meshes)
            mesh.SortingLayer = renderLayerName;
    }
}
