using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>Soldiers who wait in a city until an army needs them. Their classes are those of heroes: 0 on foot, 1 riders, 2 archers.</summary>
public static class Reserves
{
    public const int Classes = 3;
    /// <summary>Properties of a city: what makes its camps faster, cheaper and larger.</summary>
    public static readonly string[] Bonuses = [.. from soldiers in (string[])["Inf", "Cav", "Arc"] from bonus in (string[])["SpeedAdd", "CostRed",
        "ExtLimit"] select $"{soldiers}Recruit{bonus}"];
    public static long Count(Thing city, int soldiers) => Stock(city, soldiers).Long("amount");

    /// <summary>Whoever comes home or was given finds a bed, however full the camps are.</summary>
    public static void Add(Thing city, int soldiers, long count)
    {
        if (count != 0) Stock(city, soldiers)["amount"] = Count(city, soldiers) + count;
    }

    /// <summary>All leave a city for another one. Recruits who are still in training go with them: they are paid for.</summary>
    public static void Move(Thing city, Thing other)
    {
        for (var soldiers = 0; soldiers < Classes; soldiers++) Add(other, soldiers, Count(city, soldiers));
        foreach (var order in city.Table("BuildingRecruitRec").Rows) Add(other, Recruits.ClassOf(order.Int("building type")), order.Int("count"));
    }

    /// <summary>Where an army lives: in its city, or in a fort.</summary>
    public static long CountFor(Player player, Thing army, int soldiers) =>
        Forts.HomeOf(player, army) is { } fort ? Forts.Amount(fort, Recruits.ReserveOf(soldiers))
            : player.City(army.Text("CityUID")) is { } city ? Count(city, soldiers) : 0;

    public static void TakeFor(Player player, Thing army, int soldiers, long count)
    {
        if (Forts.HomeOf(player, army) is { } fort) Forts.Add(fort, Recruits.ReserveOf(soldiers), -count);
        else Add(player.City(army.Text("CityUID"))!, soldiers, -count);
    }

    /// <summary>How many more recruits the city's camps can train.</summary>
    public static long Room(Thing city, int soldiers)
    {
        string[] buffs = ["InfRecruitExtLimit", "CavRecruitExtLimit", "ArcRecruitExtLimit"];
        return Math.Max(0, Stock(city, soldiers).Long("maximum") + city.Int(buffs[soldiers]) - Count(city, soldiers));
    }

    /// <summary>After a camp has changed.</summary>
    public static void Recount(Thing city)
    {
        for (var soldiers = 0; soldiers < Classes; soldiers++)
            Stock(city, soldiers)["maximum"] = city.Table("BuildingIndexRec").Rows.Where(camp => Recruits.ClassOf(camp.Int("building type")) == soldiers)
                .Sum(static camp => (long)(Camps.Level(camp.Int("building type"), camp.Int("level"))?.Int("MaxCount") ?? 0));
    }

    static Row Stock(Thing city, int soldiers)
    {
        var stock = city.Table("city_resource_rec");
        return stock.RowBy("resource type", Recruits.ReserveOf(soldiers)) ?? stock.Add(("resource type", Recruits.ReserveOf(soldiers)));
    }
}

/// <summary>The buildings that train reserves.</summary>
public static class Camps
{
    const int OfBranchCities = 100;

    public static PlainRow? Level(int building, int level) =>
        GameTables.Get("RecruitingRedif").Rows.FirstOrDefault(row => row.Int("RedifType") % OfBranchCities == building % OfBranchCities
            && row.Int("Level") == level);
}
