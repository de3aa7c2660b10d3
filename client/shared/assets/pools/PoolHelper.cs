using AnyPool = Ordovan.Core.Pools.Pools;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The pools by name. Parked objects lie below one inactive object, so they are neither drawn nor updated.
/// </summary>
public sealed class PoolHelper : BaseHelper
{
    static readonly Dictionary<string, AnyPool> mPools = [];

    static PoolHelper() => StaticState.OnReset(mPools.Clear);

    public SceneObject? poolmanager { get; private set; }
    public Transform? PoolRoot => poolmanager?.Transform;

    public override int Prior => 0;

    public override void OnSystemLoad()
    {
        mPools.Clear();
        poolmanager = new SceneObject(nameof(PoolHelper));
        poolmanager.SetActive(false);
        GameDontDestroys.Instance.DontDestroyOnLoad(poolmanager);
        Helper.GUI?.uIMapPool?.Init();
    }

    /// <summary>Forgets the pools. Their objects are destroyed together with the root object.</summary>
    public override void OnSystemUnload() => mPools.Clear();

    public override void OnSystemDestroy()
    {
        Helper.Asset.Destroy(poolmanager);
        poolmanager = null;
        mPools.Clear();
    }

    /// <summary>
    /// Returns the pool of this name, and creates it if necessary. Returns null when the name belongs to a pool of
    /// another kind.
    /// </summary>
    public T? Create<T>(string name)
        where T : AnyPool, new()
    {
        try
        {
            if (mPools.TryGetValue(name, out var existing))
                return existing as T;
            var pool = new T { PoolName = name };
            mPools.Add(name, pool);
            if (pool is PrefabPools objects)
                objects.SetRoot(PoolRoot);
            else if (pool is EffectObjectPool effects)
                effects.SetRoot(PoolRoot);
            return pool;
        }
        catch (Exception e)
        {
            LogHelper.LogWarning("PoolHelper::Create Pool Failed type = ", typeof(T), e.Message);
            return null;
        }
    }

    /// <summary>Creates a pool with this template, or replaces the template of the existing pool.</summary>
    public PrefabPools? Create(string name, SceneObject template)
    {
        var pool = Create<PrefabPools>(name);
        pool?.CreatePrefab(template);
        return pool;
    }

    /// <summary>
    /// Returns the pool with copies of an asset, named after the asset's file. Returns null when there is no such
    /// asset.
    /// </summary>
    public PrefabPools? OfAsset(string folder, string name) =>
        PopPool<PrefabPools>(name)
        ?? (
            Helper.Asset.LoadAsset<SceneObject>(folder + name) is { } asset
                ? Create(name, EngineObject.Copy(asset))
                : null
        );

    /// <summary>
    /// Returns the pool with this name, or null if there is none of this kind. The pool stays available to others.
    /// </summary>
    public T? PopPool<T>(string name)
        where T : AnyPool => mPools.GetValueOrDefault(name) as T;

    // ---------- not in use

    public bool TryGetPools(string name, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out AnyPool? pool) =>
        mPools.TryGetValue(name, out pool);

    public void Destroy(AnyPool? pool)
    {
        if (pool is not null)
            Destroy(pool.PoolName);
    }

    public void Destroy(string name)
    {
        if (mPools.Remove(name, out var pool))
            pool.Destroy();
    }
}
