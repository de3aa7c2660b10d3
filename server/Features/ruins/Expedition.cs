using Common;
using Server.World;

namespace Server.Features;

/// <summary>A main city leaves its place for a battle in the ruins or on the island, and comes home.</summary>
static class Expedition
{
    /// <summary>With a city that has a place, and all its armies.</summary>
    public static bool MayGo(Session session)
    {
        if (!LostCities.Has(session.Me)) return CityMoveFeature.AreHome(session, session.Role.Text("MainCityUID"));
        session.Refuse("March_NoHome");
        return false;
    }

    /// <summary>To be told once the player counts as away.</summary>
    public static void Go(LocalServer server, Player player, (int X, int Y) place)
    {
        var city = Cities.MainOf(player)!;
        (player.Thing["HomeX"], player.Thing["HomeY"]) = (city.Int("x"), city.Int("y"));
        // Whoever comes to fight can't ask to be spared.
        Cities.SetTruce(city, Cities.Attackable, 0);
        Cities.BreakTruce(player);
        CityMoveFeature.Settle(server, player, place);
    }

    /// <summary>With its armies and whole walls. To be told once the player no longer counts as away.</summary>
    public static void GoHome(LocalServer server, Player player)
    {
        var city = Cities.MainOf(player)!;
        foreach (var army in Armies.Of(player, player.City(city.Text("city uid"))!)) server.Rules.Feature<MarchFeature>().Recall(player, army);
        city["damage"] = 0;
        CityMoveFeature.Settle(server, player, PlaceFor(server, player));
    }

    /// <summary>Where it stood before. Should somebody live there now, the next free place of the province.</summary>
    static (int X, int Y) PlaceFor(LocalServer server, Player player)
    {
        var home = (X: player.Thing.Int("HomeX"), Y: player.Thing.Int("HomeY"));
        var taken = Cities.Taken(server.World, but: player);
        return taken.Contains(home) && server.Places.Free(player.Thing.Int("BornRegion"), taken) is { } other ? other : home;
    }
}
