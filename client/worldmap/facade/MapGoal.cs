namespace Ordovan.GameLogic.Manager;

/// <summary>What armies find at a place of the map: land, a treasure or a building, and who holds it.</summary>
public readonly record struct MapGoal(bool IsTreasure, bool IsBuilding, string Holder)
{
    /// <summary>Null while the server has not told of the place.</summary>
    public static MapGoal? At(int x, int y)
    {
        var (tile, build) = (WorldMapManager.Instance?.WorldTile.GetTileInfo(x, y), WorldMapManager.Instance?.WorldBuild.GetBuildInfo(x, y));
        if (tile is null && build is null) return null;
        var (lord, alliance) = build is not null ? (build.PlayerName, build.AllianceName) : (tile!.PlayerName, tile.AllianceName);
        return new(tile?.bTreasureBox() == true, build is not null, lord.Length > 0 ? lord : alliance);
    }

    /// <summary>Why nobody marches there as he had in mind, since the place has changed: a text key.</summary>
    public static string WhyNot(int x, int y) => At(x, y) is not { Holder: { Length: > 0 } holder } ? "March_Gone"
        : holder == API.Role.Name || !FortItemCellData.IsOfOthers(new(x, y)) ? "March_OwnField" : "March_Held";
}
