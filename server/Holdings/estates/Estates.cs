using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Buildings that players have on their land outside of the city. Each stands on a field or on open ground, and covers
/// the tiles around it. A player who loses the land also loses the building.
/// </summary>
public static class Estates
{
    public const string TableName = RecordNameDefine.PERSONAL_BUILD;

    public static IReadOnlyList<Estate> Of(Player player) => player.Role.Estates;

    public static (int X, int Y) PlaceOf(Estate building) => PackedTile.Unpack(building.PackedTile);

    /// <summary>Returns the player's building whose middle is on this tile.</summary>
    public static Estate? At(Player player, int x, int y)
    {
        var tile = (int)PackedTile.Pack(x, y);
        return player.Role.Estates.Find(estate => estate.PackedTile == tile);
    }

    /// <summary>Adds a building that isn't finished yet.</summary>
    /// <param name="end">The time at which the building is finished, in seconds since 1970.</param>
    public static Estate Add(Player player, int x, int y, CityType type, string name, long end) =>
        player.Role.Estates.Add(
            new()
            {
                PackedTile = (int)PackedTile.Pack(x, y),
                Type = type,
                Name = name,
                State = BuildingState.Building,
                FinishTime = end,
            }
        );

    /// <summary>
    /// Adds a building that the player has conquered from robbers. After some time the robbers return.
    /// </summary>
    public static void AddConquered(Player player, int x, int y, CityType type, int level, long now, long until)
    {
        var building = At(player, x, y) ?? Add(player, x, y, type, KindOf(type)!.Name, end: 0);
        building.Level = level;
        building.State = BuildingState.Normal;
        building.OccupationBegin = now;
        building.OccupationEnd = until;
    }

    /// <summary>
    /// Sets the time at which the current work ends, or 0 for none. The table has one column for new buildings and one
    /// for upgrades, so the building's state must be set first.
    /// </summary>
    public static void SetWorkEnd(Estate building, long end)
    {
        var isNew = building.State == BuildingState.Building;
        building.FinishTime = isNew ? end : 0;
        building.UpgradeEnd = isNew ? 0 : end;
    }

    public static bool IsConquered(Estate building) => building.OccupationEnd > 0;

    /// <summary>Returns whether a building covers this tile without having its middle there.</summary>
    public static bool IsEdgeOfBuilding(GameWorld world, int x, int y) =>
        world
            .Tiles.Rows<Estate>(TableName, x, y, BuildSite.TilesBesideMiddle)
            .Any(building => PlaceOf(building) != (x, y));

    /// <summary>Returns the player whose building covers a tile.</summary>
    public static Player? HolderOf(GameWorld world, int x, int y) =>
        world.Tiles.Row<Estate>(TableName, x, y, BuildSite.TilesBesideMiddle) is { } building
            ? world.PlayerOf(building)
            : null;

    // ---------- kinds and levels

    public static PersonalBuildConfig? KindOf(CityType type) =>
        GameTables.Get<PersonalBuildConfig>().Find("CityType", (int)type);

    public static EstateLevel? LevelOf(PersonalBuildConfig kind, int number) =>
        kind.Levels.FirstOrDefault(level => level.Level == number);

    static EstateLevel? LevelOf(Estate building) =>
        KindOf(building.Type) is { } kind ? LevelOf(kind, building.Level) : null;

    /// <inheritdoc cref="EstateRules.FindNextLevel"/>
    public static EstateLevel? NextLevelOf(Estate building)
    {
        var kind = KindOf(building.Type)!;
        return EstateRules.FindNextLevel(building.Level, kind.CanLevelUp, kind.Levels, static level => level.Level);
    }

    /// <summary>Returns how much a building adds to the yield of its field in an hour.</summary>
    public static int YieldOf(Estate building) => LevelOf(building)?.ResInc ?? 0;

    /// <summary>Returns the buffs of a player's buildings.</summary>
    public static IEnumerable<string> BuffsOf(Player player) =>
        Buffs.OfEffects(Of(player).Select(static building => LevelOf(building)?.EffectBuff ?? 0));

    // ---------- walls

    public static int MaxWallHealth(Estate building) => LevelOf(building)?.MaxDur ?? 0;

    public static int WallHealth(Estate building, long now) => Walls.Health(building, MaxWallHealth(building), now);

    /// <returns>The damage that was done.</returns>
    public static int DamageWalls(Estate building, int strength, long now) =>
        Walls.Damage(building, MaxWallHealth(building), strength, now);

    // ---------- removal

    /// <summary>Removes a building. The land below it keeps its own yield.</summary>
    public static void RemoveBuilding(LocalServer server, Player player, int x, int y)
    {
        if (At(player, x, y) is not { } building)
            return;
        player.Role.Estates.Remove(building);
        UpdateYield(server, player, x, y);
    }

    /// <summary>Updates the yield of the land after a building was finished or removed.</summary>
    public static void UpdateYield(LocalServer server, Player player, int x, int y)
    {
        if (Fields.RowOf(player, x, y) is { } field)
            field.AddedYield = At(player, x, y) is { } building ? YieldOf(building) : 0;
        server.Rules.BuffsChanged(player);
    }
}
