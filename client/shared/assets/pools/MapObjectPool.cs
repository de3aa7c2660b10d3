namespace Ordovan.Core.Pools;

/// <summary>An unused object in a <see cref="MapObjectPool{T}"/>.</summary>
public class PoolItem
{
    public PoolItem() { }

    public PoolItem(SceneObject? oItem) => ItemObejct = oItem;

    public SceneObject? ItemObejct { get; set; }

    public void SetParent(Transform? transform)
    {
        if (transform is not null)
            ItemObejct?.Transform.SetParent(transform);
    }

    // ---------- not in use

    public virtual void Reset() { }
}

/// <summary>A pool that stores one unused object per key.</summary>
public class MapObjectPool<T>(SceneObject? root) : Pools
    where T : PoolItem, new()
{
    Dictionary<string, T>? mPools = [];
    bool bInit;

    public virtual void Init()
    {
        root?.Transform.SetParent(Helper.Pool?.PoolRoot);
        bInit = true;
    }

    /// <summary>Takes the unused object with this key out of the pool. Returns null if there is none.</summary>
    public virtual T? PopItem(string key) =>
        bInit && mPools is not null && mPools.Remove(key, out var item) ? item : null;

    public bool Has(string key) => mPools?.ContainsKey(key) == true;

    /// <summary>
    /// Stores an unused object under a key. Destroys it if the pool isn't ready, which means before <see cref="Init"/>
    /// or after <see cref="Destroy"/>.
    /// </summary>
    public void PushItem(string key, T item)
    {
        if (!bInit || mPools is null)
        {
            if (item.ItemObejct is { } rejected)
                Helper.Asset.Destroy(rejected);
            return;
        }
        mPools[key] = item;
        item.ItemObejct?.SetActive(false);
        item.SetParent(root?.Transform);
    }

    public override int GetSize() => mPools?.Count ?? 0;

    /// <summary>Destroys all objects in the pool.</summary>
    public override void Clear()
    {
        foreach (var item in mPools?.Values.ToArray() ?? [])
            if (item.ItemObejct is { Alive: true } unused)
                Helper.Asset.Destroy(unused);
        mPools?.Clear();
    }

    public override void Destroy()
    {
        Clear();
        mPools = null;
    }

    // ---------- not in use

    public virtual T InstantiateItem() => new();
}

/// <summary>The layouts of the few panels that are reused after they have been closed.</summary>
public sealed class GUIMapPool(SceneObject? root) : MapObjectPool<PoolItem>(root);
