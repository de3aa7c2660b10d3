namespace Ordovan.GameLogic.Manager;

/// <summary>
/// A pool with one reusable object per name for the inner city. Returned objects are hidden below an inactive root.
/// </summary>
public sealed class CityPoolHelper
{
    readonly Dictionary<string, SceneObject> dictionary = [];
    SceneObject? mCityPool;

    public void Init() => mCityPool ??= new SceneObject("CityPool", Helper.Pool.PoolRoot);

    public bool Contains(string name) => dictionary.ContainsKey(name);

    /// <summary>Returns the object of this name without removing it from the pool.</summary>
    public SceneObject? PopItem(string name) => dictionary.GetValueOrDefault(name);

    /// <summary>
    /// Returns whether the object is parked here and therefore free. Inactive objects outside of the pool may still
    /// belong to the city.
    /// </summary>
    public bool IsParked(SceneObject item) => mCityPool is not null && item.Transform.Parent == mCityPool.Transform;

    public void PushItem(string name, SceneObject? item)
    {
        if (mCityPool is null || item == null)
            return;
        dictionary[name] = item!;
        item!.Transform.SetParent(mCityPool.Transform);
    }

    /// <summary>Removes the object with this name from the pool and destroys it.</summary>
    public void Clear(string name)
    {
        if (dictionary.Remove(name, out var item))
            Helper.Asset.Destroy(item);
    }

    public void Destroy()
    {
        dictionary.Clear();
        EngineObject.Destroy(mCityPool);
        mCityPool = null;
    }
}
