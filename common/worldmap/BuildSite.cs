namespace Common;

/// <summary>The properties of a tile that decide whether a building can stand there.</summary>
/// <param name="IsTaken">Whether a field, a treasure or another building is there.</param>
/// <param name="IsOwnLand">Whether the tile belongs to the builder or their alliance.</param>
public readonly record struct SiteTile(bool IsTaken, Ground Ground, bool IsOwnLand);

/// <summary>
/// The places where buildings outside of cities can stand. Each covers three by three tiles, and the middle one must be
/// the land that its kind needs.
/// </summary>
public static class BuildSite
{
    /// <summary>How many tiles a building covers on each side of the middle one.</summary>
    public const int TilesBesideMiddle = 1;

    /// <summary>Returns why a building can't stand on a tile, as a text key, or null if it can.</summary>
    /// <param name="tileAt">Returns the properties of a tile, or null if they aren't known.</param>
    public static string? Refusal(int x, int y, Func<int, int, SiteTile?> tileAt)
    {
        if (!AreaGrid.IsOnMap(x, y))
            return "AllianceBuildPanel26";
        for (var tileX = x - TilesBesideMiddle; tileX <= x + TilesBesideMiddle; tileX++)
        for (var tileY = y - TilesBesideMiddle; tileY <= y + TilesBesideMiddle; tileY++)
        {
            if (!AreaGrid.IsOnMap(tileX, tileY) || tileAt(tileX, tileY) is not { } tile)
                return "AllianceBuildPanel26";
            if (tile.IsTaken)
                return "AllianceBuildPanel25";
            // The deep sea has no holder, so all players can build there.
            if (tile.Ground != Ground.DeepSea && !tile.IsOwnLand)
                return "AllianceBuildPanel24";
            if (tile.Ground != Ground.DeepSea && !IsFirm(tile.Ground))
                return "AllianceBuildPanel26";
        }
        return null;
    }

    /// <summary>
    /// Returns whether a tile has exactly the resource and level that a kind of building needs. For bare ground, both
    /// are 0.
    /// </summary>
    public static bool IsNeededLand((int Kind, int Level) land, long neededKind, long neededLevel) =>
        land.Kind == neededKind && land.Level == neededLevel;

    /// <summary>Returns whether the ground can carry a building. Water and rock can't.</summary>
    public static bool IsFirm(Ground ground) =>
        !IsWater(ground) && ground is not (Ground.Mountain or Ground.SnowMountain);

    public static bool IsWater(Ground ground) => ground is Ground.DeepSea or Ground.Lake or Ground.River;
}
