/*
 * Keeps a fixed array of pools and reaches each by its index, ignoring an index outside the array.
 */
namespace Ordovan.Core.Pools;

/// <summary>Not in use. Several pools, numbered from 0 to count - 1.</summary>
public sealed class MultiPrefabPools(int count)
{
    readonly PrefabPools?[] prefabPools = new PrefabPools?[count];

    public void Create(int index, string name, SceneObject template)
    {
        // The cast to uint turns a negative index into a huge number, so one comparison rejects
        // both -1 and count.
        if ((uint)index < (uint)prefabPools.Length && Helper.Pool.Create(name, template) is { } pool)
            prefabPools[index] = pool;
    }

    public void Destroy()
    {
        foreach (var pool in prefabPools)
            Helper.Pool.Destroy(pool);
    }

    // ---------- not in use

    PrefabPools? PoolAt(int index) => (uint)index < (uint)prefabPools.Length ? prefabPools[index] : null;

    public SceneObject? PopItem(int index) => PoolAt(index)?.PopItem();

    public void PushItem(int index, SceneObject? item) => PoolAt(index)?.PushItem(item);
}
