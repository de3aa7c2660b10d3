namespace Ordovan.GameLogic.Utils;

/// <summary>Not in use. Puts the meshes below its object into one sorting order when it starts.</summary>
public sealed class MeshRendererOrder : Component
{
    [Saved] public int sortingOrder = 3000;

    protected override void WhenStarted()
    {
        var meshes = new List<MeshRenderer>();
        Owner.ListBelow(meshes);
        foreach (var mesh in meshes) mesh.SortingOrder = sortingOrder;
    }
}

/// <summary>Not in use. Keeps the meshes below its object in one sorting layer, also those that come later.</summary>
public sealed class RenderOrderSet : Component
{
    [Saved] public string renderLayerName = "";
    readonly List<MeshRenderer> meshes = [];

    protected override void WhenFrame()
    {
        meshes.Clear();
        Owner.ListBelow(meshes);
        foreach (var mesh in meshes) mesh.SortingLayer = renderLayerName;
    }
}
