using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>Armies that guard a city, but live elsewhere. They are shown in the city's courtyard.</summary>
static class Guests
{
    const string Shown = RecordNameDefine.RECORDNAME_TRANSFER_ARMY_REC;

    /// <summary>Shows an army in the city that it guards now.</summary>
    public static void Arrive(Player player, Thing army, (int X, int Y) place)
    {
        foreach (var lord in player.World.Players)
        foreach (var row in Cities.Of(lord))
        {
            if (!Cities.Covers(row, place.X, place.Y))
                continue;
            // Cities without buildings have no courtyard.
            if (lord.City(row.Text("city uid")) is { } city && city.Uid != army.Text("CityUID"))
                Show(player, army, city);
        }
    }

    static void Show(Player player, Thing army, Thing city)
    {
        if (Armies.HeroesOf(player, army).FirstOrDefault() is not { } chief)
            return;
        city.Table(Shown)
            .Add(
                ("army uid", army.Uid),
                ("hero id", chief.Text("Config")),
                ("player uid", player.Uid),
                ("owner city uid", army.Text("CityUID")),
                ("level", chief.Int("Level")),
                ("grade", chief.Int("Stage")),
                ("soldiers", army.Int("TotalCount")),
                ("name", player.Name)
            );
    }

    /// <summary>Removes an army from the city that it has guarded.</summary>
    public static void Leave(Player player, Thing army)
    {
        foreach (var (city, row) in Of(player).Where(guest => guest.Row.Text("army uid") == army.Uid))
            city.Table(Shown).Remove(row);
    }

    /// <summary>Updates the player's name beside their armies in the courtyards of other cities.</summary>
    public static void UpdateName(Player player)
    {
        foreach (var (_, row) in Of(player))
            row["name"] = player.Name;
    }

    /// <summary>
    /// Returns the player's armies that are shown in courtyards of other cities. It searches all cities, because a city
    /// may have moved since the army came.
    /// </summary>
    static (Thing City, Row Row)[] Of(Player player) =>
        [
            .. from lord in player.World.Players
            from city in lord.Own(Schema.CityOwner)
            from row in city.Table(Shown).Rows
            where row.Text("player uid") == player.Uid
            select (city, row),
        ];
}
