using Common;
using Server.World;
using static Common.ChooseProvinceResult;

namespace Server.Features;

/// <summary>
/// The choice of a province for a player's main city, at the beginning or after it has lost its place.
/// </summary>
sealed class ProvinceFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On(CS_CreateRole.CS_SUB_MSG_REQUEST_REGIION_INFO, (session, _) => SendStates(session));
        router.On<int>(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, OnChoose);
        router.On<int>(CS_CreateRole.CS_SUB_MSG_SET_ANCIENT_BORN, OnJoinNation);
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (!player.Role.IsMainCityExist)
                OfferNations(player);
        });
        if (!HasNations)
            foreach (var player in server.World.Players)
                if (!player.Role.IsMainCityExist)
                    ForgetNations(player.Role);
    }

    /// <summary>
    /// Lets a player choose a province instead of an old nation. This is needed if the server had nations when the
    /// player was last online, but has none now.
    /// </summary>
    static void ForgetNations(Role role)
    {
        role.CreateRoleCountryNew = "";
        if (role.LostCityReason == LostCityReasonType.LOST_REASON_JOIN_ANCIENT)
            role.LostCityReason = LostCityReasonType.LOST_REASON_SELECT_BORN;
    }

    /// <summary>Offers the player the old nations that they can join, if this server has any.</summary>
    /// <returns>Whether this server has old nations.</returns>
    internal bool OfferNations(Player player)
    {
        const string isOpen = "1";
        if (HasNations)
            player.Role.CreateRoleCountryNew = string.Join(
                ';',
                OldNations.ForNewcomers(server).Select(static nation => $"{nation},{isOpen}")
            );
        return HasNations;
    }

    bool HasNations => OldNations.TakeNewcomers(server);

    void OnJoinNation(Session session, int nation)
    {
        var hadLostCity = LostCities.Has(session.Me);
        SendResult(session, hadLostCity, JoinNation(session.Me, nation));
    }

    /// <summary>Settles a player in the first province of an old nation that has room.</summary>
    ChooseProvinceResult JoinNation(Player player, int nation)
    {
        if (!HasNations)
            return CREATE_ROLE_FAILED_ANCIENT;
        var result = CREATE_ROLE_FAILED_ANCIENT;
        foreach (var province in GameTables.Get<AncientCountryConfig>().Rows.Where(row => row.AncientID == nation))
        {
            result = Settle(player, province.RegionID);
            if (result is CREATE_ROLE_SUCCESS or CREATE_ROLE_EXIST_MAIN_CITY)
                break;
        }
        if (result == CREATE_ROLE_SUCCESS)
        {
            // These properties also open the chat channel of the nation.
            player.Role.AncientID = nation;
            player.Role.AncientFlagNew = true;
        }
        return result;
    }

    void SendStates(Session session)
    {
        var provinces = server.Places.Provinces(Cities.Taken(server.World));
        session.Reply(
            SC_CreateRole.SC_SUB_MSG_REQUEST_REGIION_INFO,
            new ProvinceRooms
            {
                Provinces =
                [
                    .. provinces.Select(static province => new ProvinceWithRoom
                    {
                        Id = province.Id,
                        Room = province.Room,
                    }),
                ],
            }
        );
    }

    /// <summary>Settles a player in the province that they have chosen.</summary>
    internal void OnChoose(Session session, int province)
    {
        var hadLostCity = LostCities.Has(session.Me);
        var mustJoinNation = HasNations && !hadLostCity;
        SendResult(session, hadLostCity, mustJoinNation ? CREATE_ROLE_CUR_PRIV_UNLOCK : Settle(session.Me, province));
    }

    /// <param name="hadLostCity">Whether the player had a city before, which only needed a new place.</param>
    static void SendResult(Session session, bool hadLostCity, ChooseProvinceResult result)
    {
        if (result == CREATE_ROLE_SUCCESS)
        {
            // If a lost city has got a new place, the player has already been told by another message.
            if (hadLostCity)
                return;
            var city = session.Role.Cities[^1];
            session.Reply(
                MapAnswers.SC_SUB_MSG_MAIN_CITY,
                new MainCityPlace
                {
                    PlayerName = session.Me.Name,
                    X = city.X,
                    Y = city.Y,
                }
            );
        }
        session.Reply(SC_CreateRole.SC_SUB_MSG_SET_BORN_AREA, (int)result);
    }

    /// <summary>Founds the main city in a province, or gives the lost one a place there.</summary>
    public ChooseProvinceResult Settle(Player player, int province)
    {
        var places = server.Places;
        if (player.Role.IsMainCityExist)
            return CREATE_ROLE_EXIST_MAIN_CITY;
        var takenPlaces = LostCities.ClosedPlaces(player);
        var (id, room) = places.Provinces(takenPlaces).FirstOrDefault(known => known.Id == province);
        if (id == 0)
            return CREATE_ROLE_FAILED_PROVINCE;
        if (room == ProvinceRoom.Closed)
            return CREATE_ROLE_CUR_PRIV_UNLOCK;
        if (room == ProvinceRoom.Full || places.Free(province, takenPlaces) is not { } place)
            return CREATE_ROLE_FAILED_CROWDED;

        if (LostCities.Has(player))
            CityMoveFeature.PlaceMainCity(server, player, place);
        else
            FoundMainCity(player, place);
        return CREATE_ROLE_SUCCESS;
    }

    void FoundMainCity(Player player, (int X, int Y) place)
    {
        var role = player.Role;
        var mainCity = server.World.Give<City>(player, server.Rules.NewCity);
        role.FirstLoginFlag = false;
        role.IsMainCityExist = true;
        role.MainCityUID = mainCity.Uid;
        role.Cities.Add(
            new()
            {
                X = place.X,
                Y = place.Y,
                CityKind = eCitySort.MainCity,
                CityUid = mainCity.Uid,
                Name = player.Name,
                Level = 1,
            }
        );
        CityMoveFeature.UpdateRegion(server, player);
        server.Rules.CityFounded(player);
    }
}
