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

    public static long Count(Thing city, int soldiers) => Stock(city, soldiers).Long("amount");

    /// <summary>Adds soldiers who return or are a reward. There is room for them even if the camps are full.</summary>
    public static void Add(Thing city, int soldiers, long count)
    {
        if (count != 0)
            Stock(city, soldiers)["amount"] = Count(city, soldiers) + count;
    }

    /// <summary>
    /// Moves all reserves to another city, together with soldiers who are still being trained, because the player has
    /// paid for them.
    /// </summary>
    public static void Move(Thing city, Thing other)
    {
        for (var soldiers = 0; soldiers < Classes; soldiers++)
            Add(other, soldiers, Count(city, soldiers));
        foreach (var order in city.Table(RecordNameDefine.BUILDING_RECRUIT_RECORD).Rows)
            Add(other, Recruits.ClassOf(order.Int("building type")), order.Int("count"));
    }

    /// <summary>Returns the reserves that an army can use: those of the city or the fort in which it lives.</summary>
    public static long CountFor(Player player, Thing army, int soldiers) =>
        Forts.HomeOf(player, army) is { } fort ? Forts.Amount(fort, Recruits.ReserveOf(soldiers))
        : player.City(army.Text("CityUID")) is { } city ? Count(city, soldiers)
        : 0;

    public static void TakeFor(Player player, Thing army, int soldiers, long count)
    {
        if (Forts.HomeOf(player, army) is { } fort)
            Forts.Add(fort, Recruits.ReserveOf(soldiers), -count);
        else
            Add(player.City(army.Text("CityUID"))!, soldiers, -count);
    }

    /// <summary>Returns how many more soldiers the camps of a city can train.</summary>
    public static long Room(Thing city, int soldiers)
    {
        string[] buffs = ["InfRecruitExtLimit", "CavRecruitExtLimit", "ArcRecruitExtLimit"];
        return Math.Max(0, Stock(city, soldiers).Long("maximum") + city.Int(buffs[soldiers]) - Count(city, soldiers));
    }

    /// <summary>Updates the room in the camps. Call it after a camp has changed.</summary>
    public static void UpdateRoom(Thing city)
    {
        for (var soldiers = 0; soldiers < Classes; soldiers++)
            Stock(city, soldiers)["maximum"] = city.Table(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE)
                .Rows.Where(camp => Recruits.ClassOf(camp.Int("building type")) == soldiers)
                .Sum(static camp =>
                    (long)(Camps.Level(camp.Int("building type"), camp.Int("level"))?.Int("MaxCount") ?? 0)
                );
    }

    static Row Stock(Thing city, int soldiers)
    {
        var stock = city.Table(RecordNameDefine.RECORDNAME_CITY_RESOURCE_REC);
        return stock.RowBy("resource type", Recruits.ReserveOf(soldiers))
            ?? stock.Add(("resource type", Recruits.ReserveOf(soldiers)));
    }
}

/// <summary>The buildings that train reserves.</summary>
public static class Camps
{
    public static PlainRow? Level(int building, int level) =>
        GameTables
            .Get("RecruitingRedif")
            .Rows.FirstOrDefault(row =>
                row.Int("RedifType") % BuildingKinds.BranchOffset == building % BuildingKinds.BranchOffset
                && row.Int("Level") == level
            );
}
