using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The garrisons of a city that live elsewhere. They are shown in the city's courtyard.</summary>
static class Guests
{
    /// <summary>Shows an army in the city that it guards now.</summary>
    public static void Arrive(Player player, Army army, (int X, int Y) place)
    {
        var world = player.World;
        // Outposts are in another table, because they have no buildings, and so no courtyard.
        if (
            world.Tiles.Row<CityRow>(RecordNameDefine.RECORDNAME_CITY, place.X, place.Y, Cities.WallRadius) is { } row
            && world.PlayerOf(row).City(row.CityUid) is { } city
            && city.Uid != army.CityUID
        )
            Show(player, army, city);
    }

    static void Show(Player player, Army army, City city)
    {
        if (Armies.HeroesOf(player, army).FirstOrDefault() is not { } leader)
            return;
        city.GuestArmies.Add(
            new()
            {
                ArmyUid = army.Uid,
                HeroId = leader.Config,
                PlayerUid = player.Uid,
                OwnerCityUid = army.CityUID,
                Level = leader.Level,
                Grade = leader.Stage,
                Soldiers = army.TotalCount,
                Name = player.Name,
            }
        );
    }

    /// <summary>Removes an army from the city that it has guarded.</summary>
    public static void Leave(Player player, Army army)
    {
        foreach (var (city, guest) in Of(player).Where(shown => shown.Guest.ArmyUid == army.Uid))
            city.GuestArmies.Remove(guest);
    }

    /// <summary>Updates the player's name beside their armies in the courtyards of other cities.</summary>
    public static void UpdateName(Player player)
    {
        foreach (var (_, guest) in Of(player))
            guest.Name = player.Name;
    }

    /// <summary>
    /// Returns the player's armies that are shown in courtyards of other cities. It searches all cities, because a city
    /// may have moved since the army came.
    /// </summary>
    static (City City, GuestArmy Guest)[] Of(Player player) =>
        [
            .. from lord in player.World.Players
            from city in lord.Own<City>()
            from guest in city.GuestArmies
            where guest.PlayerUid == player.Uid
            select (city, guest),
        ];
}
