using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Buildings that players have on their land outside of the city. Each stands on a field or on open ground, and covers
/// the tiles around it. Whoever loses the land loses the building, too.
/// </summary>
public static class Estates
{
    public const string Built = RecordNameDefine.PERSONAL_BUILD;
    const int Reach = 1;

    public static IReadOnlyList<Row> Of(Player player) => player.Thing.Table(Built).Rows;

    public static (int X, int Y) PlaceOf(Row building) =>
        (building.Int("packed tile") >>> 16, building.Int("packed tile") & 0xFFFF);

    /// <summary>Returns the player's building whose middle is on this tile.</summary>
    public static Row? At(Player player, int x, int y) => player.Thing.Table(Built).RowBy("packed tile", x << 16 | y);

    public static Row Add(Player player, int x, int y, int type, string name, long end) =>
        player
            .Thing.Table(Built)
            .Add(("packed tile", x << 16 | y), ("type", type), ("name", name), ("finish time", end));

    /// <summary>
    /// Adds a building that the player holds only for a limited time. After that its former inhabitants return.
    /// </summary>
    public static void HoldForAWhile(Player player, int x, int y, int type, int level, long now, long until)
    {
        const int stands = 1;
        var building = At(player, x, y) ?? Add(player, x, y, type, KindOf(type)!["Name"], 0);
        building["level"] = level;
        building["state"] = stands;
        building["occupation begin"] = now;
        building["occupation end"] = until;
    }

    public static bool IsLent(Row building) => building.Long("occupation end") > 0;

    /// <summary>Returns whether a building covers this tile without having its middle there.</summary>
    public static bool IsEdgeOfBuilding(GameWorld world, int x, int y) =>
        world.Tiles.Rows(Built, x, y, Reach).Any(building => PlaceOf(building) != (x, y));

    /// <summary>Returns the player whose building covers a tile.</summary>
    public static Player? HolderOf(GameWorld world, int x, int y) =>
        world.Tiles.Row(Built, x, y, Reach) is { } building ? world.PlayerOf(building) : null;

    /// <summary>Returns whether a new building with its middle on this tile would overlap with another one.</summary>
    public static bool IsTooNear(GameWorld world, int x, int y) => world.Tiles.Row(Built, x, y, 2 * Reach) is not null;

    // ---------- kinds and levels

    public static PlainRow? KindOf(int type) => GameTables.Get("PersonalBuild").Find("CityType", type);

    public static PlainRow? StepOf(PlainRow kind, int level) =>
        kind.Inner.FirstOrDefault(step => step.Int("Level") == level);

    static PlainRow? StepOf(Row building) =>
        KindOf(building.Int("type")) is { } kind ? StepOf(kind, building.Int("level")) : null;

    /// <summary>Returns how much a building adds to the yield of its field in an hour.</summary>
    public static int YieldOf(Row building) => StepOf(building)?.Int("ResInc") ?? 0;

    /// <summary>Returns the buffs of a player's buildings.</summary>
    public static IEnumerable<string> BuffsOf(Player player) =>
        Of(player)
            .Select(StepOf)
            .OfType<PlainRow>()
            .Where(static step => step.Int("EffectBuff") > 0)
            .Select(static step => GameTables.Get("Buffer").Find("EffectID", step["EffectBuff"])?["BuffID"])
            .OfType<string>();

    // ---------- walls

    public static int MaxWallHealth(Row building) => StepOf(building)?.Int("MaxDur") ?? 0;

    public static int WallHealth(Row building, long now) => Cities.WallHealth(building, MaxWallHealth(building), now);

    /// <returns>The damage that was done.</returns>
    public static int DamageWalls(Row building, int strength, long now)
    {
        var health = WallHealth(building, now);
        var damage = Math.Min(strength, health);
        building["damage"] = MaxWallHealth(building) - health + damage;
        building["damaged at"] = now;
        return damage;
    }

    // ---------- removal

    /// <summary>Removes a building. The land below it keeps its own yield.</summary>
    public static void RemoveBuilding(LocalServer server, Player player, int x, int y)
    {
        if (At(player, x, y) is not { } building)
            return;
        player.Thing.Table(Built).Remove(building);
        UpdateYield(server, player, x, y);
    }

    /// <summary>Updates the yield of the land after a building was finished or removed.</summary>
    public static void UpdateYield(LocalServer server, Player player, int x, int y)
    {
        if (Fields.RowOf(player, x, y) is { } field)
            field["added yield"] = At(player, x, y) is { } building ? YieldOf(building) : 0;
        server.Rules.BuffsChanged(player);
    }
}
