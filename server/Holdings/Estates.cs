using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// What lords have built on their land, outside of their walls. A building stands on a field or on open ground and covers the tiles
/// round it; whoever loses that land loses it too.
/// </summary>
public static class Estates
{
    public const string Built = "PersonalBuildingRec";
    const int Reach = 1;

    public static IReadOnlyList<Row> Of(Player player) => player.Thing.Table(Built).Rows;
    public static (int X, int Y) PlaceOf(Row building) => (building.Int("packed tile") >>> 16, building.Int("packed tile") & 0xFFFF);

    /// <summary>With its middle there.</summary>
    public static Row? At(Player player, int x, int y) => player.Thing.Table(Built).RowBy("packed tile", x << 16 | y);

    public static Row Add(Player player, int x, int y, int type, string name, long end) => player.Thing.Table(Built).Add(
        ("packed tile", x << 16 | y), ("type", type), ("name", name), ("finish time", end));

    /// <summary>What others have left, and come back to: for a while it counts as his.</summary>
    public static void Hold(Player player, int x, int y, int type, int level, long now, long until)
    {
        const int stands = 1;
        var building = At(player, x, y) ?? Add(player, x, y, type, KindOf(type)!["Name"], 0);
        (building["level"], building["state"], building["occupation begin"], building["occupation end"]) = (level, stands, now, until);
    }

    public static bool IsLent(Row building) => building.Long("occupation end") > 0;

    /// <summary>Whether a building stands there whose middle is another tile.</summary>
    public static bool Cover(GameWorld world, int x, int y) => world.Tiles.Rows(Built, x, y, Reach).Any(building => PlaceOf(building) != (x, y));

    /// <summary>Who has built over a tile.</summary>
    public static Player? HolderOf(GameWorld world, int x, int y) => world.Tiles.Row(Built, x, y, Reach) is { } building ? world.PlayerOf(building) : null;

    /// <summary>Whether one stands so near that another would take a part of its ground.</summary>
    public static bool AreNear(GameWorld world, int x, int y) => world.Tiles.Row(Built, x, y, 2 * Reach) is not null;

    // ---------- what a building is

    public static PlainRow? KindOf(int type) => GameTables.Get("PersonalBuild").Find("CityType", type);
    public static PlainRow? StepOf(PlainRow kind, int level) => kind.Inner.FirstOrDefault(step => step.Int("Level") == level);

    static PlainRow? StepOf(Row building) => KindOf(building.Int("type")) is { } kind ? StepOf(kind, building.Int("level")) : null;

    /// <summary>What it adds to its field in an hour.</summary>
    public static int YieldOf(Row building) => StepOf(building)?.Int("ResInc") ?? 0;

    /// <summary>What the buildings of a lord do for him.</summary>
    public static IEnumerable<string> BuffsOf(Player player) => Of(player).Select(StepOf).OfType<PlainRow>().Where(static step => step.Int("EffectBuff") > 0)
        .Select(static step => GameTables.Get("Buffer").Find("EffectID", step["EffectBuff"])?["BuffID"]).OfType<string>();

    // ---------- its walls

    public static int WallsOf(Row building) => StepOf(building)?.Int("MaxDur") ?? 0;

    public static int Standing(Row building, long now) => Cities.Standing(building, WallsOf(building), now);

    /// <returns>How much was broken.</returns>
    public static int Hit(Row building, int strength, long now)
    {
        var (most, standing) = (WallsOf(building), Standing(building, now));
        var broken = Math.Min(strength, standing);
        (building["damage"], building["damaged at"]) = (most - standing + broken, now);
        return broken;
    }

    // ---------- its end

    /// <summary>The land under it keeps its own yield.</summary>
    public static void Fall(LocalServer server, Player player, int x, int y)
    {
        if (At(player, x, y) is not { } building) return;
        player.Thing.Table(Built).Remove(building);
        Recount(server, player, x, y);
    }

    /// <summary>After it has risen or gone.</summary>
    public static void Recount(LocalServer server, Player player, int x, int y)
    {
        if (Fields.RowOf(player, x, y) is { } field) field["added yield"] = At(player, x, y) is { } building ? YieldOf(building) : 0;
        server.Rules.BuffsChanged(player);
    }
}
