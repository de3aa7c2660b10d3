using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Main cities without a place on the map, because their walls fell or the player started again. Buildings, heroes and
/// land aren't lost. The player can choose a new place, to which the armies return.
/// </summary>
public static class LostCities
{
    /// <summary>Returns whether a player's main city has lost its place on the map.</summary>
    public static bool Has(Player player) => player.Role.LostCities.Count > 0;

    /// <summary>
    /// Returns the places where a player can't settle: those of all cities that players hold, and the place that this
    /// player has lost.
    /// </summary>
    internal static HashSet<(int X, int Y)> ClosedPlaces(Player player)
    {
        var closed = Cities.Taken(player.World);
        foreach (var lost in player.Role.LostCities)
            closed.Add(PlaceOf(lost));
        return closed;
    }

    internal static bool WasAt(Player player, (int X, int Y) place) =>
        player.Role.LostCities.Exists(lost => PlaceOf(lost) == place);

    static (int X, int Y) PlaceOf(LostCity lost) => (lost.OldX, lost.OldY);

    /// <summary>Removes a player's main city from the map. Clients then ask the player for a new place.</summary>
    public static void RemoveCity(LocalServer server, Player player, LostCityReasonType reason)
    {
        var city = Cities.MainOf(player)!;
        player.Role.LostCities.Add(Cities.CopyTo(new LostCity { OldX = city.X, OldY = city.Y }, city));
        city.Table.Remove(city);
        player.Role.LostCityReason = reason;
        player.Role.IsMainCityExist = false;
        server.Rules.UpdateYieldsAndLimits(player);
    }

    /// <summary>Puts the city back on the map. After a defeat it can't be attacked for a while.</summary>
    internal static CityRow PutBack(LocalServer server, Player player, (int X, int Y) place)
    {
        var lost = player.Role.LostCities[0];
        var now = server.Clock.Now;
        var city = player.Role.Cities.Add(Cities.CopyTo(new CityRow { X = place.X, Y = place.Y }, lost));
        lost.Table.Remove(lost);
        if (player.Role.LostCityReason == LostCityReasonType.LOST_REASON_BE_OCCUPY)
            Cities.Protect(player, city, now);
        Cities.MakeMain(player, city);
        player.Role.LostCityReason = LostCityReasonType.LOST_REASON_BE_OCCUPY;
        return city;
    }
}
