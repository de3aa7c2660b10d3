using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// A main city that has no place on the map: its walls fell, or its lord began anew. Only the place is lost. Buildings, stores, people
/// and land wait for the place that he chooses next, and his armies come home to it.
/// </summary>
public static class LostCities
{
    /// <summary>Why, as clients know it.</summary>
    public const int Taken = 0, BeginsAnew = 4, JoinsAnew = 5;
    /// <summary>Nobody may attack a city for so long after its walls have fallen.</summary>
    public const long RestSeconds = 8 * 3600;

    const string Lost = "lost_city_rec";
    const string OldX = "old x", OldY = "old y";
    static readonly string[] kept = ["city uid", "name", "level", "level on the map", "level raised at", "next truce"];

    /// <summary>Whether a player has a main city, but nowhere to live.</summary>
    public static bool Has(Player player) => player.Thing.Table(Lost).Rows.Count > 0;

    /// <summary>Where he can't settle: where others live, and where he lost his place.</summary>
    internal static HashSet<(int X, int Y)> ClosedTo(Player player)
    {
        var closed = Cities.Taken(player.World);
        foreach (var lost in player.Thing.Table(Lost).Rows) closed.Add(PlaceOf(lost));
        return closed;
    }

    internal static bool FellAt(Player player, (int X, int Y) place) => player.Thing.Table(Lost).Rows.Any(lost => PlaceOf(lost) == place);
    static (int X, int Y) PlaceOf(Row lost) => (lost.Int(OldX), lost.Int(OldY));

    /// <summary>Clients open the way to a new place as soon as they hear of it.</summary>
    public static void Lose(LocalServer server, Player player, int why)
    {
        var city = Cities.MainOf(player)!;
        player.Thing.Table(Lost).Add([(OldX, city["x"]), (OldY, city["y"]), .. Of(city)]);
        city.Table.Remove(city);
        (player.Thing["LostCityReason"], player.Thing["IsMainCityExist"]) = (why, 0);
        server.Rules.Recount(player);
    }

    /// <summary>It stands again. Who was beaten is left in peace at first.</summary>
    internal static Row Found(LocalServer server, Player player, (int X, int Y) place)
    {
        var (lost, now) = (player.Thing.Table(Lost).Rows[0], server.Clock.Now);
        var city = player.Thing.Table("city_rec").Add([("x", place.X), ("y", place.Y), .. Of(lost)]);
        lost.Table.Remove(lost);
        if (player.Thing.Int("LostCityReason") == Taken)
        {
            Cities.SetTruce(city, Cities.AfterDefeat, now + RestSeconds);
            player.Thing["OccupyProtectTime"] = now + RestSeconds;
        }
        Cities.MakeMain(player, city);
        player.Thing["LostCityReason"] = Taken;
        return city;
    }

    static IEnumerable<(string Column, object Value)> Of(Row city) => kept.Select(column => (column, city[column]));
}
