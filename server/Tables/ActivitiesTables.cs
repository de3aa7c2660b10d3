using Common;

namespace Server;

// The rows of tables in content/tables/activities. The .xml files there explain the columns.

[Table("Activity")]
public sealed class ActivityConfig : PlainRow
{
    public int Days => Int("Days");
    public string Desc => this["Desc"];
    public int ID => Int("ID");
    public string Name => this["Name"];
    public int Type => Int("Type");
}

/// <summary>Goods that the stall at the fair sells for silver.</summary>
[Table("LimitShop")]
public sealed class LimitShopConfig : PlainRow
{
    public string Desc => this["Desc"];
    public int Discount => Int("Discount");
    public int ID => Int("ID");
    public IEnumerable<(string Name, long Value)> Items => Pairs("Items");
    public string Name => this["Name"];
    public int Price => Int("Price");
    public int Recommend => Int("Recommend");
    public int Times => Int("Times");
    public int Turn => Int("Turn");
}
