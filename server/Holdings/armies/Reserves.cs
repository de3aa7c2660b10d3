using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The soldiers who wait in a city until an army needs them. Their classes are 0 infantry, 1 cavalry and 2 archers.
/// </summary>
public static class Reserves
{
    public const int Classes = Recruits.Classes;

    /// <summary>
    /// The city's properties with the bonuses for its camps. For each class of soldiers, these make the training faster
    /// and cheaper and the camps larger.
    /// </summary>
    public static readonly string[] Bonuses =
    [
        .. from soldiers in new string[] { "Inf", "Cav", "Arc" }
        from bonus in new string[] { "SpeedAdd", "CostRed", "ExtLimit" }
        select $"{soldiers}Recruit{bonus}",
    ];

    public static long Count(City city, int soldiers) => Stock(city, soldiers).Amount;

    /// <summary>Adds soldiers who return or are a reward. There is room for them even if the camps are full.</summary>
    public static void Add(City city, int soldiers, long count)
    {
        if (count != 0)
            Stock(city, soldiers).Amount += count;
    }

    /// <summary>
    /// Moves all reserves to another city, together with soldiers who are still being trained, because the player has
    /// paid for them.
    /// </summary>
    public static void Move(City city, City other)
    {
        for (var soldiers = 0; soldiers < Classes; soldiers++)
            Add(other, soldiers, Count(city, soldiers));
        foreach (var order in city.Recruitments)
            Add(other, Recruits.ClassOf(order.BuildingType), order.Count);
    }

    /// <summary>Returns the reserves that an army can use: those of the city or the fort in which it lives.</summary>
    public static long CountFor(Player player, Army army, int soldiers) =>
        Forts.HomeOf(player, army) is { } fort ? Forts.Amount(fort, Recruits.ReserveOf(soldiers))
        : player.City(army.CityUID) is { } city ? Count(city, soldiers)
        : 0;

    public static void TakeFor(Player player, Army army, int soldiers, long count)
    {
        if (Forts.HomeOf(player, army) is { } fort)
            Forts.Add(fort, Recruits.ReserveOf(soldiers), -count);
        else
            Add(player.City(army.CityUID)!, soldiers, -count);
    }

    /// <summary>Returns how many more soldiers the camps of a city can train.</summary>
    public static long Room(City city, int soldiers)
    {
        int[] bonuses = [city.InfRecruitExtLimit, city.CavRecruitExtLimit, city.ArcRecruitExtLimit];
        return Math.Max(0, Stock(city, soldiers).Maximum + bonuses[soldiers] - Count(city, soldiers));
    }

    /// <summary>Updates the room in the camps. Call it after a camp has changed.</summary>
    public static void UpdateRoom(City city)
    {
        for (var soldiers = 0; soldiers < Classes; soldiers++)
            Stock(city, soldiers).Maximum = city
                .Buildings.Where(camp => Recruits.ClassOf((int)camp.BuildingType) == soldiers)
                .Sum(static camp => (long)(Camps.Level((int)camp.BuildingType, camp.Level)?.MaxCount ?? 0));
    }

    static CityReservesRow Stock(City city, int soldiers)
    {
        var kind = Recruits.ReserveOf(soldiers);
        return city.Reserves.Find(reserves => reserves.ResourceType == kind)
            ?? city.Reserves.Add(new() { ResourceType = kind });
    }
}

/// <summary>The buildings that train reserves.</summary>
public static class Camps
{
    public static RecruitingRedifConfig? Level(int building, int level) =>
        GameTables
            .Get<RecruitingRedifConfig>()
            .Rows.FirstOrDefault(row =>
                row.RedifType % BuildingKinds.BranchOffset == building % BuildingKinds.BranchOffset
                && row.Level == level
            );
}
