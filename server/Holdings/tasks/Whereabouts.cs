using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Events with the place on the map where a player did something. Tasks name a region, a province or an area by its
/// number, or the player's home by 0.
/// </summary>
public static class Whereabouts
{
    public const int Home = 0;

    /// <param name="id">The id of the event. The region is written before it.</param>
    public static void Tell(
        LocalServer server,
        Player player,
        GameEvent what,
        (int X, int Y) place,
        string id,
        long amount = 1
    )
    {
        foreach (
            var region in Named(
                Realm.RegionOf(server.Places.AreaAt(place.X, place.Y).Province),
                player.Role.BornSuperRegion
            )
        )
            server.Events.Tell(player, what, $"{region}:{id}", amount);
    }

    public static void TellSearch(LocalServer server, Player player, (int X, int Y) place)
    {
        var (area, province) = server.Places.AreaAt(place.X, place.Y);
        var home = Cities.HomeOf(player) is var (x, y) ? server.Places.AreaAt(x, y).Area : Home;
        foreach (var name in Named(area, home))
            server.Events.Tell(player, GameEvent.AreaSearched, name);
        foreach (var name in Named(province, player.Role.BornRegion))
            server.Events.Tell(player, GameEvent.ProvinceSearched, name);
    }

    static int[] Named(int here, int own) => here == own ? [here, Home] : [here];
}
