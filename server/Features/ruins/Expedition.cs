using Common;
using Server.World;

namespace Server.Features;

/// <summary>The journey of a main city to a battle in the ruins or on the island, and back home.</summary>
static class Expedition
{
    /// <summary>
    /// Returns whether the player's main city can leave for a battle, and tells the player if it can't. The city needs
    /// a place on the map, and all its armies must be at home.
    /// </summary>
    public static bool CheckCanGo(Session session)
    {
        if (!LostCities.Has(session.Me))
            return CityMoveFeature.CheckArmiesHome(session, session.Role.MainCityUID);
        session.Refuse(MarchRefusals.NoHome);
        return false;
    }

    /// <summary>
    /// Moves the city to the battle. The player must already be marked as away. Otherwise the province of the battle
    /// would become the player's own.
    /// </summary>
    public static void Go(LocalServer server, Player player, (int X, int Y) place)
    {
        var city = Cities.MainOf(player)!;
        player.Role.HomeX = city.X;
        player.Role.HomeY = city.Y;
        // The main city gives up its truce, and all cities lose their protection after a defeat.
        Cities.SetTruce(city, AvoidWarState.AVOID_WAR_NULL, until: 0);
        Cities.EndProtection(player);
        CityMoveFeature.PlaceMainCity(server, player, place);
    }

    /// <summary>
    /// Moves the city home with its armies, and repairs its walls. The player must no longer be marked as away.
    /// </summary>
    public static void GoHome(LocalServer server, Player player)
    {
        var city = Cities.MainOf(player)!;
        foreach (var army in Armies.Of(player, player.City(city.CityUid)!))
            server.Rules.Feature<MarchFeature>().BringHome(player, army);
        city.Damage = 0;
        CityMoveFeature.PlaceMainCity(server, player, FindHome(server, player));
    }

    /// <summary>
    /// Returns the city's former place. If another player lives there now, returns a free place in the player's
    /// province or, if that is full, in another one.
    /// </summary>
    static (int X, int Y) FindHome(LocalServer server, Player player)
    {
        var formerPlace = (X: player.Role.HomeX, Y: player.Role.HomeY);
        var takenPlaces = Cities.Taken(server.World, returningPlayer: player);
        if (!takenPlaces.Contains(formerPlace))
            return formerPlace;
        return server.Rules.Feature<CityMoveFeature>().FindPlace(player) ?? formerPlace;
    }
}
