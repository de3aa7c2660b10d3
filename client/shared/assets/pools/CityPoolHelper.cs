namespace Ordovan.GameLogic.Manager;

/// <summary>Lends the inner city one ready object for each name, and keeps it out of sight when it comes back.</summary>
public sealed class CityPoolHelper
{
    readonly Dictionary<string, SceneObject> dictionary = [];
    SceneObject? mCityPool;

    public void Init() => mCityPool ??= new SceneObject("CityPool", Helper.Pool.PoolRoot);

    public bool Contains(string name) => dictionary.ContainsKey(name);

    /// <summary>The name stays taken: the object is only lent.</summary>
    public SceneObject? PopItem(string name) => dictionary.GetValueOrDefault(name);

    /// <summary>It is lent to nobody. What is only switched off may still stand in the city.</summary>
    public bool Keeps(SceneObject item) => mCityPool is not null && item.Transform.Parent == mCityPool.Transform;

    public void PushItem(string name, SceneObject? item)
    {
        if (mCityPool is null || item == null) return;
        dictionary[name] = item!;
        item!.Transform.SetParent(mCityPool.Transform);
    }

    public void Clear(string name)
    {
        if (dictionary.Remove(name, out var item)) Helper.Asset.Destroy(item);
    }

    public void Destroy()
    {
        dictionary.Clear();
        EngineObject.Destroy(mCityPool);
        mCityPool = null;
    }
}
