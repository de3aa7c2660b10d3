using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The choice of a province for a player's main city, at the beginning or after it has lost its place.
/// </summary>
sealed class ProvinceFeature(LocalServer server) : IFeature
{
    public enum Result
    {
        Accepted = (int)ChooseProvinceResult.CREATE_ROLE_SUCCESS,
        UnknownProvince = (int)ChooseProvinceResult.CREATE_ROLE_FAILED_PROVINCE,
        Full = (int)ChooseProvinceResult.CREATE_ROLE_FAILED_CROWDED,
        Closed = (int)ChooseProvinceResult.CREATE_ROLE_CUR_PRIV_UNLOCK,
        HasMainCity = (int)ChooseProvinceResult.CREATE_ROLE_EXIST_MAIN_CITY,
        NoCountry = (int)ChooseProvinceResult.CREATE_ROLE_FAILED_ANCIENT,
    }

    public void Register(Router router)
    {
        router.On(CS_CreateRole.CS_SUB_MSG_REQUEST_REGIION_INFO, SendStates);
        router.On(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, (session, args) => Choose(session, args.Int()));
        // Areas, regions and tiles all belong to the same world, so they have the same version.
        router.On(MapOrders.CS_SUB_MSG_BYTE_FILE_VERSION, (session, _) =>
            session.Reply(
                MapAnswers.SC_SUB_MSG_BYTE_FILE_VERSION,
                "areas",
                Realm.Version,
                "regions",
                Realm.Version,
                "tiles",
                Realm.Version
            )
        );
        router.On(CS_CreateRole.CS_SUB_MSG_SET_ANCIENT_BORN, (session, args) =>
            Answer(session, () => Join(session.Me, args.Int()))
        );
        server.Events.Listen(GameEvent.Entered, (player, _, _) =>
        {
            if (player.Thing.Int("IsMainCityExist") == 0)
                Offer(player);
        });
        if (!HasCountries)
            foreach (var player in server.World.Players)
                if (player.Thing.Int("IsMainCityExist") == 0)
                    ForgetNations(player.Thing);
    }

    /// <summary>
    /// Lets a player choose a province instead of an old nation. The server had nations when the player was last
    /// online, but has none now.
    /// </summary>
    static void ForgetNations(Thing role)
    {
        role["CreateRoleCountryNew"] = "";
        if (role.Int("LostCityReason") == LostCities.JoinsAnew)
            role["LostCityReason"] = LostCities.BeginsAnew;
    }

    /// <summary>Offers the old nations to a player, if there are any.</summary>
    /// <returns>Whether there are any.</returns>
    internal bool Offer(Player player)
    {
        if (HasCountries)
            player.Thing["CreateRoleCountryNew"] = string.Join(
                ';',
                OldNations.ForNewcomers(server).Select(static country => $"{country},1")
            );
        return HasCountries;
    }

    /// <summary>
    /// Whether players join an old nation, which then gives them a place, instead of choosing a province.
    /// </summary>
    bool HasCountries => server.Parts.Contains(OldNations.Countries);

    Result Join(Player player, int country)
    {
        var result = Result.NoCountry;
        if (!HasCountries)
            return result;
        foreach (var province in GameTables.Get("AncientCountry").Rows.Where(row => row.Int("AncientID") == country))
            if ((result = Settle(player, province.Int("RegionID"))) is Result.Accepted or Result.HasMainCity)
                break;
        // These properties also open the nation's own channel in the chat.
        if (result == Result.Accepted)
            (player.Thing["AncientID"], player.Thing["AncientFlagNew"]) = (country, 1);
        return result;
    }

    void SendStates(Session session, Args args)
    {
        var provinces = server.Places.Provinces(Cities.Taken(server.World));
        session.Reply(
            SC_CreateRole.SC_SUB_MSG_REQUEST_REGIION_INFO,
            [provinces.Count, .. provinces.SelectMany(province => new object[] { province.Id, (int)province.State })]
        );
    }

    internal void Choose(Session session, int province) =>
        Answer(session, () =>
            HasCountries && !LostCities.Has(session.Me) ? Result.Closed : Settle(session.Me, province)
        );

    static void Answer(Session session, Func<Result> choose)
    {
        var hasLostCity = LostCities.Has(session.Me);
        var result = choose();
        if (result == Result.Accepted)
        {
            // If a lost city has got a new place, the player has already been told.
            if (hasLostCity)
                return;
            var city = session.Role.Table("city_rec").Rows[^1];
            session.Reply(MapAnswers.SC_SUB_MSG_MAIN_CITY, new WideText(session.Me.Name), city.Int("x"), city.Int("y"));
        }
        session.Reply(SC_CreateRole.SC_SUB_MSG_SET_BORN_AREA, (int)result);
    }

    /// <summary>Founds the main city in a province, or gives the lost one a place there.</summary>
    public Result Settle(Player player, int province)
    {
        var places = server.Places;
        var role = player.Thing;
        if (role.Int("IsMainCityExist") != 0)
            return Result.HasMainCity;
        var taken = LostCities.ClosedPlaces(player);
        if (places.Provinces(taken).FirstOrDefault(p => p.Id == province) is not { Id: > 0 } known)
            return Result.UnknownProvince;
        if (known.State == ProvinceState.Closed)
            return Result.Closed;
        if (known.State == ProvinceState.Full || places.Free(province, taken) is not { } place)
            return Result.Full;

        (role["BornRegion"], role["BornSuperRegion"]) = (province, province / PlaceNames.ProvincesOfRegion);
        if (LostCities.Has(player))
        {
            Fog.RevealProvince(player, province);
            CityMoveFeature.Settle(server, player, place);
            return Result.Accepted;
        }
        var main = server.World.Give(player, Schema.CityOwner, server.Rules.NewCity);
        (role["FirstLoginFlag"], role["IsMainCityExist"], role["MainCityUID"]) = (0, 1, main.Uid);
        role.Table("city_rec")
            .Add(
                ("x", place.X),
                ("y", place.Y),
                ("city kind", 1),
                ("city uid", main.Uid),
                ("name", player.Name),
                ("level", 1)
            );
        Fog.RevealProvince(player, province);
        server.Rules.CityFounded(player);
        return Result.Accepted;
    }
}
