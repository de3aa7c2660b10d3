using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The eras of the world. Each new one raises the highest level of heroes, and unlocks more of the game.
/// </summary>
public static class Eras
{
    const int FirstCastleLimit = 8;
    const int CastleLimitOfEra = 2;

    static IEnumerable<WorldTrendConfig> Rows => GameTables.Get<WorldTrendConfig>().Rows;

    public static int Now(GameWorld world) => world.Only<Calendar>().Era;

    /// <summary>Returns whether the world is in its first era, in which alliances can't declare war.</summary>
    public static bool IsPeace(GameWorld world) => Now(world) == 0;

    public static long StartOf(GameWorld world) => world.Only<Calendar>().EraBegan;

    public static WorldTrendConfig? Row(int era) => Rows.FirstOrDefault(trend => trend.EraIndex == era);

    /// <summary>Returns the highest level of heroes.</summary>
    public static int LevelLimit(GameWorld world) =>
        EraLimits.Level(Now(world), Rows.Select(static era => (era.EraIndex, era.PlayerLevelLimitAdd)));

    /// <summary>Returns the highest level of castles.</summary>
    public static int CastleLimit(GameWorld world) => FirstCastleLimit + CastleLimitOfEra * Now(world);

    public static void Begin(GameWorld world, int era, long now)
    {
        world.Only<Calendar>().Era = era;
        world.Only<Calendar>().EraBegan = now;
        foreach (var player in world.Players)
            UpdatePlayer(player);
    }

    /// <summary>
    /// Tells a player's client the type of the world, and which of the two tables lists the places of the ruins (1 for
    /// EraRegion, 2 for EraRegion_2).
    /// </summary>
    public static void UpdatePlayer(Player player)
    {
        player.Role.WorldType = WorldTypes.Of(Now(player.World));
        player.Role.OrdovanStatus = RuinsTable;
    }

    static int RuinsTable => GameTables.Setting("OrdovanStatus");

    /// <summary>Returns the provinces where the ruins are in the current era.</summary>
    public static string[] ProvincesOfRuins(GameWorld world) =>
        GameTables.Get(RuinsTable > 1 ? "EraRegion_2" : "EraRegion").Find("Era", Now(world))?.List("Region") ?? [];
}
