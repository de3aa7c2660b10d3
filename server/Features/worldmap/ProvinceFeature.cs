using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>A new role chooses the province in which its main city rises.</summary>
sealed class ProvinceFeature : IFeature
{
    const int States = 0, Chosen = 1, Country = 2, Versions = 7;
    enum Result { Accepted = 1, UnknownProvince = 2, Full = 3, Closed = 7, HasMainCity = 14, NoCountry = 18 }

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE, States, SendStates);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE, Chosen, (session, args) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE, Chosen, (int)Settle(session, args.Int())));
        // Areas, regions and tiles come from one world, so they share its version.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, Versions, (session, _) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, Versions, "areas", Realm.Version, "regions", Realm.Version, "tiles", Realm.Version));
        // This world has no countries to join.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE, Country, (session, _) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE, Chosen, (int)Result.NoCountry));
    }

    static HashSet<(int X, int Y)> Taken(Session session) =>
        [.. session.World.Players.SelectMany(player => player.Thing.Table("city_rec").Rows).Select(city => (city.Int("x"), city.Int("y")))];

    static void SendStates(Session session, Args args)
    {
        var provinces = session.Server.Places.Provinces(Taken(session));
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE,
            [States, provinces.Count, .. provinces.SelectMany(province => new object[] { province.Id, (int)province.State })]);
    }

    static Result Settle(Session session, int province)
    {
        var places = session.Server.Places;
        var role = session.Role;
        if (role.Int("IsMainCityExist") != 0) return Result.HasMainCity;
        var taken = Taken(session);
        if (places.Provinces(taken).FirstOrDefault(p => p.Id == province) is not { Id: > 0 } known) return Result.UnknownProvince;
        if (known.State == ProvinceState.Closed) return Result.Closed;
        if (known.State == ProvinceState.Full || places.Free(province, taken) is not { } place) return Result.Full;

        var main = session.World.Give(session.Me, Schema.CityOwner, city => session.Server.Rules.NewCity(city));
        role["FirstLoginFlag"] = 0;
        role["IsMainCityExist"] = 1;
        role["MainCityUID"] = main.Uid;
        role["BornRegion"] = province;
        role["BornSuperRegion"] = province / 1000;
        role.Table("city_rec").Add(("x", place.X), ("y", place.Y), ("city kind", 1), ("city uid", main.Uid), ("name", session.Me.Name), ("level", 1));
        TerritoryFeature.Reveal(session.Me, province);
        session.Server.Rules.CityFounded(session.Me);
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, 2, new WideText(session.Me.Name), place.X, place.Y);
        return Result.Accepted;
    }
}
