using Common;
using Server.World;

namespace Server.Features;

/// <summary>The fields of the map: who holds them, who guards them, and who may take them.</summary>
public static class Fields
{
    const string Held = "player_grid_rec";
    const int Land = 255;
    /// <summary>How far the walls of a city reach.</summary>
    const int Walls = 1;

    /// <summary>Its row of "ResourcesBlock"; null where nothing grows.</summary>
    public static PlainRow? At(LocalServer server, int x, int y)
    {
        var (kind, level) = server.Places.ResourceAt(x, y);
        return kind == 0 ? null : GameTables.Get("ResourcesBlock").Rows.FirstOrDefault(row => row.Int("ResType") == kind && row.Int("ResLevel") == level);
    }

    public static Player? HolderOf(GameWorld world, int x, int y) => world.Players.FirstOrDefault(player => RowOf(player, x, y) is not null);

    /// <summary>The same, and whose city stands there.</summary>
    public static Player? OwnerOf(GameWorld world, int x, int y) => HolderOf(world, x, y) ?? world.Players.FirstOrDefault(player => HasCity(player, x, y));

    static Row? RowOf(Player player, int x, int y)
    {
        foreach (var row in player.Thing.Table(Held).Rows) if (row.Int("x") == x && row.Int("y") == y) return row;
        return null;
    }

    /// <summary>An army that the game puts up.</summary>
    public static PlainRow? GuardOf(PlainRow field)
    {
        var (kind, level) = (field.Int("ResType"), field.Int("ResLevel"));
        var guard = GameTables.Get("grid_npc_random").Rows.FirstOrDefault(row => row.Int("Type") == kind && row.Int("Level") == level);
        return guard is null ? null : GameTables.Get("npc_army_conf").Find("ID", guard.Inner[0]["Config"]);
    }

    /// <summary>Why a player can't fight for a field, as a text key; null when he can.</summary>
    public static string? Refusal(LocalServer server, Player player, int x, int y)
    {
        if (At(server, x, y) is null || server.World.Players.Any(other => HasCity(other, x, y))) return "March_NoField";
        if (HolderOf(server.World, x, y) is { } holder && AreAllies(holder, player)) return "March_OwnField";
        if (!IsBesideLand(server, player, x, y)) return "March_TooFar";
        return player.Thing.Table(Held).Rows.Count >= player.Thing.Int("GridMaxAmount") ? "map_occupy_msg_1" : null;
    }

    /// <summary>The same for a fight with the guard alone, which wins experience but no land.</summary>
    public static string? SweepRefusal(LocalServer server, Player player, int x, int y)
    {
        if (At(server, x, y) is null || server.World.Players.Any(other => HasCity(other, x, y))) return "March_NoField";
        if (HolderOf(server.World, x, y) is { } holder && holder != player) return "March_Foreign";
        return IsBesideLand(server, player, x, y) ? null : "March_TooFar";
    }

    /// <summary>The same for staying there.</summary>
    public static string? DefenceRefusal(LocalServer server, Player player, int x, int y)
    {
        var holder = OwnerOf(server.World, x, y);
        return holder is not null && AreAllies(holder, player) ? null : "March_Foreign";
    }

    static bool HasCity(Player player, int x, int y) =>
        CitiesOf(player).Any(city => Math.Abs(city.Int("x") - x) <= Walls && Math.Abs(city.Int("y") - y) <= Walls);

    static IEnumerable<Row> CitiesOf(Player player) => player.Thing.Table("city_rec").Rows.Concat(player.Thing.Table("city_rec_extra").Rows);

    static bool AreAllies(Player one, Player other) => one == other || one.Thing.Text("GuildName") is { Length: > 0 } alliance && alliance == other.Thing.Text("GuildName");

    /// <summary>Each city and each field opens its own area and those around it.</summary>
    static bool IsBesideLand(LocalServer server, Player player, int x, int y)
    {
        var goal = server.Places.AreaAt(x, y).Area;
        var own = CitiesOf(player).Concat(player.Thing.Table(Held).Rows).Select(row => server.Places.AreaAt(row.Int("x"), row.Int("y")).Area).Distinct();
        return own.Any(area => area == goal || server.Places.Touch(area, goal));
    }

    /// <summary>Whoever held it loses it.</summary>
    public static void Take(LocalServer server, Player player, int x, int y)
    {
        if (At(server, x, y) is not { } field) return;
        if (HolderOf(server.World, x, y) is { } loser)
        {
            loser.Thing.Table(Held).Remove(RowOf(loser, x, y)!);
            server.Rules.Recount(loser);
        }
        player.Thing.Table(Held).Add(
            ("x", x), ("y", y), ("city type", Land), ("can attack", 1), ("owned since", server.Clock.Now), ("level", field.Int("ResLevel")),
            ("resource type", field.Int("OutputType")), ("base yield", field.Int("Output")));
        server.Rules.Recount(player);
        server.Events.Tell(player, GameEvent.FieldTaken, field["ResType"], field.Int("ResLevel"));
    }

    /// <summary>What all fields of a player bring of a resource in an hour.</summary>
    public static int YieldOf(Player player, int resource) =>
        player.Thing.Table(Held).Rows.Where(row => row.Int("resource type") == resource).Sum(static row => row.Int("base yield"));
}
