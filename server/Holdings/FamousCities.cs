using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The famous cities, one in each province, and the wonders, one in each region. Only alliances hold them: members take, guard and supply
/// them, and all live on what they bring. To others the leader answers for them.
/// </summary>
public static class FamousCities
{
    internal const string Held = "cities";
    /// <summary>Of each resource.</summary>
    public const long Stores = 500_000;
    /// <summary>So long nobody may attack a city that was just taken from others.</summary>
    const long RestSeconds = 8 * 3600;

    public static bool IsOne(int kind) => kind == AreaKind.Capital;
    /// <summary>Bridges and harbours are taken and guarded as they are, but they bring nothing and do not grow.</summary>
    public static bool IsCrossing(int kind) => kind is AreaKind.Bridge or AreaKind.Port;
    public static bool IsForAlliances(int kind) => IsOne(kind) || IsCrossing(kind) || AreaKind.IsWonder(kind);

    public static IReadOnlyList<Row> Of(Thing alliance) => [.. PlacesOf(alliance).Where(static place => IsOne(place.Int("kind")))];
    public static IReadOnlyList<Row> Of(Player player) => Alliances.Of(player) is { } alliance ? Of(alliance) : [];

    /// <summary>With its wonders, bridges and harbours.</summary>
    public static IReadOnlyList<Row> PlacesOf(Thing alliance) => alliance.Table(Held).Rows;

    /// <summary>Another number after each change of them.</summary>
    public static int VersionOf(Thing alliance) => alliance.Table(Held).Version;

    public static MapCity? At(GameWorld world, int x, int y)
    {
        foreach (var row in world.Tiles.Rows(Held, x, y, Cities.Walls))
            if (!IsCrossing(row.Int("kind")) || (row.Int("x"), row.Int("y")) == (x, y)) return On(row.Table.Owner, row);
        return null;
    }

    /// <summary>The land that a place belongs to: for a bridge, both banks.</summary>
    public static IEnumerable<int> AreasAt(LocalServer server, int x, int y) =>
        server.Places.Realm?.CrossingAt(x, y)?.Joins ?? [server.Places.AreaAt(x, y).Area];

    /// <summary>A bridge or a harbour is an area of its own, so that the land at it stays free; 0 where there is none.</summary>
    public static int AreaOfCrossing(LocalServer server, int x, int y) => server.Places.Realm?.CrossingAt(x, y)?.Area ?? 0;

    /// <summary>Bridges and harbours are called after their province.</summary>
    public static string NameOf(LocalServer server, MapCity place) => !IsCrossing(place.Kind) ? place.Name
        : PlaceNames.Building(server.Places.AreaAt(place.X, place.Y).Province, place.Kind == AreaKind.Port ? "Redeploy_Port" : "Redeploy_Bridge");

    static MapCity On(Thing alliance, Row row) => new(row.Int("x"), row.Int("y"), row.Int("kind"), row.Int("level"), row.Text("name"), null, row, alliance);

    public static bool IsOurs(Player player, MapCity? city) => city?.Alliance is { } alliance && Alliances.MemberRow(alliance, player) is not null;

    /// <summary>Its province in the table of places.</summary>
    static PlainRow? PlaceOf(LocalServer server, Row city) => GameTables.Get("WorldArea").Find("ID", server.Places.AreaAt(city.Int("x"), city.Int("y")).Area);

    // ---------- who came first

    const string First = "first attackers", Attacked = "attacked at";

    /// <summary>An army has come to take it. Whoever comes more than a day after all others begins another fight.</summary>
    public static void Attack(GameWorld world, MapCity city, Player attacker, long now)
    {
        const int remembered = 3;
        const long fight = 86_400;
        if (IsCrossing(city.Kind) || !IsForAlliances(city.Kind)) return;
        var state = Cities.Known(world, city);
        List<string> first = state.Long(Attacked) + fight > now ? [.. state.Text(First).Split(',', StringSplitOptions.RemoveEmptyEntries)] : [];
        if (first.Count < remembered && !first.Contains(attacker.Uid)) first.Add(attacker.Uid);
        (state[First], state[Attacked]) = (string.Join(',', first), now);
    }

    /// <summary>In the last fight for it, also after it was won.</summary>
    public static IEnumerable<Player> FirstAt(GameWorld world, MapCity? city) => city is { State: { } state } && IsForAlliances(city.Kind)
        ? state.Text(First).Split(',', StringSplitOptions.RemoveEmptyEntries).Select(world.PlayerBy).OfType<Player>() : [];

    // ---------- who holds it

    /// <summary>Its level and what lies in its stores belong to the victor.</summary>
    public static void Take(LocalServer server, Player victor, MapCity city)
    {
        if (Alliances.Of(victor) is not { } alliance) return;
        var (now, before) = (server.Clock.Now, city.State);
        var row = alliance.Table(Held).Add(("x", city.X), ("y", city.Y), ("kind", city.Kind), ("level", city.Level), ("name", city.Name), ("taken at", now));
        if (city.Alliance is { } holder && AreaKind.IsWonder(city.Kind))
            holder["wonder seconds"] = holder.Long("wonder seconds") + now - before!.Long("taken at");
        if (city.Alliance is not null)
            for (var kind = 1; kind <= Purse.Kinds; kind++) row[Stock(kind)] = before!.Long(Stock(kind));
        if (before is not null) (row[First], row[Attacked]) = (before[First], before[Attacked]);
        before?.Table.Remove(before);
        if (city.Alliance is not null) Cities.SetTruce(row, Cities.AfterDefeat, now + RestSeconds);
        Alliances.Tell(alliance, now, AllianceNews.CityTaken, NewsKind.War, NameOf(server, city));
        if (city.Alliance is { } robbed) Alliances.Tell(robbed, now, AllianceNews.CityLost, NewsKind.War, alliance.Text("name"), NameOf(server, city));
        if (IsCrossing(city.Kind))
        {
            TellCrossing(server, victor, city);
            return;
        }
        // The land round a wonder belongs to others, so nobody else lifts the fog from it.
        if (AreaKind.IsWonder(city.Kind))
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
                Fog.Lift(member, server.Places.AreaAt(city.X, city.Y).Province);
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance)) server.Events.Tell(member, GameEvent.FamousCityTaken, "", city.Level);
        News.Tell(server, alliance, "UIAlliance_CityTaken", victor.Name, city.Name);
        server.Rules.Proclaim("AllianceLogType030", alliance.Text("name"), city.Name);
        if (city.Alliance is not { } loser) return;
        server.Rules.FamousCityLost(loser, alliance, city, now + RestSeconds);
        if (IsOne(city.Kind)) Nations.CityLost(server, loser, alliance);
    }

    /// <summary>From now on the marches of others go another way: whoever plays hears at once whose it is.</summary>
    static void TellCrossing(LocalServer server, Player victor, MapCity city)
    {
        const int unused = 0;
        var alliance = new Wire.WideText(victor.Thing.Text("GuildName"));
        foreach (var session in server.Sessions.Values)
            session.Reply(LinkAnswers.SC_SUB_MSG_UPDATE_LINK, unused, AreaOfCrossing(server, city.X, city.Y), victor.Uid, alliance);
    }

    /// <summary>How long an alliance has held wonders, now and before.</summary>
    public static int SecondsOfWonders(Thing alliance, long now) =>
        (int)(alliance.Long("wonder seconds") + PlacesOf(alliance).Where(static place => AreaKind.IsWonder(place.Int("kind")))
            .Sum(place => now - place.Long("taken at")));

    // ---------- levels

    static PlainTable StepsOf(int kind) => GameTables.Get(AreaKind.IsWonder(kind) ? "MiracleUpgrade" : "FamousCityUpgrade");

    /// <summary>What takes it from a level to the next; null at the highest.</summary>
    static PlainRow? StepFrom(Row city) => StepsOf(city.Int("kind")).Find("CurrentLvl", city.Int("level"));
    static long SecondsOf(int kind, PlainRow step) =>
        AreaKind.IsWonder(kind) ? step.Long("UpgradeTime")
        : CityWork.Seconds(GameTables.Get("FamousCityUpgrade").Rows.Count(before => before.Int("CurrentLvl") < step.Int("CurrentLvl")));

    /// <summary>Null where a city has the level that it began with.</summary>
    public static int? WallsAt(int kind, int level) => StepsOf(kind).Find("UpgradeLvl", level)?.Int("CurrentDuration");

    /// <returns>Why it can't be raised now, as a text key.</returns>
    public static string? Raise(LocalServer server, Row city)
    {
        if (StepFrom(city) is not { } step) return "UIFortUpgradeMaxLevel";
        var cost = step.Pairs("UpgradeCost").Select(static part => (Kind: int.Parse(part.Name), Amount: part.Value)).ToList();
        if (city.Long("raised") > 0 || Eras.Now(server.World) < step.Int("Era") || cost.Exists(part => city.Long(Stock(part.Kind)) < part.Amount))
            return "UI_FortUpgrade_Tip";
        foreach (var (kind, amount) in cost) city[Stock(kind)] = city.Long(Stock(kind)) - amount;
        city["raised"] = server.Clock.Now + SecondsOf(city.Int("kind"), step);
        return null;
    }

    // ---------- stores, and what it brings

    public static string Stock(long kind) => $"stock {kind}";

    /// <summary>What each member gets of a resource in an hour.</summary>
    public static int YieldOf(LocalServer server, Player player, int kind) => GainOf(server, player, $"PlayerRes_{kind}");

    /// <summary>What more each member gets with his taxes.</summary>
    public static int TaxesOf(LocalServer server, Player player) => GainOf(server, player, "TaxCount");

    static int GainOf(LocalServer server, Player player, string gain) =>
        (int)BuffsOf(server, player).SelectMany(Buffs.BonusesOf).Where(bonus => bonus.Name == gain).Sum(static bonus => bonus.Value);

    /// <summary>What all that his alliance holds does for a member.</summary>
    internal static IEnumerable<string> BuffsOf(LocalServer server, Player player) => Alliances.Of(player) is not { } alliance ? []
        : PlacesOf(alliance).SelectMany(city => BuffsOf(server, city)).Concat(AllianceLand.BuffsOf(alliance)).Where(static buff => buff.Length > 0);

    static IEnumerable<string> BuffsOf(LocalServer server, Row city) => IsCrossing(city.Int("kind")) ? []
        : StepsOf(city.Int("kind")).Rows.Where(step => step.Int("UpgradeLvl") <= city.Int("level")).Select(static step => step["AddBuff"])
            .Prepend(IsOne(city.Int("kind")) ? PlaceOf(server, city)?["OccupyBuffID"] ?? "" : "");
}
