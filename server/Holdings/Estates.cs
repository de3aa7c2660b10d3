using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// What lords have built on their land, outside of their walls. A building stands on a field or on open ground and covers the tiles
/// round it; whoever loses that land loses it too.
/// </summary>
public static class Estates
{
    const string Built = "PersonalBuildingRec";
    const int Reach = 1;

    public static IReadOnlyList<Row> Of(Player player) => player.Thing.Table(Built).Rows;
    public static (int X, int Y) PlaceOf(Row building) => (building.Int("packed tile") >>> 16, building.Int("packed tile") & 0xFFFF);

    /// <summary>With its middle there.</summary>
    public static Row? At(Player player, int x, int y) => player.Thing.Table(Built).RowBy("packed tile", x << 16 | y);

    public static Row Add(Player player, int x, int y, int type, string name, long end) => player.Thing.Table(Built).Add(
        ("packed tile", x << 16 | y), ("type", type), ("name", name), ("finish time", end));

    /// <summary>Whether a building stands there whose middle is another tile.</summary>
    public static bool Cover(GameWorld world, int x, int y) => world.Players.Any(player => Of(player).Any(building => PlaceOf(building) is var at && at != (x, y) && Reaches(at, (x, y), Reach)));

    /// <summary>Why nothing can be built there, as a text key; null where there is room.</summary>
    public static string? Refusal(LocalServer server, Player player, int x, int y)
    {
        if (Fields.Of(player).All(field => (field.Int("x"), field.Int("y")) != (x, y))) return "UIEstate_Foreign";
        if (server.World.Players.Any(other => Of(other).Any(building => Reaches(PlaceOf(building), (x, y), 2 * Reach)))) return "UIEstate_NoRoom";
        for (var beside = 0; beside < 9; beside++)
        {
            var (atX, atY) = (x - 1 + beside % 3, y - 1 + beside / 3);
            if (!server.Places.IsOpen(atX, atY)) return "AllianceBuildPanel26";
            if (Cities.At(server, atX, atY) is not null || Forts.At(server.World, atX, atY) is not null || server.Rules.Feature<TreasureFeature>().At(atX, atY) is not null) return "UIEstate_NoRoom";
            if ((atX, atY) != (x, y) && Fields.HolderOf(server.World, atX, atY) is not null) return "UIEstate_NoRoom";
        }
        return null;
    }

    static bool Reaches((int X, int Y) one, (int X, int Y) other, int far) => Math.Abs(one.X - other.X) <= far && Math.Abs(one.Y - other.Y) <= far;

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
