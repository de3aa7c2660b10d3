using Common;

namespace Server;

// The rows of tables in content/tables/lotteries. Comments in the .xml files there explain the less obvious columns.

/// <summary>The wheel for each kind of ticket, with its fields in the order of the circle.</summary>
[Table("DrawRollsKind")]
public sealed class DrawRollsKindConfig : PlainRow
{
    public int BuyTimes => Int("BuyTimes");
    public bool CanBuy => Bool("CanBuy");
    public string ItemID => this["ItemID"];
    public string[] Items => List("Items");
    public int Price => Int("Price");
}

/// <summary>The fields of the wheels.</summary>
[Table("DrawRollsMain")]
public sealed class DrawRollsMainConfig : PlainRow
{
    public int ID => Int("ID");
    public string[] Items => List("Items");
    public int Num => Int("Num");
    public string RewardType => this["RewardType"];
}

/// <summary>The chances of the items, for fields whose prize is one of several.</summary>
[Table("LotteryItemRule")]
public sealed class LotteryItemRuleConfig : PlainRow
{
    public string Item => this["Item"];
    public string RewardType => this["RewardType"];
    public float Weight => Float("Weight");
}

/// <summary>How likely each field of a wheel is.</summary>
[Table("LotteryRule")]
public sealed class LotteryRuleConfig : PlainRow
{
    public float Weight => Float("Weight");
}
