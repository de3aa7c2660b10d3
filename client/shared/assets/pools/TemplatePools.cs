namespace Ordovan.Core.Pools;

/// <summary>
/// A pool of copies of one template. They are parked below the pool's own object, where they are neither drawn nor
/// updated. The caller must give a taken copy a parent, but need not deactivate it before returning it.
/// </summary>
public abstract class TemplatePools<T> : Pools
    where T : EngineObject
{
    readonly Queue<T> parked = new();

    /// <summary>
    /// The ids of the parked objects. They show quickly whether an object is returned twice, even in a large pool.
    /// </summary>
    readonly HashSet<int> ids = [];

    SceneObject? mPrefab;
    SceneObject? mPool;

    /// <summary>Returns the part of a copy that the pool hands out.</summary>
    protected abstract T PartOf(SceneObject copy);
    protected abstract SceneObject ObjectOf(T item);

    public virtual void SetRoot(Transform? root)
    {
        if (root is not null)
            mPool = new SceneObject(PoolName, root);
    }

    /// <summary>
    /// Makes this object the template of the pool. Also creates <paramref name="size"/> copies of it immediately.
    /// </summary>
    public void CreatePrefab(SceneObject? template, int size = 0)
    {
        if (template is not { Alive: true })
            return;
        mPrefab = template;
        if (mPool is { Alive: true })
            template.Transform.SetParent(mPool.Transform, keepWorld: false);
        for (var i = 0; i < size; i++)
            PushItem(InstantiateItem());
    }

    /// <summary>Returns a new copy of the template, or null if the pool has no template yet.</summary>
    public virtual T? InstantiateItem()
    {
        if (mPrefab is { Alive: true })
            return PartOf(EngineObject.Copy(mPrefab, mPool?.Transform));
        LogHelper.LogError(
            "PrefabPools::InstantiateItem prefab template is null, please invoke CreatePrefab() before use"
        );
        return null;
    }

    /// <summary>
    /// Returns the object that was parked longest ago, or a new copy. Skips objects that have been destroyed in the
    /// meantime.
    /// </summary>
    public virtual T? PopItem()
    {
        while (parked.TryDequeue(out var item))
        {
            ids.Remove(item.Id);
            if (item.Alive)
                return item;
        }
        return InstantiateItem();
    }

    public virtual void PushItem(T? item)
    {
        if (item is not { Alive: true } || mPool is not { Alive: true } || !ids.Add(item.Id))
            return;
        ObjectOf(item).Transform.SetParent(mPool.Transform, keepWorld: false);
        parked.Enqueue(item);
    }

    public override int GetSize() => parked.Count;

    public override void Clear()
    {
        parked.Clear();
        ids.Clear();
    }

    public override void Destroy()
    {
        mPrefab = null;
        foreach (var item in parked)
            if (item.Alive)
                Helper.Asset.Destroy(ObjectOf(item));
        Clear();
    }

    public override List<string> GetList() => [.. parked.Select(item => item.Name)];

    // ---------- not in use

    /// <summary>Returns the object that was parked longest ago, but leaves it in the pool.</summary>
    public virtual T? PeekItem() => parked.TryPeek(out var item) ? item : null;
}

/// <summary>A pool of scene objects.</summary>
public class PrefabPools : TemplatePools<SceneObject>
{
    protected override SceneObject PartOf(SceneObject copy) => copy;

    protected override SceneObject ObjectOf(SceneObject item) => item;
}

/// <summary>A pool of effects. Each effect restarts when it is taken.</summary>
public class EffectObjectPool : TemplatePools<EffectWatcher>
{
    protected override EffectWatcher PartOf(SceneObject copy) => copy.Get<EffectWatcher>() ?? copy.Add<EffectWatcher>();

    protected override SceneObject ObjectOf(EffectWatcher item) => item.Owner;

    public override EffectWatcher? PopItem()
    {
        var effect = base.PopItem();
        effect?.ResetEffect();
        return effect;
    }
}
