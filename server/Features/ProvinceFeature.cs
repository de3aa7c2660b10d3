/*
 * Lists the provinces with their states and founds a player's main city in the chosen one. Settle
 * makes all its checks before the first change, so a refusal leaves role and world as they were.
 * Its result goes back to the client as a number.
 */
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>A new role chooses the province in which its main city rises.</summary>
sealed class ProvinceFeature : IFeature
{
    const int States = 0, Chosen = 1;
    /// <summary>
    /// The client receives these numbers, so they must not change.
    /// </summary>
    enum Result { Accepted = 1, UnknownProvince = 2, Closed = 3, NoPlace = 5, HasMainCity = 14 }

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE, States, SendStates);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CREATE_ROLE, Chosen, (session, args) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE, Chosen, (int)Settle(session, args.Int())));
    }

    static void SendStates(Session session, Args args)
    {
        var provinces = session.Server.Places.Provinces;
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE,
            [States, provinces.Count, .. provinces.SelectMany(province => new object[] { province.Id, province.State })]);
    }

    static Result Settle(Session session, int province)
    {
        var places = session.Server.Places;
        var role = session.Role;
        if (role.Int("IsMainCityExist") != 0) return Result.HasMainCity;
        // Asking for an id above 0 also rejects the default that comes back when no province
        // matches.
        if (places.Provinces.FirstOrDefault(p => p.Id == province) is not { Id: > 0 } known) return Result.UnknownProvince;
        if (known.State is not (1 or 2)) return Result.Closed;
        // The places come from the same "city_rec" rows that a founding adds below, so a city
        // founded now blocks its place for the next player.
        var taken = session.World.Players.SelectMany(player => player.Thing.Table("city_rec").Rows)
            .Select(city => (city.Int("x"), city.Int("y"))).ToHashSet();
        if (places.Free(province, (x, y) => taken.Contains((x, y))) is not { } place) return Result.NoPlace;

        // The city must exist before the role is filled in, because its uid goes into the role and
        // the map row.
        var main = session.World.Give(session.Me, Schema.CityOwner, city => session.Server.Rules.NewCity(city));
        role["FirstLoginFlag"] = 0;
        role["IsMainCityExist"] = 1;
        role["MainCityUID"] = main.Uid;
        role["BornRegion"] = province;
        // Whole-number division drops the last three digits: province 3012 gives 3.
        role["BornSuperRegion"] = province / 1000;
        role.Table("city_rec").Add(("x", place.X), ("y", place.Y), ("city kind", 1), ("city uid", main.Uid), ("name", session.Me.Name), ("level", 1));
        // The whole province lies clear of fog.
        role.Table("unlock_fog_rec").Add(("type", 0), ("area id", province));
        // This comes after the role and the map row are complete, so the rules see the finished
        // state. The map message then leaves before the result, which the caller sends after this
        // method returns.
        session.Server.Rules.CityFounded(session.Me);
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, 2, new WideText(session.Me.Name), place.X, place.Y);
        return Result.Accepted;
    }
}
