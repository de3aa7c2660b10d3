using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The soldiers who wait in a city until an army needs them.</summary>
public static class Reserves
{
    public static long Count(City city, SoldierClass soldierClass) => Stock(city, soldierClass).Amount;

    /// <summary>Returns the reserves of all classes together.</summary>
    public static long CountAll(City city) => Recruits.Classes.Sum(soldierClass => Count(city, soldierClass));

    /// <summary>Adds soldiers, even if the camps are full. A negative number removes them.</summary>
    public static void Add(City city, SoldierClass soldierClass, long count)
    {
        if (count != 0)
            Stock(city, soldierClass).Amount += count;
    }

    /// <summary>
    /// Moves all reserves to another city, together with soldiers who are still being trained, because the player has
    /// paid for them.
    /// </summary>
    public static void Move(City city, City other)
    {
        foreach (var soldierClass in Recruits.Classes)
            Add(other, soldierClass, Count(city, soldierClass));
        foreach (var order in city.Recruitments)
            Add(other, order.SoldierClass, order.Count);
    }

    /// <summary>Returns the reserves that an army can use: those of the city or the fort in which it lives.</summary>
    public static long CountFor(Player player, Army army, SoldierClass soldierClass) =>
        Forts.FortOf(player, army) is { } fort ? Forts.Amount(fort, Recruits.ReserveOf(soldierClass))
        : player.City(army.CityUID) is { } city ? Count(city, soldierClass)
        : 0;

    public static void TakeFor(Player player, Army army, SoldierClass soldierClass, long count)
    {
        if (Forts.FortOf(player, army) is { } fort)
            Forts.Add(fort, Recruits.ReserveOf(soldierClass), -count);
        else
            Add(player.City(army.CityUID)!, soldierClass, -count);
    }

    /// <summary>Returns how many more reserves of a class the city's camps can hold.</summary>
    public static long Room(City city, SoldierClass soldierClass)
    {
        var maximum = Stock(city, soldierClass).Maximum + Camps.BonusesOf(city, soldierClass).Capacity;
        return Math.Max(0, maximum - Count(city, soldierClass));
    }

    /// <summary>Updates how many reserves the camps can hold. Call it after a camp has changed.</summary>
    public static void UpdateCapacity(City city)
    {
        foreach (var soldierClass in Recruits.Classes)
            Stock(city, soldierClass).Maximum = city
                .Buildings.Where(camp => Recruits.ClassOf((int)camp.BuildingType) == soldierClass)
                .Sum(static camp => (long)(Camps.Level(camp.BuildingType, camp.Level)?.MaxCount ?? 0));
    }

    static CityReservesRow Stock(City city, SoldierClass soldierClass)
    {
        var kind = Recruits.ReserveOf(soldierClass);
        return city.Reserves.Find(reserves => reserves.ResourceType == kind)
            ?? city.Reserves.Add(new() { ResourceType = kind });
    }
}

/// <summary>The buildings that train reserves.</summary>
public static class Camps
{
    /// <summary>
    /// The city's properties with the values of <see cref="CampBonuses"/>, for all classes of soldiers.
    /// </summary>
    public static readonly string[] Bonuses =
    [
        .. from soldierClass in new string[] { "Inf", "Cav", "Arc" }
        from bonus in new string[] { "SpeedAdd", "CostRed", "ExtLimit" }
        select $"{soldierClass}Recruit{bonus}",
    ];

    public static CampBonuses BonusesOf(City city, SoldierClass soldierClass) =>
        soldierClass switch
        {
            SoldierClass.Infantry => new(city.InfRecruitSpeedAdd, city.InfRecruitCostRed, city.InfRecruitExtLimit),
            SoldierClass.Cavalry => new(city.CavRecruitSpeedAdd, city.CavRecruitCostRed, city.CavRecruitExtLimit),
            _ => new(city.ArcRecruitSpeedAdd, city.ArcRecruitCostRed, city.ArcRecruitExtLimit),
        };

    public static RecruitingRedifConfig? Level(BuildType building, int level) =>
        GameTables
            .Get<RecruitingRedifConfig>()
            .Rows.FirstOrDefault(row => row.RedifType == BuildingKinds.InMainCity((int)building) && row.Level == level);
}
