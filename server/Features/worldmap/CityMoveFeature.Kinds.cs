using Common;
using Server.World;

namespace Server.Features;

// The orders that give a city another role: main city, branch city or outpost.
sealed partial class CityMoveFeature
{
    void OnMakeMain(Session session, string uid)
    {
        var player = session.Me;
        if (Cities.Of(player, uid) is not { } city || uid == player.Role.MainCityUID)
            return;
        if (LostCities.Has(player))
        {
            TakePlaceOf(session, city);
            return;
        }
        if (
            RefuseOnCooldown(session, player.Role.MoveCoolTime, "CityBranchToMainDesc")
            || city.IsOutpost && !CheckRoomForBranchCity(session)
        )
            return;
        if (city.IsOutpost)
            city = Cities.TurnIntoBranch(server, player, city);
        Cities.MakeMain(player, city);
        UpdateRegion(server, player);
        player.Role.MoveCoolTime = session.Clock.Now + CooldownSeconds;
        server.Rules.UpdateYieldsAndLimits(player);
        TellMoved(server, player, city);
    }

    /// <summary>
    /// Puts a lost main city on the place of another city of the player. If that is an outpost, it is lost. A branch
    /// city moves to a free place.
    /// </summary>
    void TakePlaceOf(Session session, CityRow city)
    {
        var player = session.Me;
        var place = (city.X, city.Y);
        if (city.IsOutpost)
            city.Table.Remove(city);
        else
        {
            if (FindPlace(player) is not { } newPlace)
            {
                session.Refuse("CityMove_Full");
                return;
            }
            city.X = newPlace.X;
            city.Y = newPlace.Y;
            Armies.UpdateSlots(player, player.City(city.CityUid)!);
        }
        PlaceMainCity(server, player, place);
    }

    /// <summary>Turns an outpost into a branch city, or a branch city into an outpost.</summary>
    void OnChangeKind(Session session, ChangeCityKind order)
    {
        var (change, uid) = (order.Change, order.City);
        var player = session.Me;
        if (Cities.Of(player, uid) is not { } city || uid == player.Role.MainCityUID)
            return;
        if (change == CITYCORFLAG.FUSHUTOSUB && city.IsOutpost && CheckRoomForBranchCity(session))
            Cities.TurnIntoBranch(server, player, city);
        else if (
            change == CITYCORFLAG.SUBTOFUSHU
            && !city.IsOutpost
            && CheckRoom(session, session.Role.ExtraCityCount, session.Role.ExtraCityMaxCounts)
            && CheckArmiesHome(session, uid)
        )
            Cities.TurnIntoOutpost(server, player, city);
    }

    /// <summary>Returns whether the player may have another city of a kind. If not, they are told so.</summary>
    /// <param name="count">The number of such cities that the player has.</param>
    /// <param name="limit">How many of them the player can have.</param>
    static bool CheckRoom(Session session, int count, int limit)
    {
        if (count < limit)
            return true;
        session.Refuse(MarchRefusals.NoRoomForCity);
        return false;
    }

    static bool CheckRoomForBranchCity(Session session) =>
        CheckRoom(session, session.Role.SubCityCount, session.Role.PartCityMaxCounts);
}
