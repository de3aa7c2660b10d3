namespace Ordovan.Core.Pools;

/// <summary>
/// Not in use: pools for copies of any object. Returned copies are parked below an inactive object and destroyed when
/// they haven't been needed for a while. Returning an object first returns all pooled objects below it to their own
/// pools.
/// </summary>
public sealed class CacheSystem : ISystem
{
    const float CheckSeconds = 5;
    const float KeepPrefabs = 90;
    const float KeepClones = 30;

    readonly Dictionary<int, CachePool> spawned = [];
    readonly PoolGroup prefabs = new("Objects", KeepPrefabs);
    readonly PoolGroup clones = new("Clones", KeepClones);
    readonly PoolGroup monos = new("Monos", float.PositiveInfinity);
    SceneObject? root;
    float lastCheck;

    /// <summary>Whether copies are kept although they haven't been needed for a while. This is always off.</summary>
    public bool Paused { get; set; }

    public override void OnSystemCreate() => SetPrior(SystemPrior.PRIOR_MIDDLE);

    public override void OnSystemLoad()
    {
        root = new SceneObject("ObjectPool");
        GameDontDestroys.Instance.DontDestroyOnLoad(root);
        foreach (var group in Groups)
            group.Open(root.Transform);
    }

    public override void OnSystemUpdate()
    {
        if (Paused || Time.RealNow - lastCheck < CheckSeconds)
            return;
        lastCheck = Time.RealNow;
        foreach (var group in Groups)
            group.Trim(lastCheck, ReturnBelow);
    }

    public override void OnSystemUnload()
    {
        foreach (var group in Groups)
            group.Clear(ReturnBelow);
        spawned.Clear();
    }

    public override void OnSystemDestroy()
    {
        OnSystemUnload();
        EngineObject.Destroy(root);
        root = null;
    }

    /// <summary>Returns a copy of a template. Give it back with <see cref="Despawn"/>.</summary>
    public Transform? Spawn(Transform? template, Vector3 position = default, Quaternion? rotation = null)
    {
        if (Take(prefabs, template) is not { } copy)
            return null;
        copy.Position = position;
        copy.Rotation = rotation ?? Quaternion.Identity;
        return copy;
    }

    /// <summary>Returns a copy to its pool.</summary>
    /// <param name="bOnlyClear">Whether to remove the pool too, as soon as none of its copies is in use.</param>
    public void Despawn(Transform? copy, bool bOnlyClear = false) => Return(copy, prefabs, bOnlyClear);

    /// <summary>Returns a copy of an object in the scene. Give it back with <see cref="DespawnClone"/>.</summary>
    public Transform? Clone(Transform? source) => Take(clones, source);

    /// <summary>Returns an object from <see cref="Clone"/> to its pool.</summary>
    public void DespawnClone(Transform? copy) => Return(copy, clones);

    /// <summary>Returns whether there is a pool with copies of this template.</summary>
    public bool IsPrefabUsing(Transform? template) => template is not null && prefabs.Has(template.Owner);

    /// <summary>Returns whether the object is a copy that hasn't been returned to its pool yet.</summary>
    public bool IsSpawned(Transform? copy) => copy is not null && spawned.ContainsKey(copy.Owner.Id);

    PoolGroup[] Groups => [prefabs, clones, monos];

    Transform? Take(PoolGroup group, Transform? source)
    {
        if (source is not { Alive: true })
            return null;
        var pool = group.PoolOf(source.Owner);
        var copy = pool.Take();
        spawned[copy.Id] = pool;
        return copy.Transform;
    }

    void Return(Transform? copy, PoolGroup group, bool onlyClear = false)
    {
        if (copy is not { Alive: true } || !spawned.TryGetValue(copy.Owner.Id, out var pool) || pool.Group != group)
            return;
        ReturnBelow(copy);
        spawned.Remove(copy.Owner.Id);
        pool.Return(copy.Owner, Time.RealNow, onlyClear);
    }

    void ReturnBelow(Transform top)
    {
        for (var i = top.Count - 1; i >= 0; i--)
            if (spawned.TryGetValue(top[i].Owner.Id, out var pool))
                Return(top[i], pool.Group);
            else
                ReturnBelow(top[i]);
    }

    // ---------- not in use

    public T? SpawnMono<T>(T? source)
        where T : Component => source is null ? null : Take(monos, source.Transform)?.Owner.Get<T>();

    public void DespawnMono(Component? copy) => Return(copy?.Transform, monos);

    public bool IsPoolObject(Transform? copy) => IsSpawned(copy) || copy is not null && prefabs.IsParked(copy.Owner);
}

/// <summary>The pools of one kind, and the inactive object below which they park their copies.</summary>
sealed class PoolGroup(string name, float keepSeconds)
{
    readonly Dictionary<int, CachePool> pools = [];
    readonly List<int> ended = [];

    public SceneObject? Container { get; private set; }

    public void Open(Transform root)
    {
        Container = new SceneObject(name, root);
        Container.SetActive(false);
    }

    public bool Has(SceneObject source) => pools.ContainsKey(source.Id);

    public CachePool PoolOf(SceneObject source) =>
        pools.TryGetValue(source.Id, out var pool) ? pool : pools[source.Id] = new(this, source);

    public void Trim(float now, Action<Transform> returnBelow)
    {
        foreach (var (id, pool) in pools)
            if (pool.Trim(now - keepSeconds, returnBelow))
                ended.Add(id);
        foreach (var id in ended)
            pools.Remove(id);
        ended.Clear();
    }

    public void Clear(Action<Transform> returnBelow)
    {
        Trim(float.PositiveInfinity, returnBelow);
        pools.Clear();
    }

    // ---------- not in use

    public bool IsParked(SceneObject copy) => pools.Values.Any(pool => pool.IsParked(copy));
}

/// <summary>The copies of one object.</summary>
sealed class CachePool(PoolGroup group, SceneObject source)
{
    readonly Queue<(SceneObject Copy, float Since)> parked = new();
    int inUse;
    bool onlyClear;

    public PoolGroup Group => group;

    public SceneObject Take()
    {
        inUse++;
        while (parked.TryDequeue(out var oldest))
        {
            if (!oldest.Copy.Alive)
                continue;
            oldest.Copy.Transform.SetParent(null);
            oldest.Copy.Transform.LocalScale = source.Transform.LocalScale;
            return oldest.Copy;
        }
        return EngineObject.Copy(source);
    }

    public void Return(SceneObject copy, float now, bool onlyClear)
    {
        inUse--;
        this.onlyClear |= onlyClear;
        copy.Transform.SetParent(group.Container?.Transform);
        parked.Enqueue((copy, now));
    }

    /// <summary>
    /// Destroys the copies that were parked before the given time, or all parked copies if the pool is to be removed.
    /// Returns true when the pool is empty and can be removed.
    /// </summary>
    public bool Trim(float minLastUse, Action<Transform> returnBelow)
    {
        var end = onlyClear && inUse <= 0;
        while (parked.TryPeek(out var oldest) && (end || oldest.Since < minLastUse))
        {
            parked.Dequeue();
            if (!oldest.Copy.Alive)
                continue;
            returnBelow(oldest.Copy.Transform);
            EngineObject.Destroy(oldest.Copy);
        }
        return inUse <= 0 && parked.Count == 0;
    }

    // ---------- not in use

    public bool IsParked(SceneObject copy) => parked.Any(p => ReferenceEquals(p.Copy, copy));
}
