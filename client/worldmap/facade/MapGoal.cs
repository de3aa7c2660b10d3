namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The target that armies find at a place of the map: land, a treasure or a building, with its holder.
/// </summary>
public readonly record struct MapGoal(bool IsTreasure, bool IsBuilding, string Holder)
{
    /// <summary>Returns what armies find at a place, or null while the server hasn't sent its data.</summary>
    public static MapGoal? Find(int x, int y)
    {
        var tile = WorldMapManager.Instance?.WorldTile.GetTileInfo(x, y);
        var build = WorldMapManager.Instance?.WorldBuild.GetBuildInfo(x, y);
        if (tile is null && build is null)
            return null;
        var (player, alliance) = build is not null
            ? (build.PlayerName, build.AllianceName)
            : (tile!.PlayerName, tile.AllianceName);
        return new(tile?.bTreasureBox() == true, build is not null, player.Length > 0 ? player : alliance);
    }

    /// <summary>
    /// Returns the text key that says why a planned march is no longer possible after its goal has changed.
    /// </summary>
    public static string GetObstacle(int x, int y)
    {
        if (Find(x, y) is not { Holder: { Length: > 0 } holder })
            return "March_Gone";
        var isOwn = holder == API.Role.Name || !BelongsToOthers(new(x, y));
        return isOwn ? MarchRefusals.AlreadyOurs : MarchRefusals.Held;
    }

    /// <summary>
    /// Returns whether the tile, or the building on it, belongs to another alliance or to a player without one.
    /// </summary>
    public static bool BelongsToOthers(IntVector2 position)
    {
        var map = WorldMapManager.Instance;
        var build = map?.WorldBuild.GetBuildInfo(position.x, position.y);
        var tile = map?.WorldTile.GetTileInfo(position.x, position.y);
        var alliance = build?.AllianceName ?? tile?.AllianceName ?? "";
        var player = build?.PlayerName ?? tile?.PlayerName ?? "";
        return alliance.Length > 0 ? alliance != API.Role.GuildName : player.Length > 0;
    }
}
