namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The target that armies find at a place of the map: land, a treasure or a building, with its holder. Windows compare it
/// with an earlier one to notice that the place has changed.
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
        var (player, alliance) = GetHolderNames(new(x, y));
        return new(tile?.bTreasureBox() == true, build is not null, player.Length > 0 ? player : alliance);
    }

    /// <summary>
    /// Returns the names of the player who holds the tile, or the building on it, and of their alliance. If an alliance
    /// itself holds it, the player's name is empty. Both are empty if nobody does.
    /// </summary>
    public static (string Player, string Alliance) GetHolderNames(IntVector2 position)
    {
        var map = WorldMapManager.Instance;
        if (map?.WorldBuild.GetBuildInfo(position.x, position.y) is { } build)
            return (build.PlayerName, build.AllianceName);
        var tile = map?.WorldTile.GetTileInfo(position.x, position.y);
        return (tile?.PlayerName ?? "", tile?.AllianceName ?? "");
    }

    /// <summary>
    /// Returns the text key that says why a planned march is no longer possible after its goal has changed.
    /// </summary>
    public static string GetObstacle(int x, int y)
    {
        if (Find(x, y) is not { Holder: { Length: > 0 } holder })
            return MarchRefusals.Gone;
        var isOwn = holder == API.Role.Name || !BelongsToOthers(new(x, y));
        return isOwn ? MarchRefusals.AlreadyOurs : MarchRefusals.Held;
    }

    /// <summary>
    /// Returns whether the tile, or the building on it, belongs to another alliance or to a player without one.
    /// </summary>
    public static bool BelongsToOthers(IntVector2 position)
    {
        var (player, alliance) = GetHolderNames(position);
        return alliance.Length > 0 ? alliance != API.Role.GuildName : player.Length > 0;
    }
}
