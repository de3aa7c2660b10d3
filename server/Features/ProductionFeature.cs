using Common;
using Server.World;

namespace Server.Features;

/// <summary>What the fields and mills of all cities bring in each minute, up to what the stores hold.</summary>
sealed class ProductionFeature(LocalServer server) : IFeature
{
    const int MinutesOfHour = 60, SecondsOfMinute = 60, Storage = 14;
    const int TenThousand = 10000;

    /// <summary>By kind of resource, from 1 on: its fields, the table of what they bring, the column of the stores, and what buffs call it.</summary>
    static readonly (int Field, string Table, string Store, string Bonus)[] kinds =
    [
        (51, "FarmlandDetail", "MaxCrop", "CropOutputAdd"), (52, "MillDetail", "MaxWood", "WoodOutputAdd"),
        (53, "MetalDetail", "MaxMetal", "MetalOutputAdd"), (54, "StoneDetail", "MaxStone", "StoneOutputAdd"),
    ];

    long lastMinute;

    public void Register(Router router) => router.EverySecond(now =>
    {
        var minute = now / SecondsOfMinute;
        var passed = lastMinute == 0 ? 0 : minute - lastMinute;
        lastMinute = minute;
        if (passed <= 0) return;
        foreach (var player in server.World.Players)
            foreach (var stock in player.Thing.Table("resource_rec").Rows)
                if (stock.Long("amount") < stock.Long("maximum"))
                    Purse.Give(player.Thing, stock.Int("resource type"), stock.Int("increment") * passed / MinutesOfHour);
    });

    /// <summary>To be called whenever a building reaches another level, and when a buff begins or ends.</summary>
    public void Recount(Player player)
    {
        var buildings = player.Own(Schema.CityOwner).SelectMany(city => city.Table("BuildingIndexRec").Rows).Where(row => row.Int("level") > 0).ToList();
        for (var kind = 1; kind <= kinds.Length; kind++)
        {
            var (field, table, store, name) = kinds[kind - 1];
            var fields = Sum(field, table, "Output");
            var buffs = buildings.Where(row => row.Int("building type") == field).GroupBy(row => row.Table.Owner.Uid)
                .Sum(city => (int)(city.Sum(row => Of(table, row, "Output")) * server.Rules.BuffBonus(player, city.Key, name)));
            var bonus = GameTables.Get("ResPercentBuild").Find("ResType", kind) is { } mill ? Percent(mill.Int("BuildID")) : 0;
            var stock = Purse.Stock(player.Thing, kind);
            stock["maximum"] = Sum(Storage, "StorageDetail", store);
            stock["base increment"] = fields;
            stock["city increment"] = stock["increment"] = fields + fields * bonus / TenThousand + buffs;
        }

        int Sum(int type, string table, string column) => buildings.Where(row => row.Int("building type") == type)
            .Sum(row => Of(table, row, column));

        static int Of(string table, Row building, string column) => GameTables.Get(table).Find("Level", building.Int("level"))?.Int(column) ?? 0;

        int Percent(int type) => buildings.Where(row => row.Int("building type") == type)
            .Sum(row => GameTables.Get("PercentBuild").Rows.FirstOrDefault(step => step.Int("PercentBuildID") == type && step.Int("BuildLevel") == row.Int("level"))?.Int("Percent") ?? 0);
    }
}
