using Common;
using Server.World;

namespace Server.Holdings;

// Cities that get another holder, or another kind.
public static partial class Cities
{
    // ---------- changes of the holder

    /// <summary>
    /// Gives a city to a player as an outpost, or to the player's alliance if only alliances can hold it.
    /// </summary>
    public static void Take(LocalServer server, Player player, MapCity city)
    {
        if (FamousCities.IsForAlliances(city.Kind))
        {
            FamousCities.Take(server, player, city);
            return;
        }
        if (city.Owner is { } holder)
            TellAlliances(server, player, holder, city);
        RemoveFromHolder(server, city);
        player.Role.ExtraCities.Add(
            new()
            {
                X = city.X,
                Y = city.Y,
                CityUid = server.World.NextUid('C'),
                Name = city.Name,
                Level = city.HasBuildings ? TownLevel(server, city.X, city.Y) : city.Level,
            }
        );
        server.Rules.UpdateYieldsAndLimits(player);
        if (city.Owner is not null)
            server.Events.Tell(player, GameEvent.CityConquered);
    }

    /// <summary>Takes a city away from its holder. A player's main city only loses its place on the map.</summary>
    static void RemoveFromHolder(LocalServer server, MapCity city)
    {
        if (city.State is not { } state)
            return;
        if (city.Owner is not { } loser)
        {
            state.Table.Remove(state);
            return;
        }
        if (!IsFurtherCity(city))
        {
            LostCities.RemoveCity(server, loser, LostCityReasonType.LOST_REASON_BE_OCCUPY);
            return;
        }
        state.Table.Remove(state);
        if (loser.City(state.CityUid) is { } home)
            RemoveHome(server, loser, home);
        server.Rules.UpdateYieldsAndLimits(loser);
    }

    /// <summary>
    /// Adds what has happened to a city to the logs of both players' alliances, unless the players belong to the same
    /// one.
    /// </summary>
    internal static void TellAlliances(
        LocalServer server,
        Player victor,
        Player loser,
        MapCity city,
        AllianceLogEvent won = AllianceLogEvent.MemberTookCity,
        AllianceLogEvent lost = AllianceLogEvent.MemberLostCity
    )
    {
        var ours = Alliances.Of(victor);
        var theirs = Alliances.Of(loser);
        if (ours == theirs)
            return;
        Tell(ours, won, victor, loser, theirs);
        Tell(theirs, lost, loser, victor, ours);

        void Tell(Alliance? alliance, AllianceLogEvent what, Player member, Player other, Alliance? others)
        {
            if (alliance is not null)
                Alliances.AddToLog(
                    alliance,
                    server.Clock.Now,
                    what,
                    member.Name,
                    other.Name,
                    others?.Name ?? "",
                    $"{city.X}",
                    $"{city.Y}"
                );
        }
    }

    // ---------- kinds of cities

    /// <summary>Turns an outpost into a branch city, which has buildings. The city gets a new id.</summary>
    public static CityRow TurnIntoBranch(LocalServer server, Player player, CityRow outpost)
    {
        var home = server.World.Give<City>(player, server.Rules.NewCity);
        var city = Move(outpost, player.Role.Cities, home.Uid);
        city.CityKind = eCitySort.SubCity;
        server.Rules.CityFounded(player);
        return city;
    }

    /// <summary>
    /// Turns a branch city into an outpost. It loses its buildings, gets back the level of the town at this place, and
    /// gets a new id.
    /// </summary>
    public static void TurnIntoOutpost(LocalServer server, Player player, CityRow city)
    {
        if (player.City(city.CityUid) is { } home)
            RemoveHome(server, player, home);
        var outpost = Move(city, player.Role.ExtraCities, server.World.NextUid('C'));
        outpost.Level = TownLevel(server, outpost.X, outpost.Y);
        server.Rules.UpdateYieldsAndLimits(player);
    }

    static int TownLevel(LocalServer server, int x, int y) =>
        server
            .Places.LandmarksIn(x, y, x, y)
            .Where(place => (place.X, place.Y) == (x, y))
            .Select(static place => place.Level)
            .FirstOrDefault(1);

    /// <summary>
    /// Moves a city to the table for cities of another kind. It keeps its truce, and its level on the map with the work
    /// on it.
    /// </summary>
    static CityRow Move(CityRow city, Table<CityRow> table, string uid)
    {
        city.Table.Remove(city);
        var moved = CopyTo(
            new CityRow
            {
                X = city.X,
                Y = city.Y,
                Truce = city.Truce,
                TruceUntil = city.TruceUntil,
            },
            city
        );
        moved.CityUid = uid;
        moved.Level = 1;
        return table.Add(moved);
    }

    /// <summary>Copies what a player's city always keeps, even if it loses its place on the map.</summary>
    internal static T CopyTo<T>(T newRow, IPlayerCity city)
        where T : IPlayerCity
    {
        newRow.CityUid = city.CityUid;
        newRow.Name = city.Name;
        newRow.Level = city.Level;
        newRow.LevelOnTheMap = city.LevelOnTheMap;
        newRow.LevelRaisedAt = city.LevelRaisedAt;
        newRow.NextTruce = city.NextTruce;
        return newRow;
    }

    public static void MakeMain(Player player, CityRow city)
    {
        foreach (var other in player.Role.Cities)
            other.CityKind = other == city ? eCitySort.MainCity : eCitySort.SubCity;
        player.Role.MainCityUID = city.CityUid;
        player.Role.MainCityLevel = city.Level;
        player.Role.IsMainCityExist = true;
    }

    /// <summary>
    /// Clears a city that the player loses or turns into an outpost. Its armies are disbanded: the heroes go to the
    /// main city with the goods that they carried, and all soldiers join the reserves there.
    /// </summary>
    public static void RemoveHome(LocalServer server, Player player, City home)
    {
        foreach (var army in Armies.WithSlotIn(player, home).ToList())
        {
            server.Rules.BringHome(player, army);
            army.CityUID = player.Role.MainCityUID;
            army.HomeCity = "";
            Armies.Leave(player, army, ArmyRules.Leader);
            server.World.Take(player, army);
        }
        Reserves.Move(home, player.City(player.Role.MainCityUID)!);
        server.World.Take(player, home);
    }
}
