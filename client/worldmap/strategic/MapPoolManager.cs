namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The pieces of the map that have left the window. They are kept, so that dragging back and forth doesn't load them
/// again.
/// </summary>
public sealed class MapPoolManager
{
    const int mMaxCount = 30;

    readonly Dictionary<string, Dictionary<int, MapPoolItem>> mPoolDic = [];

    static MapPoolManager() => StaticState.OnReset(static () => INSTANCE = new());

    public static MapPoolManager INSTANCE { get; private set; } = new();

    public static string GetPoolNameByType(MapLevel level)
    {
        switch (level)
        {
            case MapLevel.WOLRD:
                return "WorldAreaFragmentName";
            case MapLevel.PROVINCE:
                return "ProvinceAreaFragmentName";
            case MapLevel.CITY:
                return "CityAreaFragmentName";
            case MapLevel.COUNTY:
                return "CountyAreaFragmentName";
            case MapLevel.WORLDFOG:
                return "WorldFogFragmentName";
            case MapLevel.SIDE:
                return "CountrySideFragmentName";
            case MapLevel.CreateRole_ChooseProvince:
                return "RoleChooseAreaFragmentName";
            default:
                LogHelper.LogWarning("GetPoolNameByType() mapLevel is error!");
                return "";
        }
    }

    /// <summary>
    /// Adds a piece, unless the pool has it already. Returns the piece that was removed because the pool was full, or
    /// null.
    /// </summary>
    public MapPoolItem? AddItem(string poolName, int number, SceneObject addObject)
    {
        if (!mPoolDic.TryGetValue(poolName, out var pool))
            mPoolDic[poolName] = pool = [];
        if (pool.TryGetValue(number, out var existingItem))
        {
            existingItem.mUseTime = Time.RealNow;
            return null;
        }
        var oldest = pool.Count < mMaxCount ? null : pool.Values.MinBy(static item => item.mUseTime);
        if (oldest is not null)
            pool.Remove(oldest.mObjectNo);
        pool.Add(number, new(number, addObject));
        return oldest;
    }

    /// <summary>Takes a piece out of its pool, or returns null if it isn't there.</summary>
    public SceneObject? GetFromPool(string poolName, int number) =>
        mPoolDic.TryGetValue(poolName, out var pool) && pool.Remove(number, out var item) ? item.mGameobj : null;

    /// <summary>Removes all pieces from the pools, but doesn't destroy them. Their creator does that.</summary>
    public void ClearPool() => mPoolDic.Clear();
}
