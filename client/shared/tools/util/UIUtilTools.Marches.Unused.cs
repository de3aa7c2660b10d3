namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class UIUtilTools
{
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
}
