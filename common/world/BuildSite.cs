namespace Common;

/// <summary>What is known of a tile where somebody wants to build.</summary>
/// <param name="IsTaken">A field, a treasure or another building is there.</param>
/// <param name="IsOwnLand">It belongs to the builder or his alliance.</param>
public readonly record struct SiteTile(bool IsTaken, Ground Ground, bool IsOwnLand);

/// <summary>Where buildings outside of cities find room. Each stands on three by three tiles, and its middle on the land that its kind needs.</summary>
public static class BuildSite
{
    public const int Reach = 1;

    /// <param name="look">Null for a tile of which nothing is known.</param>
    /// <returns>Why nothing can stand there, as a text key; null when something can.</returns>
    public static string? Refusal(int x, int y, Func<int, int, SiteTile?> look)
    {
        if (x is < 0 or >= AreaGrid.MapSize || y is < 0 or >= AreaGrid.MapSize) return "AllianceBuildPanel26";
        for (var tileX = x - Reach; tileX <= x + Reach; tileX++)
            for (var tileY = y - Reach; tileY <= y + Reach; tileY++)
            {
                var inside = tileX is >= 0 and < AreaGrid.MapSize && tileY is >= 0 and < AreaGrid.MapSize;
                if (!inside || look(tileX, tileY) is not { } tile) return "AllianceBuildPanel26";
                if (tile.IsTaken) return "AllianceBuildPanel25";
                // The sea belongs to nobody.
                if (tile.Ground != Ground.DeepSea && !tile.IsOwnLand) return "AllianceBuildPanel24";
                if (tile.Ground != Ground.DeepSea && !IsFirm(tile.Ground)) return "AllianceBuildPanel26";
            }
        return null;
    }

    /// <summary>Whether a tile bears what a kind of building needs: a resource of one level, or 0 and 0 for bare ground.</summary>
    public static bool Bears((int Kind, int Level) land, long neededKind, long neededLevel) => land.Kind == neededKind && land.Level == neededLevel;

    /// <summary>Whether what covers most of a tile bears a building: neither water nor rock.</summary>
    public static bool IsFirm(Ground ground) => !IsWater(ground) && ground is not (Ground.Mountain or Ground.SnowMountain);

    public static bool IsWater(Ground ground) => ground is Ground.DeepSea or Ground.Lake or Ground.River;
}
