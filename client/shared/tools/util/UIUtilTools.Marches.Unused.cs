namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet, except tests.
public sealed partial class UIUtilTools
{
    /// <summary>Returns how many seconds an army needs for a path.</summary>
    /// <param name="times">Filled with the time at each point of the path, starting with the start time.</param>
    public long GetMarchTimeBySpeedAndPaths(
        IReadOnlyList<Vector2>? path,
        ref List<long>? times,
        float speed,
        long startTime
    )
    {
        if (path is null || speed <= 0)
            return 0;
        times ??= [];
        times.Clear();
        times.Add(startTime);
        for (var i = 1; i < path.Count; i++)
            times.Add(times[^1] + StepTime(path[i - 1], path[i], speed));
        return times[^1] - startTime;
    }

    public float Distance(Vector2 a, Vector2 b) => Vector2.Distance(a, b);

    public float Distance(IntVector2 a, IntVector2 b) => Vector2.Distance(a.ToFloat(), b.ToFloat());

    /// <summary>Returns whether a tile is in the region of the player's main city.</summary>
    public bool bStateOfBirth(int x, int y)
    {
        if (WorldMapManager.Instance is not { } map)
            LogHelper.LogError("WorldMapManager.Instance is null");
        else if (map.GetArea(x, y) is { } area)
            return GetProvinceByBorn(area.parent);
        else
            LogHelper.LogError("Area is null at x = ", x, ",y = ", y);
        return false;
    }

    public bool GetProvinceByBorn(int regionId) => regionId / 1000 == API.Role.BornSuperRegion;

    /// <summary>
    /// Returns whether this is the first province in the table that belongs to the player's ancient country.
    /// </summary>
    public bool GetAncientProvince(int regionId) =>
        Tables.Get<AncientCountrySerializer>()?.GetAncientCountryInfo((int)API.Role.AncientType)?.RegionID == regionId;

    /// <summary>Returns whether a tile has a resource of the search for copper.</summary>
    public bool BeAllianceGold(ResourcesblockInfo tile) => IsInSearchGroup(tile, CopperResources);

    /// <summary>
    /// Returns whether a tile is in the ruins of the current era, and logs a warning if there is no such tile.
    /// </summary>
    public bool bRuinsBattle(int x, int y)
    {
        if (WorldMapManager.Instance.GetArea(x, y) is null)
            LogHelper.LogWarning("Area is null at x = ", x, ",y = ", y);
        return Ruins.Contains(x, y);
    }

    /// <summary>The group of copper, in the column ShowType of the table ResourceSearch.</summary>
    const int CopperResources = 2;
}
