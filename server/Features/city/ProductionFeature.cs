using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The production of cities and land, which is added each minute, up to the capacity of the stores, and what soldiers
/// consume.
/// </summary>
sealed class ProductionFeature(LocalServer server) : IFeature
{
    const int MinutesOfHour = 60;
    const int SecondsOfMinute = 60;
    const int TenThousand = 10000;

    /// <summary>The number of soldiers in heroes' armies whose consumption per hour is in the tables.</summary>
    const int UnitSize = 1000;

    /// <summary>
    /// A resource: the type of its fields, the table with their output, the column with the stores' capacity, and the
    /// name of its buff.
    /// </summary>
    sealed record Kind(BuildType Field, string Table, string Store, string Bonus);

    /// <summary>All resources, in the order of their numbers, which start at 1.</summary>
    static readonly Kind[] kinds =
    [
        new(BuildType.BUILD_TYPE_FARMLAND, "FarmlandDetail", "MaxCrop", "CropOutputAdd"),
        new(BuildType.BUILD_TYPE_Mill, "MillDetail", "MaxWood", "WoodOutputAdd"),
        new(BuildType.BUILD_TYPE_METAL, "MetalDetail", "MaxMetal", "MetalOutputAdd"),
        new(BuildType.BUILD_TYPE_STONE, "StoneDetail", "MaxStone", "StoneOutputAdd"),
    ];

    readonly SpreadWork<Player> harvesting = new();

    /// <summary>The minute before the current one, for players who have never had a harvest of their own.</summary>
    long before;

    public void Register(Router router) =>
        router.EverySecond(now =>
        {
            var calendar = server.World.Only("calendar");
            var minute = now / SecondsOfMinute;
            if (calendar.Long("minute") != minute)
            {
                before = calendar.Long("minute");
                if (before > 0)
                    harvesting.Begin(server.World.Players);
                calendar["minute"] = minute;
            }
            foreach (var player in harvesting.Next())
            {
                // Count all minutes since the last harvest, because production goes on while the server isn't running.
                var passed = minute - (player.Thing.Long("harvest") is > 0 and var last ? last : before);
                player.Thing["harvest"] = minute;
                if (passed <= 0)
                    continue;
                CountConsumption(player);
                foreach (var stock in player.Thing.Table("resource_rec").Rows)
                {
                    var more = stock.Int("increment") - stock.Int("consumption per hour");
                    if (more > 0 && stock.Long("amount") >= stock.Long("maximum"))
                        continue;
                    var grown = more * passed + stock.Int("sixtieths");
                    stock["sixtieths"] = grown % MinutesOfHour;
                    if (grown > 0)
                        Purse.Give(player, stock.Int("resource type"), grown / MinutesOfHour);
                    else
                        Purse.TakeAway(
                            player,
                            stock.Int("resource type"),
                            Math.Min(-grown / MinutesOfHour, stock.Long("amount"))
                        );
                }
            }
        });

    /// <summary>
    /// Calculates what the player's soldiers consume in an hour, both the reserves in the cities and those whom heroes
    /// lead.
    /// </summary>
    static void CountConsumption(Player player)
    {
        var used = new long[kinds.Length + 1];
        foreach (var hero in player.Own(Schema.HeroOwner))
            if (hero.Int("SoldierCount") is > 0 and var soldiers)
                foreach (var (kind, amount) in Soldiers.LevelOf(hero.Int("SoldierLvType")).Pairs("SoldierConsume"))
                    used[int.Parse(kind)] += amount * soldiers;
        var reserves = player
            .Own(Schema.CityOwner)
            .Sum(static city => Enumerable.Range(0, Reserves.Classes).Sum(kind => Reserves.Count(city, kind)));
        for (var kind = Purse.Crop; kind < used.Length; kind++)
            Purse.Stock(player, kind)["consumption per hour"] =
                used[kind] / UnitSize + (kind == Purse.Crop ? Recruits.Eaten(reserves) : 0);
    }

    /// <summary>
    /// Calculates production and capacity again. Must be called when a building reaches a level, land changes hands, or
    /// a buff begins or ends.
    /// </summary>
    public void Recount(Player player)
    {
        for (var kind = 1; kind <= kinds.Length; kind++)
        {
            var resource = kinds[kind - 1];
            int most = 0;
            int total = 0;
            foreach (var city in player.Own(Schema.CityOwner))
            {
                var inBranch = BuildingEffects.IsBranch(player, city);
                var fields = Sum(city, resource.Field, BuildingKinds.Table(resource.Table, inBranch), "Output");
                var room = Sum(
                    city,
                    BuildType.BUILD_TYPE_STORAGE,
                    BuildingKinds.Table("StorageDetail", inBranch),
                    resource.Store
                );
                var ofBuffs = (int)(fields * server.Rules.BuffBonus(player, city.Uid, resource.Bonus));
                var hourly = fields + fields * MillPercent(city, kind) / TenThousand + ofBuffs;
                var yields = city.Table("city_base_res_rec");
                var row = yields.RowBy("resource type", kind) ?? yields.Add(("resource type", kind));
                row["amount"] = fields;
                row["limit"] = room;
                row["earlier total"] = hourly;
                most = most + room;
                total = total + hourly;
            }
            var stock = Purse.Stock(player, kind);
            stock["maximum"] = most;
            var land = Fields.YieldOf(player, kind);
            var allied = FamousCities.YieldOf(server, player, kind);
            stock["base increment"] = allied;
            stock["land increment"] = land;
            stock["city increment"] = total;
            stock["increment"] = allied + land + total;
        }
    }

    /// <summary>Returns what a city's mill adds to the output of its fields, in ten-thousandths.</summary>
    public static int MillPercent(Thing city, int kind)
    {
        if (GameTables.Get("ResPercentBuild").Find("ResType", kind)?.Int("BuildID") is not { } type)
            return 0;
        if (city.Table("BuildingIndexRec").RowBy("building type", type) is not { } mill)
            return 0;
        var level = mill.Int("level");
        var row = GameTables
            .Get("PercentBuild")
            .Rows.FirstOrDefault(step => step.Int("PercentBuildID") == type && step.Int("BuildLevel") == level);
        return row?.Int("Percent") ?? 0;
    }

    static int Sum(Thing city, BuildType type, string table, string column) =>
        city.Table("BuildingIndexRec")
            .Rows.Where(row => row.Int("building type") == (int)type && row.Int("level") > 0)
            .Sum(row => GameTables.Get(table).Find("Level", row.Int("level"))?.Int(column) ?? 0);
}
