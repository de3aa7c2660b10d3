namespace Ordovan.Core.Helpers;

/// <summary>
/// Not in use. Copies objects through the pools of a <see cref="CacheSystem"/>. Its owner must call <see
/// cref="Update"/> in every frame.
/// </summary>
public sealed class CacheHelper : BaseHelper, IUpdate
{
    readonly CacheSystem mCache = new();

    public CacheHelper()
    {
        Init(mCache);
        mCache.OnSystemCreate();
    }

    public void Update() => mCache.OnSystemUpdate();

    public SceneObject? Instantiate(SceneObject? template, Vector3 position = default, Quaternion? rotation = null) =>
        mCache.Spawn(template?.Transform, position, rotation)?.Owner;

    /// <summary>Returns a copy to its pool. Destroys objects that don't come from a pool.</summary>
    public void Destroy(SceneObject? copy, bool onlyClear = false)
    {
        if (mCache.IsSpawned(copy?.Transform))
            mCache.Despawn(copy?.Transform, onlyClear);
        else
            Helper.Asset.Destroy(copy);
    }

    public bool IsPrefabUsing(Transform? template) => mCache.IsPrefabUsing(template);

    public bool IsPoolObject(SceneObject? copy) => mCache.IsPoolObject(copy?.Transform);

    public SceneObject? InstantiateClone(SceneObject? source) => mCache.Clone(source?.Transform)?.Owner;

    public void DestroyClone(SceneObject? copy) => mCache.DespawnClone(copy?.Transform);
}
