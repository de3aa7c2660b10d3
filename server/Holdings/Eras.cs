using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The realm goes through eras. Each lets lords and heroes rise higher, and opens more of the game.</summary>
public static class Eras
{
    const int FirstCastleLimit = 8, CastleLimitOfEra = 2;

    static IEnumerable<PlainRow> Rows => GameTables.Get("WorldTrend").Rows;

    public static int Now(GameWorld world) => world.Only("calendar").Int("era");
    public static long Began(GameWorld world) => world.Only("calendar").Long("era began");
    public static PlainRow? Row(int era) => Rows.FirstOrDefault(row => row.Int("EraIndex") == era);

    /// <summary>For lords and heroes alike.</summary>
    public static int LevelLimit(GameWorld world) =>
        EraLimits.Level(Now(world), Rows.Select(static row => (row.Int("EraIndex"), row.Int("PlayerLevelLimitAdd"))));

    /// <summary>No castle grows higher yet.</summary>
    public static int CastleLimit(GameWorld world) => FirstCastleLimit + CastleLimitOfEra * Now(world);

    public static void Begin(GameWorld world, int era, long now)
    {
        (world.Only("calendar")["era"], world.Only("calendar")["era began"]) = (era, now);
        foreach (var player in world.Players) Reach(player);
    }

    /// <summary>Each player carries the type of the world that he lives in, and which table tells him of its ruins.</summary>
    public static void Reach(Player player) => (player.Thing["WorldType"], player.Thing["OrdovanStatus"]) = (WorldTypes.Of(Now(player.World)), RuinsTable);

    static int RuinsTable => GameTables.Setting("OrdovanStatus");

    /// <summary>Where lords fight for ruins now.</summary>
    public static PlainRow? Ruins(GameWorld world) => GameTables.Get(RuinsTable > 1 ? "EraRegion_2" : "EraRegion").Find("Era", Now(world));
}
