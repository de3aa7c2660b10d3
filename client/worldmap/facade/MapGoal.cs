namespace Ordovan.GameLogic.Manager;

/// <summary>What armies find at a place of the map: land, a treasure or a building, and who holds it.</summary>
public readonly record struct MapGoal(bool IsTreasure, bool IsBuilding, string Holder)
{
    /// <summary>Returns what armies find at a place, or null while the server hasn't sent its data.</summary>
    public static MapGoal? At(int x, int y)
    {
        var tile = WorldMapManager.Instance?.WorldTile.GetTileInfo(x, y);
        var build = WorldMapManager.Instance?.WorldBuild.GetBuildInfo(x, y);
        if (tile is null && build is null)
            return null;
        var (lord, alliance) = build is not null
            ? (build.PlayerName, build.AllianceName)
            : (tile!.PlayerName, tile.AllianceName);
        return new(tile?.bTreasureBox() == true, build is not null, lord.Length > 0 ? lord : alliance);
    }

    /// <summary>
    /// Returns the text key that says why a planned march is no longer possible after its goal has changed.
    /// </summary>
    public static string GetObstacle(int x, int y)
    {
        if (At(x, y) is not { Holder: { Length: > 0 } holder })
            return "March_Gone";
        var isOurs = holder == API.Role.Name || !FortItemCellData.BelongsToOthers(new(x, y));
        return isOurs ? "March_OwnField" : "March_Held";
    }
}
