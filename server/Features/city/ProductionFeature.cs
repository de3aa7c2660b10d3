using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The production of cities and land, which is added each minute, up to the capacity of the stores, and what soldiers
/// consume.
/// </summary>
sealed class ProductionFeature(LocalServer server) : IFeature
{
    const int MinutesPerHour = 60;

    /// <summary>The bonus of a mill that doubles the output.</summary>
    const int FullMillBonus = 10_000;

    /// <summary>The tables contain the consumption per hour of this many soldiers.</summary>
    const int SoldiersOfTable = 1000;

    /// <param name="Field">The building that produces the resource.</param>
    /// <param name="OutputTable">The table with the output of the fields.</param>
    /// <param name="CapacityColumn">The column with the capacity of the stores.</param>
    /// <param name="Buff">The name of the bonus for the output, as buffs and technologies have it.</param>
    sealed record Resource(BuildType Field, string OutputTable, string CapacityColumn, string Buff);

    /// <summary>All resources, sorted by their numbers, which start at 1.</summary>
    static readonly Resource[] resources =
    [
        new(BuildType.BUILD_TYPE_FARMLAND, "FarmlandDetail", "MaxCrop", "CropOutputAdd"),
        new(BuildType.BUILD_TYPE_Mill, "MillDetail", "MaxWood", "WoodOutputAdd"),
        new(BuildType.BUILD_TYPE_METAL, "MetalDetail", "MaxMetal", "MetalOutputAdd"),
        new(BuildType.BUILD_TYPE_STONE, "StoneDetail", "MaxStone", "StoneOutputAdd"),
    ];

    /// <summary>The players who haven't received their production up to the current minute yet.</summary>
    readonly SpreadWork<Player> waitingPlayers = new();

    /// <summary>
    /// The last minute before the current one in which players got their production, counted since 1970.
    /// </summary>
    long previousMinute;

    public void Register(Router router)
    {
        router.AtStart(CorrectYieldsOfLand);
        router.EverySecond(now =>
        {
            var calendar = server.World.Only<Calendar>();
            var minute = now / TimeSpan.SecondsPerMinute;
            if (calendar.Minute != minute)
            {
                previousMinute = calendar.Minute;
                if (previousMinute > 0)
                    waitingPlayers.Begin(server.World.Players);
                calendar.Minute = minute;
            }
            foreach (var player in waitingPlayers.Next())
                Produce(player, minute);
        });
    }

    /// <summary>Corrects worlds from older versions, in which land had other yields.</summary>
    void CorrectYieldsOfLand()
    {
        foreach (var player in server.World.Players)
        {
            var hasChanged = false;
            foreach (var field in Fields.Of(player))
            {
                var yield = Fields.FindRow(field.ResourceType, field.Level)?.Output ?? field.BaseYield;
                hasChanged |= yield != field.BaseYield;
                field.BaseYield = yield;
            }
            if (hasChanged)
                UpdateProduction(player);
        }
    }

    /// <summary>
    /// Adds the production of all minutes since the last time, because it goes on while the server isn't running.
    /// </summary>
    void Produce(Player player, long minute)
    {
        var lastMinute = player.Role.Harvest;
        // New players have never received anything, so count from the last minute in which the others did.
        if (lastMinute <= 0)
            lastMinute = previousMinute;
        player.Role.Harvest = minute;
        var minutes = minute - lastMinute;
        if (minutes <= 0)
            return;
        UpdateConsumption(player);
        foreach (var stock in player.Role.Resources)
        {
            var perHour = stock.Increment - stock.ConsumptionPerHour;
            if (perHour > 0 && stock.Amount >= stock.Maximum)
                continue;
            // Amounts below one unit are kept for the next minute, in sixtieths.
            var sixtieths = perHour * minutes + stock.Sixtieths;
            stock.Sixtieths = (int)(sixtieths % MinutesPerHour);
            var kind = stock.ResourceType;
            var amount = sixtieths / MinutesPerHour;
            if (sixtieths > 0)
                Purse.Give(player, kind, amount);
            else
                Purse.TakeAway(player, kind, Math.Min(-amount, stock.Amount));
        }
    }

    /// <summary>
    /// Calculates what the player's soldiers consume in an hour, both the reserves in the cities and those whom heroes
    /// lead.
    /// </summary>
    static void UpdateConsumption(Player player)
    {
        var usedByArmies = new long[resources.Length + 1];
        foreach (var hero in player.Own<Hero>())
        {
            if (hero.SoldierCount <= 0)
                continue;
            foreach (var (kind, amount) in Soldiers.LevelOf(hero.SoldierLvType).SoldierConsume)
                usedByArmies[int.Parse(kind)] += amount * hero.SoldierCount;
        }
        var reserves = player.Own<City>().Sum(Reserves.CountAll);
        for (var kind = Purse.Crop; kind < usedByArmies.Length; kind++)
        {
            var consumption = usedByArmies[kind] / SoldiersOfTable;
            if (kind == Purse.Crop)
                consumption += Recruits.CropEaten(reserves);
            Purse.Stock(player, kind).ConsumptionPerHour = (int)consumption;
        }
    }

    /// <summary>
    /// Calculates production and capacity again. Must be called after a change of anything that they depend on, such
    /// as buildings, land, buffs or technologies.
    /// </summary>
    public void UpdateProduction(Player player)
    {
        for (var kind = 1; kind <= resources.Length; kind++)
        {
            var capacityOfCities = 0;
            var yieldOfCities = 0;
            foreach (var city in player.Own<City>())
            {
                var (yieldOfCity, capacityOfCity) = UpdateCity(player, city, kind);
                yieldOfCities += yieldOfCity;
                capacityOfCities += capacityOfCity;
            }
            var stock = Purse.Stock(player, kind);
            stock.Maximum = capacityOfCities;
            var yieldOfLand = Fields.YieldOf(player, kind);
            var yieldOfAlliance = FamousCities.YieldOf(server, player, kind);
            stock.BaseIncrement = yieldOfAlliance;
            stock.LandIncrement = yieldOfLand;
            stock.CityIncrement = yieldOfCities;
            stock.Increment = yieldOfAlliance + yieldOfLand + yieldOfCities;
        }
    }

    /// <summary>
    /// Calculates how much of a resource a city produces in an hour with all bonuses, and how much it can store.
    /// </summary>
    (int Yield, int Capacity) UpdateCity(Player player, City city, int kind)
    {
        var resource = resources[kind - 1];
        var isBranch = BuildingEffects.IsBranch(player, city);
        var outputTable = BuildingKinds.Table(resource.OutputTable, isBranch);
        var storageTable = BuildingKinds.Table("StorageDetail", isBranch);
        var output = SumOf(city, resource.Field, outputTable, "Output");
        var bonusOfMill = output * BuildingEffects.MillBonus(city, kind) / FullMillBonus;
        var bonusOfBuffs = (int)(output * server.Rules.BuffBonus(player, city.Uid, resource.Buff));
        var production = city.Productions.Find(production => production.ResourceType == kind)
            ?? city.Productions.Add(new() { ResourceType = kind });
        production.Amount = output;
        production.Limit = SumOf(city, BuildType.BUILD_TYPE_STORAGE, storageTable, resource.CapacityColumn);
        // In spite of its name, this column contains the current total.
        production.EarlierTotal = output + bonusOfMill + bonusOfBuffs;
        return (production.EarlierTotal, production.Limit);
    }

    /// <summary>Adds up the values of a column for the levels of all buildings of a kind.</summary>
    static int SumOf(City city, BuildType type, string table, string column) =>
        city
            .Buildings.Where(building => building.BuildingType == type && building.Level > 0)
            .Sum(building => GameTables.Get(table).Find("Level", building.Level)?.Int(column) ?? 0);
}
