using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Events whose id begins with the place where a player did something, because some tasks only count them in a certain
/// region, province or area.
/// </summary>
public static class RegionalEvents
{
    /// <summary>Reports an event with the number of its region before the id.</summary>
    public static void Tell(
        LocalServer server,
        Player player,
        GameEvent what,
        (int X, int Y) place,
        string id,
        long amount = 1
    )
    {
        var region = Realm.RegionOf(server.Places.AreaAt(place.X, place.Y).Province);
        foreach (var number in NumbersOf(region, player.Role.BornSuperRegion))
            server.Events.Tell(player, what, $"{number}:{id}", amount);
    }

    /// <summary>Reports that an army of the player has searched a place.</summary>
    public static void TellSearch(LocalServer server, Player player, (int X, int Y) place)
    {
        var (area, province) = server.Places.AreaAt(place.X, place.Y);
        var homeArea = Cities.HomeOf(player) is var (x, y) ? server.Places.AreaAt(x, y).Area : TaskDetails.Home;
        foreach (var number in NumbersOf(area, homeArea))
            server.Events.Tell(player, GameEvent.AreaSearched, number);
        foreach (var number in NumbersOf(province, player.Role.BornRegion))
            server.Events.Tell(player, GameEvent.ProvinceSearched, number);
    }

    /// <summary>
    /// Returns the numbers under which tasks can mean a place. At the player's home, these are its own number and
    /// <see cref="TaskDetails.Home"/>.
    /// </summary>
    static int[] NumbersOf(int place, int home) => place == home ? [place, TaskDetails.Home] : [place];
}
