namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public sealed partial class CacheHelper
{
    public bool IsPrefabUsing(Transform? template) => mCache.IsPrefabUsing(template);

    public bool IsPoolObject(SceneObject? copy) => mCache.IsPoolObject(copy?.Transform);

    public SceneObject? InstantiateClone(SceneObject? source) => mCache.Clone(source?.Transform)?.Owner;

    public void DestroyClone(SceneObject? copy) => mCache.DespawnClone(copy?.Transform);
}
