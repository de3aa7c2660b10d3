using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Moves of the main city. Players can also make another city the main one, and turn outposts into branch cities and
/// back. A player whose main city has been driven away can use any of these ways to give it a new place.
/// </summary>
sealed class CityMoveFeature(LocalServer server) : IFeature
{
    const int ToOutpost = (int)CITYCORFLAG.SUBTOFUSHU;
    const int ToBranch = (int)CITYCORFLAG.FUSHUTOSUB;
    const long CooldownSeconds = ServerDays.Seconds;
    const string Price = "ImmediatelyMoveCity";

    public void Register(Router router)
    {
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, (session, args) => OnMakeMain(session, args.Text()));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, (session, args) => OnChooseRegion(session, args.Int()));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1, (session, args) => OnChange(session, args.Int(), args.Text()));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, (session, args) =>
            OnMove(session, args.Int(), args.Int())
        );
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN, static (session, _) => OnMoveNearby(session));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_SELECT_BORN_REGION, (session, _) => OnBeginAnew(session));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_RANMDOM_CITY, (session, _) => OnFindPlace(session));

        // Players who are away for a battle have to return first.
        void On(Order what, Handler handler) => router.On(what, (session, args) =>
            {
                if (Away.IsAway(session.Me))
                    session.Refuse("Ruins_Inside");
                else
                    handler(session, args);
            });
    }

    // ---------- kinds of cities

    void OnMakeMain(Session session, string uid)
    {
        var player = session.Me;
        if (
            Cities.Of(player).FirstOrDefault(city => city.Text("city uid") == uid) is not { } city
            || uid == player.Thing.Text("MainCityUID")
        )
            return;
        if (LostCities.Has(player))
            TakePlaceOf(session, city);
        else if (RefuseOnCooldown(session, "MoveCoolTime", "CityBranchToMainDesc")) { }
        else if (city.Table.Name == Cities.Outposts && !CheckRoom(session, "SubCityCount", "PartCityMaxCounts")) { }
        else
        {
            if (city.Table.Name == Cities.Outposts)
                city = Cities.Raise(server, player, city);
            Cities.MakeMain(player, city);
            UpdateRegion(server, player);
            player.Thing["MoveCoolTime"] = session.Clock.Now + CooldownSeconds;
            server.Rules.UpdateProduction(player);
            TellMoved(session, city);
        }
    }

    /// <summary>
    /// Gives a lost main city the place of another city. An outpost is lost by that, but a branch city moves to a free
    /// place.
    /// </summary>
    void TakePlaceOf(Session session, Row city)
    {
        var player = session.Me;
        var place = (city.Int("x"), city.Int("y"));
        if (city.Table.Name == Cities.Outposts)
            city.Table.Remove(city);
        else if (PlaceFor(player) is not { } other)
        {
            session.Refuse("CityMove_Full");
            return;
        }
        else
        {
            (city["x"], city["y"]) = (other.X, other.Y);
            Armies.FillPlaces(player, player.City(city.Text("city uid"))!);
        }
        Settle(server, player, place);
    }

    void OnChange(Session session, int way, string uid)
    {
        var player = session.Me;
        if (
            Cities.Of(player).FirstOrDefault(city => city.Text("city uid") == uid) is not { } city
            || uid == player.Thing.Text("MainCityUID")
        )
            return;
        var isOutpost = city.Table.Name == Cities.Outposts;
        if (way == ToBranch && isOutpost && CheckRoom(session, "SubCityCount", "PartCityMaxCounts"))
            Cities.Raise(server, player, city);
        else if (
            way == ToOutpost
            && !isOutpost
            && CheckRoom(session, "ExtraCityCount", "ExtraCityMaxCounts")
            && CheckArmiesHome(session, uid)
        )
            Cities.Reduce(server, player, city);
    }

    static bool CheckRoom(Session session, string held, string most)
    {
        if (session.Role.Int(held) < session.Role.Int(most))
            return true;
        session.Refuse("March_NoRoomForCity");
        return false;
    }

    /// <summary>
    /// Returns whether the player still has to wait after the last move. If so, they are told how long.
    /// </summary>
    static bool RefuseOnCooldown(Session session, string until, string text = "ImmediatelyMoveCity004")
    {
        if (session.Role.Long(until) - session.Clock.Now is not (> 0 and var left))
            return false;
        session.Refuse(text, ToldTime.Of(left));
        return true;
    }

    /// <summary>
    /// Returns whether all armies of a city are at home. Armies on the map would lose their home, or have it somewhere
    /// else.
    /// </summary>
    internal static bool CheckArmiesHome(Session session, string city)
    {
        if (
            LostCities.Has(session.Me)
            || Armies.Led(session.Me).Where(army => army.Text("CityUID") == city).All(Armies.IsHome)
        )
            return true;
        session.Refuse("CityMove_ArmiesOut");
        return false;
    }

    // ---------- moving

    void OnMove(Session session, int x, int y)
    {
        if (
            Cities.At(server, x, y)
                is not { Owner: null, Kind: AreaKind.SmallestCity or AreaKind.SmallestCity + 1 } town
            || town.Place != (x, y)
            || !OldNations.CanSettle(server, session.Me, server.Places.AreaAt(x, y).Province)
        )
            session.Refuse("CityMove_NoTown");
        else if (LostCities.FellAt(session.Me, town.Place))
            session.Refuse("UILoseCity");
        // This place belongs to a city that is away for a battle and comes back.
        else if (LostCities.ClosedPlaces(session.Me).Contains(town.Place))
            session.Refuse("March_Held");
        else if (
            !RefuseOnCooldown(session, "NextMigrateTime")
            && CheckArmiesHome(session, session.Role.Text("MainCityUID"))
            && Pay(session)
        )
        {
            session.Role["MigrateCount"] = session.Role.Int("MigrateCount") + 1;
            session.Role["NextMigrateTime"] = session.Clock.Now + CooldownSeconds;
            // A move ends the player's truce, which they have confirmed. That doesn't apply to a lost city that only
            // needs a new place.
            if (!LostCities.Has(session.Me))
                Cities.BreakTruce(session.Me);
            Settle(server, session.Me, town.Place);
        }
    }

    /// <summary>Takes the price of a move. The first ones are free.</summary>
    static bool Pay(Session session)
    {
        if (
            GameTables.Get("GameConfig").Find("ID", Price)?["Value"].Split(',') is not [var free, var price]
            || session.Role.Int("MigrateCount") < int.Parse(free)
        )
            return true;
        return Costs.Pay(session, ("Silver", int.Parse(price)));
    }

    /// <summary>Moves the main city to another place in the same province.</summary>
    static void OnMoveNearby(Session session)
    {
        var taken = LostCities.ClosedPlaces(session.Me);
        if (RefuseOnCooldown(session, "WanderCD") || !CheckArmiesHome(session, session.Role.Text("MainCityUID"))) { }
        else if (session.Server.Places.Free(session.Role.Int("BornRegion"), taken) is { } place)
        {
            session.Role["WanderCD"] = session.Clock.Now + CooldownSeconds;
            Settle(session.Server, session.Me, place);
        }
        else
            session.Refuse("CityMove_Full");
    }

    /// <summary>
    /// Gives up the main city's place, so that the player can choose a province again, as on their first day.
    /// </summary>
    void OnBeginAnew(Session session)
    {
        if (LostCities.Has(session.Me))
            return;
        if (!RefuseOnCooldown(session, "WanderCD") && CheckArmiesHome(session, session.Role.Text("MainCityUID")))
        {
            session.Role["WanderCD"] = session.Clock.Now + CooldownSeconds;
            // If this world has old nations, the player joins one of them again.
            LostCities.RemoveCity(
                server,
                session.Me,
                server.Rules.Feature<ProvinceFeature>().Offer(session.Me) ? LostCities.JoinsAnew : LostCities.BeginsAnew
            );
        }
    }

    /// <summary>Finds a place for a lost city.</summary>
    void OnFindPlace(Session session)
    {
        if (!LostCities.Has(session.Me))
            return;
        if (PlaceFor(session.Me) is { } place)
            Settle(server, session.Me, place);
        else
            session.Refuse("CityMove_Full");
    }

    /// <summary>
    /// Returns a free place in the player's province, or in any other that takes newcomers, or null if all are full.
    /// </summary>
    (int X, int Y)? PlaceFor(Player player)
    {
        var taken = LostCities.ClosedPlaces(player);
        return server.Places.Free(player.Thing.Int("BornRegion"), taken)
            ?? server
                .Places.Provinces(taken)
                .Where(static province => province.State is ProvinceState.Busy or ProvinceState.Free)
                .Select(province => server.Places.Free(province.Id, taken))
                .FirstOrDefault(static place => place is not null);
    }

    /// <summary>
    /// Moves the main city to another region that takes newcomers, the busiest or the quietest. For a lost city,
    /// players can name a province instead.
    /// </summary>
    void OnChooseRegion(Session session, int which)
    {
        const int busiest = 0;
        const int quietest = 1;
        if (which > quietest)
        {
            // After a double-click the city already has a place, and must not move again.
            if (LostCities.Has(session.Me))
                server.Rules.Feature<ProvinceFeature>().Choose(session, which);
            return;
        }
        var taken = LostCities.ClosedPlaces(session.Me);
        var own = session.Role.Int("BornRegion") / PlaceNames.ProvincesOfRegion;
        var people = taken
            .GroupBy(city => server.Places.AreaAt(city.X, city.Y).Province)
            .ToDictionary(static province => province.Key, static province => province.Count());
        var regions = server
            .Places.Provinces(taken)
            .Where(province =>
                province.State is ProvinceState.Busy or ProvinceState.Free
                && province.Id / PlaceNames.ProvincesOfRegion != own
            )
            .GroupBy(static province => province.Id / PlaceNames.ProvincesOfRegion)
            .OrderBy(region => region.Sum(province => people.GetValueOrDefault(province.Id)))
            .ToList();
        if (RefuseOnCooldown(session, "NextMigrateTime")) { }
        else if (regions.Count == 0)
            session.Refuse("CityMove_Full");
        else if (CheckArmiesHome(session, session.Role.Text("MainCityUID")) && Pay(session))
            foreach (
                var (province, _) in regions[which == busiest ? ^1 : 0]
                    .OrderByDescending(province => people.GetValueOrDefault(province.Id))
            )
            {
                if (server.Places.Free(province, taken) is not { } place)
                    continue;
                (session.Role["MigrateCount"], session.Role["NextMigrateTime"]) = (
                    session.Role.Int("MigrateCount") + 1,
                    session.Clock.Now + CooldownSeconds
                );
                Fog.RevealProvince(session.Me, province);
                Settle(server, session.Me, place);
                return;
            }
    }

    /// <summary>Puts the main city on a place, also if it was lost before.</summary>
    internal static void Settle(LocalServer server, Player player, (int X, int Y) place)
    {
        var city = Cities.MainOf(player) ?? LostCities.Found(server, player, place);
        (city["x"], city["y"]) = (place.X, place.Y);
        UpdateRegion(server, player);
        Armies.FillPlaces(player, player.City(city.Text("city uid"))!);
        server.Rules.UpdateProduction(player);
        if (server.Sessions.GetValueOrDefault(player) is { } session)
            TellMoved(session, city);
    }

    /// <summary>
    /// Updates the province and region where the player lives. The chat and tasks of the region and further moves
    /// depend on these.
    /// </summary>
    static void UpdateRegion(LocalServer server, Player player)
    {
        if (Cities.HomeOf(player) is var (x, y) && server.Places.AreaAt(x, y).Province is > 0 and var province)
            (player.Thing["BornRegion"], player.Thing["BornSuperRegion"]) = (
                province,
                province / PlaceNames.ProvincesOfRegion
            );
    }

    static void TellMoved(Session session, Row city)
    {
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE, city.Int("x"), city.Int("y"));
        session.Server.Events.Tell(session.Me, GameEvent.CityMoved);
    }
}
