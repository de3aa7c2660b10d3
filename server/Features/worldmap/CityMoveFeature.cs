using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Moves of the main city, also if it has lost its place on the map. Players can also make another city the main one,
/// and turn outposts into branch cities and back. <see cref="RuinsFeature"/> and <see cref="IslandFeature"/> handle the
/// moves to their battles.
/// </summary>
sealed partial class CityMoveFeature(LocalServer server) : IFeature
{
    const long CooldownSeconds = ServerDays.Seconds;

    public void Register(Router router)
    {
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION, (session, args) => OnMakeMain(session, args.Read<string>()));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_SETTINGS1, (session, args) => OnChooseRegion(session, args.Read<int>()));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_PORST1, (session, args) =>
            OnChangeKind(session, args.Read<ChangeCityKind>())
        );
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, (session, args) =>
            OnMove(session, args.Read<MapPoint>())
        );
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_WANDER_MAIN, static (session, _) => OnWander(session));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_SELECT_BORN_REGION, (session, _) => OnBeginAnew(session));
        On(C2S_CONVERTCITY_MSG.CS_SUB_MSG_RANMDOM_CITY, (session, _) => OnFindPlace(session));

        // Players who are away for a battle have to return first. New players have nothing to move until they have
        // chosen a province.
        void On(Order order, Handler handler) => router.On(order, (session, args) =>
            {
                if (Away.IsAway(session.Me))
                    session.Refuse("Ruins_Inside");
                else if (session.Role.MainCityUID.Length > 0)
                    handler(session, args);
            });
    }

    /// <summary>
    /// Returns whether the player still has to wait after the last move. If so, they are told how long.
    /// </summary>
    static bool RefuseOnCooldown(Session session, long cooldownEnd, string text = CityMoves.TooEarly)
    {
        var secondsLeft = cooldownEnd - session.Clock.Now;
        if (secondsLeft <= 0)
            return false;
        session.Refuse(text, TimeArgument.Of(secondsLeft));
        return true;
    }

    /// <summary>
    /// Returns whether all armies of a city are at home, or the player's main city has no place on the map. If not, the
    /// player is told that the city can't change, because its armies couldn't return to it.
    /// </summary>
    internal static bool CheckArmiesHome(Session session, string city)
    {
        if (LostCities.Has(session.Me) || Armies.Led(session.Me).Where(army => army.CityUID == city).All(Armies.IsHome))
            return true;
        session.Refuse("CityMove_ArmiesOut");
        return false;
    }

    /// <summary>Moves the main city to a free town.</summary>
    void OnMove(Session session, MapPoint place)
    {
        var (x, y) = (place.X, place.Y);
        if (
            Cities.At(server, x, y) is not { Owner: null } town
            || !CityMoves.IsSmallTown((CityType)town.Kind)
            || town.Place != (x, y)
            || !OldNations.CanSettle(server, session.Me, server.Places.AreaAt(x, y).Province)
            || !server.Roads.CanEnter(session.Me, town.Place)
        )
            session.Refuse("CityMove_NoTown");
        else if (LostCities.WasAt(session.Me, town.Place))
            session.Refuse("UILoseCity");
        // The town is the home of a main city that is away for a battle and comes back.
        else if (LostCities.ClosedPlaces(session.Me).Contains(town.Place))
            session.Refuse(MarchRefusals.Held);
        else if (
            !RefuseOnCooldown(session, session.Role.NextMigrateTime)
            && CheckArmiesHome(session, session.Role.MainCityUID)
            && PayForMove(session)
        )
        {
            // A move to a chosen town ends the protection that the player has after a defeat, which they have
            // confirmed. They keep it if the server chooses the place, or if a lost city only needs a new one.
            if (!LostCities.Has(session.Me))
                Cities.EndProtection(session.Me);
            PlaceMainCity(server, session.Me, town.Place);
        }
    }

    /// <summary>
    /// Takes the price of a move from the player and starts the cooldown. The first moves are free. Does nothing and
    /// returns false if the player can't pay.
    /// </summary>
    static bool PayForMove(Session session)
    {
        var setting = GameTables.TextSetting(CityMoves.PriceSetting);
        if (!Costs.Pay(session, (Currencies.Silver, CityMoves.PriceOfNext(setting, session.Role.MigrateCount))))
            return false;
        session.Role.MigrateCount += 1;
        session.Role.NextMigrateTime = session.Clock.Now + CooldownSeconds;
        return true;
    }

    /// <summary>Moves the main city to another place in the same province.</summary>
    static void OnWander(Session session)
    {
        if (RefuseOnCooldown(session, session.Role.WanderCD) || !CheckArmiesHome(session, session.Role.MainCityUID))
            return;
        var takenPlaces = LostCities.ClosedPlaces(session.Me);
        if (session.Server.Places.Free(session.Role.BornRegion, takenPlaces) is { } place)
        {
            session.Role.WanderCD = session.Clock.Now + CooldownSeconds;
            PlaceMainCity(session.Server, session.Me, place);
        }
        else
            session.Refuse("CityMove_Full");
    }

    /// <summary>
    /// Gives up the main city's place, so that the player can choose a province again, as on their first day. The
    /// client has no button for this yet.
    /// </summary>
    void OnBeginAnew(Session session)
    {
        if (LostCities.Has(session.Me))
            return;
        if (!RefuseOnCooldown(session, session.Role.WanderCD) && CheckArmiesHome(session, session.Role.MainCityUID))
        {
            session.Role.WanderCD = session.Clock.Now + CooldownSeconds;
            // If this world has old nations, the player joins one of them again.
            LostCities.RemoveCity(
                server,
                session.Me,
                server.Rules.Feature<ProvinceFeature>().OfferNations(session.Me)
                    ? LostCityReasonType.LOST_REASON_JOIN_ANCIENT
                    : LostCityReasonType.LOST_REASON_SELECT_BORN
            );
        }
    }

    /// <summary>Gives a lost main city a new place on the map.</summary>
    void OnFindPlace(Session session)
    {
        if (!LostCities.Has(session.Me))
            return;
        if (FindPlace(session.Me) is { } place)
            PlaceMainCity(server, session.Me, place);
        else
            session.Refuse("CityMove_Full");
    }

    /// <summary>
    /// Returns a free place in the player's province, or in any other that takes newcomers, or null if all are full.
    /// </summary>
    public (int X, int Y)? FindPlace(Player player)
    {
        var takenPlaces = LostCities.ClosedPlaces(player);
        return server.Places.Free(player.Role.BornRegion, takenPlaces)
            ?? server
                .Places.Provinces(takenPlaces)
                .Where(static province => province.Room.HasPlace())
                .Select(province => server.Places.Free(province.Id, takenPlaces))
                .FirstOrDefault(static place => place is not null);
    }

    /// <param name="choice"><see cref="CityMoves.BusiestRegion"/>, <see cref="CityMoves.QuietestRegion"/> or, for a
    /// lost city, the id of a province.</param>
    void OnChooseRegion(Session session, int choice)
    {
        if (choice is CityMoves.BusiestRegion or CityMoves.QuietestRegion)
            MoveToOtherRegion(session, isBusiest: choice == CityMoves.BusiestRegion);
        // After a double-click the city already has a place, and must not move again.
        else if (LostCities.Has(session.Me))
            server.Rules.Feature<ProvinceFeature>().OnChoose(session, choice);
    }

    /// <summary>Moves the main city to another region that takes newcomers.</summary>
    void MoveToOtherRegion(Session session, bool isBusiest)
    {
        if (RefuseOnCooldown(session, session.Role.NextMigrateTime))
            return;
        if (FindPlaceInOtherRegion(session.Me, isBusiest) is not { } place)
            session.Refuse("CityMove_Full");
        else if (CheckArmiesHome(session, session.Role.MainCityUID) && PayForMove(session))
            PlaceMainCity(server, session.Me, place);
    }

    /// <summary>
    /// Returns a free place in the region with the most or the fewest cities, without the player's own, or null if that
    /// region is full.
    /// </summary>
    (int X, int Y)? FindPlaceInOtherRegion(Player player, bool isBusiest)
    {
        var takenPlaces = LostCities.ClosedPlaces(player);
        var cityCounts = takenPlaces.CountBy(place => server.Places.AreaAt(place.X, place.Y).Province).ToDictionary();
        var regionsByCities = server
            .Places.Provinces(takenPlaces)
            .Where(static province => province.Room.HasPlace())
            .GroupBy(static province => Realm.RegionOf(province.Id))
            .Where(region => region.Key != Realm.RegionOf(player.Role.BornRegion))
            .OrderBy(region => region.Sum(province => cityCounts.GetValueOrDefault(province.Id)));
        var region = isBusiest ? regionsByCities.LastOrDefault() : regionsByCities.FirstOrDefault();
        return region
            ?.OrderByDescending(province => cityCounts.GetValueOrDefault(province.Id))
            .Select(province => server.Places.Free(province.Id, takenPlaces))
            .FirstOrDefault(static place => place is not null);
    }

    /// <summary>Puts the main city on a place, also if it was lost before.</summary>
    internal static void PlaceMainCity(LocalServer server, Player player, (int X, int Y) place)
    {
        var city = Cities.MainOf(player) ?? LostCities.PutBack(server, player, place);
        city.X = place.X;
        city.Y = place.Y;
        UpdateRegion(server, player);
        Armies.UpdateSlots(player, player.City(city.CityUid)!);
        server.Rules.UpdateYieldsAndLimits(player);
        TellMoved(server, player, city);
    }

    /// <summary>
    /// Updates the province and region where the player lives, and removes the fog there. The chat and tasks of the
    /// region and further moves depend on these.
    /// </summary>
    internal static void UpdateRegion(LocalServer server, Player player)
    {
        if (Cities.HomeOf(player) is not var (x, y))
            return;
        var province = server.Places.AreaAt(x, y).Province;
        if (province == 0)
            return;
        player.Role.BornRegion = province;
        player.Role.BornSuperRegion = Realm.RegionOf(province);
        Fog.ExploreProvince(player, province);
    }

    /// <summary>
    /// Reports the city's new place to the player, if they are online, and to the rules that depend on it.
    /// </summary>
    static void TellMoved(LocalServer server, Player player, CityRow city)
    {
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MIGRATE, new NewCityPlace { X = city.X, Y = city.Y });
        server.Events.Tell(player, GameEvent.CityMoved);
    }
}
