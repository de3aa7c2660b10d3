namespace Ordovan.Logic.InnerCity;

// Members that nothing calls yet.
public abstract partial class BaseBuildUint
{
    public Transform? ModelTransfrom => mModel?.Transform;

    public virtual string GetSortingLayerName() => mSprite?.SortingLayer ?? "";
}
