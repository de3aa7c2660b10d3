using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The eras of the world. Each new one raises the highest level of heroes, and unlocks more of the game.
/// </summary>
public static class Eras
{
    const int FirstCastleLimit = 8;
    const int CastleLevelsPerEra = 2;

    static IEnumerable<WorldTrendConfig> Rows => GameTables.Get<WorldTrendConfig>().Rows;

    public static int Now(GameWorld world) => world.Only<Calendar>().Era;

    /// <summary>Returns whether the world is in its first era, in which alliances can't declare war.</summary>
    public static bool IsPeace(GameWorld world) => Now(world) == 0;

    /// <summary>
    /// Returns when the current era began, in seconds since 1970, or 0 until the first player has entered the world.
    /// </summary>
    public static long StartOf(GameWorld world) => world.Only<Calendar>().EraBegan;

    /// <summary>Returns when the time of the current era is over, in seconds since 1970.</summary>
    public static long EndOf(GameWorld world) => StartOf(world) + (Row(Now(world))?.MaxTime ?? 0);

    public static bool IsTimeOver(GameWorld world, long now) => StartOf(world) > 0 && now >= EndOf(world);

    public static WorldTrendConfig? Row(int era) => Rows.FirstOrDefault(trend => trend.EraIndex == era);

    /// <summary>Returns the highest level of heroes.</summary>
    public static int LevelLimit(GameWorld world) =>
        EraLimits.Level(Now(world), Rows.Select(static era => (era.EraIndex, era.PlayerLevelLimitAdd)));

    /// <summary>Returns the highest level of castles.</summary>
    public static int CastleLimit(GameWorld world) => FirstCastleLimit + CastleLevelsPerEra * Now(world);

    public static void Begin(GameWorld world, int era, long now)
    {
        world.Only<Calendar>().Era = era;
        world.Only<Calendar>().EraBegan = now;
        foreach (var player in world.Players)
            UpdatePlayer(player);
    }

    /// <summary>
    /// Tells a player's client the type of the world, and which table lists the places of the ruins (see
    /// <see cref="RuinsPlaces"/>).
    /// </summary>
    public static void UpdatePlayer(Player player)
    {
        player.Role.WorldType = WorldTypes.Of(Now(player.World));
        player.Role.OrdovanStatus = OrdovanStatus;
    }

    static int OrdovanStatus => GameTables.Setting("OrdovanStatus");

    /// <summary>Returns the provinces where the ruins are in the current era.</summary>
    public static string[] ProvincesOfRuins(GameWorld world) =>
        GameTables.Get(RuinsPlaces.TableFor(OrdovanStatus)).Find("Era", Now(world))?.List("Region") ?? [];
}
