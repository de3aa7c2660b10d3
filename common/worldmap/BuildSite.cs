namespace Common;

/// <summary>The properties of a tile that decide whether a building can stand there.</summary>
/// <param name="IsBuiltOn">Whether another building or a treasure is there.</param>
/// <param name="IsHeld">Whether the tile is somebody's field.</param>
/// <param name="IsOwnLand">Whether the area of the tile belongs to the builder or their alliance.</param>
public readonly record struct SiteTile(Ground Ground, bool IsBuiltOn, bool IsHeld, bool IsOwnLand);

/// <summary>
/// The places where buildings outside of cities can stand. Each covers three by three tiles, and the middle one must be
/// the land that its kind needs.
/// </summary>
public static class BuildSite
{
    /// <summary>How many tiles a building covers on each side of the middle one.</summary>
    public const int TilesBesideMiddle = 1;

    /// <summary>
    /// Returns why an alliance can't build a fort on a tile, as a text key, or null if it can. Forts need free land of
    /// the alliance or its members, or the deep sea.
    /// </summary>
    /// <param name="tileAt">Returns the properties of a tile, or null if they aren't known.</param>
    public static string? FortRefusal(int x, int y, Func<int, int, SiteTile?> tileAt)
    {
        foreach (var (tileX, tileY) in TilesOf(x, y))
        {
            if (!AreaGrid.IsOnMap(tileX, tileY) || tileAt(tileX, tileY) is not { } tile)
                return "AllianceBuildPanel26"; // "You can't build on this ground."
            if (tile.IsBuiltOn || tile.IsHeld)
                return "AllianceBuildPanel25"; // "This needs three by three free tiles. Something is too close."
            // The deep sea has no holder, so all players can build there.
            if (tile.Ground == Ground.DeepSea)
                continue;
            if (!tile.IsOwnLand)
                return "AllianceBuildPanel24"; // "This needs three by three tiles of your alliance's land."
            if (!IsFirm(tile.Ground))
                return "AllianceBuildPanel26"; // "You can't build on this ground."
        }
        return null;
    }

    /// <summary>
    /// Returns why a player can't build an estate on their own field, as a text key, or null if they can. The tiles
    /// around the field must be free.
    /// </summary>
    /// <param name="tileAt">Returns the properties of a tile, or null if they aren't known.</param>
    public static string? EstateRefusal(int x, int y, Func<int, int, SiteTile?> tileAt)
    {
        foreach (var (tileX, tileY) in TilesOf(x, y))
        {
            if (!AreaGrid.IsOnMap(tileX, tileY) || tileAt(tileX, tileY) is not { } tile || !IsFirm(tile.Ground))
                return "AllianceBuildPanel26"; // "You can't build on this ground."
            if (tile.IsBuiltOn || tile.IsHeld && (tileX, tileY) != (x, y))
                return "UIEstate_NoRoom";
        }
        return null;
    }

    /// <summary>Returns the tiles that a building with its middle at this place covers.</summary>
    static IEnumerable<(int X, int Y)> TilesOf(int x, int y)
    {
        for (var offsetX = -TilesBesideMiddle; offsetX <= TilesBesideMiddle; offsetX++)
        for (var offsetY = -TilesBesideMiddle; offsetY <= TilesBesideMiddle; offsetY++)
            yield return (x + offsetX, y + offsetY);
    }

    /// <summary>Returns whether the ground can carry a building. Water and rock can't.</summary>
    public static bool IsFirm(Ground ground) =>
        !IsWater(ground) && ground is not (Ground.Mountain or Ground.SnowMountain);

    public static bool IsWater(Ground ground) => ground is Ground.DeepSea or Ground.Lake or Ground.River;
}
