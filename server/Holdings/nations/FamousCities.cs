using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The famous cities (one in each province), the wonders (one in each region), and the bridges and ports. Only alliances
/// can hold these places. All members can take and guard them, and all profit from the cities and wonders. For everybody
/// else, the alliance's leader is the holder.
/// </summary>
public static class FamousCities
{
    internal const string TableName = "cities";

    /// <summary>The largest amount of each resource that a famous city can store.</summary>
    public const long Stores = 500_000;

    /// <summary>
    /// Returns whether a place of this kind is a bridge or a port. Alliances take and guard these like famous cities,
    /// but they bring nothing and have no levels.
    /// </summary>
    public static bool IsCrossing(int kind) => kind is AreaKind.Bridge or AreaKind.Port;

    public static bool IsForAlliances(int kind) =>
        kind == AreaKind.FamousCity || IsCrossing(kind) || AreaKind.IsWonder(kind);

    public static IReadOnlyList<CityRow> Of(Alliance alliance) =>
        [.. PlacesOf(alliance).Where(static place => place.Kind == AreaKind.FamousCity)];

    public static IReadOnlyList<CityRow> Of(Player player) => Alliances.Of(player) is { } alliance ? Of(alliance) : [];

    /// <summary>Returns all places of an alliance, including its wonders, bridges and ports.</summary>
    public static IReadOnlyList<CityRow> PlacesOf(Alliance alliance) => alliance.Cities;

    /// <summary>Returns a number that changes whenever the places of the alliance change.</summary>
    public static int VersionOf(Alliance alliance) => alliance.Cities.Version;

    public static MapCity? At(GameWorld world, int x, int y)
    {
        foreach (var row in world.Tiles.Rows<CityRow>(TableName, x, y, Cities.WallRadius))
            if (!IsCrossing(row.Kind) || (row.X, row.Y) == (x, y))
                return ToMapCity((Alliance)row.Table.Owner, row);
        return null;
    }

    /// <summary>Returns the areas to which a place belongs. A bridge belongs to both banks.</summary>
    public static IEnumerable<int> AreasAt(LocalServer server, int x, int y) =>
        server.Places.Realm?.CrossingAt(x, y)?.Joins ?? [server.Places.AreaAt(x, y).Area];

    /// <summary>
    /// Returns the area number of a bridge or port, or 0 if there is none. Bridges and ports are areas of their own,
    /// separate from the land beside them.
    /// </summary>
    public static int AreaOfCrossing(LocalServer server, int x, int y) =>
        server.Places.Realm?.CrossingAt(x, y)?.Area ?? 0;

    /// <summary>Returns the name of a place. Bridges and ports are named after their province.</summary>
    public static string NameOf(LocalServer server, MapCity place) =>
        !IsCrossing(place.Kind)
            ? place.Name
            : PlaceNames.Building(
                server.Places.AreaAt(place.X, place.Y).Province,
                place.Kind == AreaKind.Port ? "Redeploy_Port" : "Redeploy_Bridge"
            );

    static MapCity ToMapCity(Alliance alliance, CityRow row) =>
        new(row.X, row.Y, row.Kind, row.Level, row.Name, Owner: null, row, alliance);

    public static bool IsOurs(Player player, MapCity? city) =>
        city?.Alliance is { } alliance && Alliances.MemberRow(alliance, player) is not null;

    /// <summary>Returns the row of the city's area in the table WorldArea.</summary>
    static WorldAreaConfig? AreaRowOf(LocalServer server, CityRow city) =>
        GameTables.Get<WorldAreaConfig>().Find(server.Places.AreaAt(city.X, city.Y).Area);

    // ---------- first attackers

    /// <summary>
    /// Records that an army has come to take a place. The first attackers stay recorded until there has been no attack
    /// for a day.
    /// </summary>
    public static void NoteAttack(GameWorld world, MapCity city, Player attacker, long now)
    {
        const int remembered = 3;
        const long secondsUntilForgotten = ServerDays.Seconds;
        if (IsCrossing(city.Kind) || !IsForAlliances(city.Kind))
            return;
        var state = Cities.GetOrAddState(world, city);
        List<string> first =
            state.AttackedAt + secondsUntilForgotten > now
                ? [.. state.FirstAttackers.Split(',', StringSplitOptions.RemoveEmptyEntries)]
                : [];
        if (first.Count < remembered && !first.Contains(attacker.Uid))
            first.Add(attacker.Uid);
        state.FirstAttackers = string.Join(',', first);
        state.AttackedAt = now;
    }

    /// <summary>Returns the first attackers of the last fight for a place, even after it was won.</summary>
    public static IEnumerable<Player> FirstAttackersAt(GameWorld world, MapCity? city) =>
        city is { State: { } state } && IsForAlliances(city.Kind)
            ? state
                .FirstAttackers.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(world.PlayerBy)
                .OfType<Player>()
            : [];

    // ---------- changes of the holder

    /// <summary>Gives a place to the winner's alliance, with its level and everything in its stores.</summary>
    public static void Take(LocalServer server, Player victor, MapCity city)
    {
        if (Alliances.Of(victor) is not { } alliance)
            return;
        var now = server.Clock.Now;
        var loser = city.Alliance;
        MoveToAlliance(alliance, city, now);
        Alliances.AddToLog(alliance, now, AllianceLogEvent.CityTaken, NameOf(server, city));
        if (loser is not null)
            Alliances.AddToLog(loser, now, AllianceLogEvent.CityLost, alliance.Name, NameOf(server, city));
        if (IsCrossing(city.Kind))
        {
            TellCrossing(server, victor, city);
            return;
        }
        // Alliances see the provinces where they hold land. A wonder has no land of its own, so remove the fog here.
        if (AreaKind.IsWonder(city.Kind))
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
                Fog.ExploreProvince(member, server.Places.AreaAt(city.X, city.Y).Province);
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
            server.Events.Tell(member, GameEvent.FamousCityTaken, amount: city.Level);
        News.Tell(server, alliance, "UIAlliance_CityTaken", victor.Name, city.Name);
        server.Rules.Proclaim("AllianceLogType030", alliance.Name, city.Name); // "{0} took {1}."
        if (loser is null)
            return;
        server.Rules.FamousCityLost(loser, alliance, city, now + Cities.ProtectionSeconds);
        if (city.Kind == AreaKind.FamousCity)
            Nations.CityLost(server, loser, alliance);
    }

    /// <summary>
    /// Moves the row of a place to its new holder. A place that was taken from another alliance is protected for a
    /// while.
    /// </summary>
    static void MoveToAlliance(Alliance alliance, MapCity city, long now)
    {
        var row = alliance.Cities.Add(
            new()
            {
                X = city.X,
                Y = city.Y,
                Kind = city.Kind,
                Level = city.Level,
                Name = city.Name,
                TakenAt = now,
            }
        );
        if (city.State is not { } oldRow)
            return;
        if (city.Alliance is { } loser)
        {
            if (AreaKind.IsWonder(city.Kind))
                loser.WonderSeconds += now - oldRow.TakenAt;
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                row[Stock(kind)] = oldRow.GetLong(Stock(kind));
        }
        row.FirstAttackers = oldRow.FirstAttackers;
        row.AttackedAt = oldRow.AttackedAt;
        oldRow.Table.Remove(oldRow);
        if (city.Alliance is not null)
            Cities.SetTruce(row, AvoidWarState.AVOID_WAR_AUTO, now + Cities.ProtectionSeconds);
    }

    /// <summary>
    /// Tells all clients who holds a bridge or port now, because that decides which armies can cross it.
    /// </summary>
    static void TellCrossing(LocalServer server, Player victor, MapCity city)
    {
        var holder = new CrossingHolder
        {
            Area = AreaOfCrossing(server, city.X, city.Y),
            Player = victor.Uid,
            Alliance = victor.Role.GuildName,
        };
        foreach (var session in server.Sessions.Values)
            session.Reply(LinkAnswers.SC_SUB_MSG_UPDATE_LINK, holder);
    }

    /// <summary>Returns for how many seconds in total an alliance has held wonders.</summary>
    public static int WonderSeconds(Alliance alliance, long now) =>
        (int)(
            alliance.WonderSeconds
            + PlacesOf(alliance).Where(static place => AreaKind.IsWonder(place.Kind)).Sum(place => now - place.TakenAt)
        );

    // ---------- levels

    static IReadOnlyList<FamousPlaceUpgradeConfig> UpgradesOf(int kind) =>
        AreaKind.IsWonder(kind)
            ? GameTables.Get<WonderUpgradeConfig>().Rows
            : GameTables.Get<FamousCityUpgradeConfig>().Rows;

    /// <summary>Returns the upgrade to the next level, or null at the highest one.</summary>
    static FamousCityUpgrade? NextUpgradeOf(CityRow city)
    {
        var upgrades = UpgradesOf(city.Kind);
        if (upgrades.FirstOrDefault(upgrade => upgrade.CurrentLvl == city.Level) is not { } next)
            return null;
        var seconds = next is WonderUpgradeConfig wonder
            ? wonder.UpgradeTime
            : FamousCityUpgrade.SecondsOfCity(upgrades.Count(before => before.CurrentLvl < city.Level));
        return new(next.UpgradeLvl, next.CurrentDuration, next.Era, [.. next.UpgradeCost], seconds, next.AddBuff);
    }

    /// <summary>Returns the health of the walls at a level, or null if no upgrade leads to this level.</summary>
    public static int? WallsAt(int kind, int level) =>
        UpgradesOf(kind).FirstOrDefault(upgrade => upgrade.UpgradeLvl == level)?.CurrentDuration;

    /// <returns>The reason why the place can't be upgraded now, as a text key, or null if the work has begun.</returns>
    public static string? BeginUpgrade(LocalServer server, CityRow city)
    {
        if (NextUpgradeOf(city) is not { } upgrade)
            return "UIFortUpgradeMaxLevel";
        // The client checks the same conditions before it sends the order, and says which one isn't met. So this only
        // happens if something has changed meanwhile.
        var obstacle = upgrade.FindObstacle(Eras.Now(server.World), kind => city.GetLong(Stock(kind)));
        if (city.FamousWorkEnd > 0 || obstacle is not null)
            return "UI_FortUpgrade_Tip"; // "You are missing something for this upgrade."
        foreach (var (kind, amount) in upgrade.Cost)
            city[Stock(kind)] = city.GetLong(Stock(kind)) - amount;
        city.FamousWorkEnd = server.Clock.Now + upgrade.Seconds;
        return null;
    }

    // ---------- stores and yield

    public static string Stock(long kind) => $"stock {kind}";

    /// <summary>
    /// Returns how much of a resource everything that the alliance holds brings each member in an hour.
    /// </summary>
    public static int YieldOf(LocalServer server, Player player, int kind) =>
        MemberShareOf(server, player, BonusNames.Resource + kind);

    /// <summary>Returns how much everything that the alliance holds adds to the taxes of each member.</summary>
    public static int TaxesOf(LocalServer server, Player player) => MemberShareOf(server, player, BonusNames.Taxes);

    static int MemberShareOf(LocalServer server, Player player, string gain) =>
        (int)
            BuffsOf(server, player)
                .SelectMany(Buffs.BonusesOf)
                .Where(bonus => bonus.Name == gain)
                .Sum(static bonus => bonus.Value);

    /// <summary>
    /// Returns the buffs of everything that the player's alliance holds: famous cities, wonders, and fields that only
    /// alliances can hold.
    /// </summary>
    internal static IEnumerable<string> BuffsOf(LocalServer server, Player player) =>
        Alliances.Of(player) is not { } alliance
            ? []
            : PlacesOf(alliance)
                .SelectMany(city => BuffsOf(server, city))
                .Concat(AllianceLand.BuffsOf(alliance))
                .Where(static buff => buff.Length > 0);

    static IEnumerable<string> BuffsOf(LocalServer server, CityRow city) =>
        IsCrossing(city.Kind)
            ? []
            : UpgradesOf(city.Kind)
                .Where(upgrade => upgrade.UpgradeLvl <= city.Level)
                .Select(static upgrade => upgrade.AddBuff)
                .Prepend(city.Kind == AreaKind.FamousCity ? AreaRowOf(server, city)?.OccupyBuffID ?? "" : "");
}
