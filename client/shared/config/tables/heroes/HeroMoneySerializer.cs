using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The prices of upgrades that depend on the quality of the hero.</summary>
public sealed class HeroMoneySerializer : Serializer<HeroMoneyInfo>, ITableFile
{
    public static string FileName => "HeroMoney";

    Dictionary<int, HeroMoneyInfo>? byMoneyID;

    public HeroMoneyInfo? GetHeroMoney(int moneyID) => mArrays.Find(ref byMoneyID, moneyID, static row => row.MoneyID);

    /// <summary>Returns the price of an upgrade for heroes of one quality, or null.</summary>
    /// <param name="clr">The quality of the hero, from 3 to 6.</param>
    public II_ItemInfo? GetHeroMoney(int moneyID, int clr) =>
        clr switch
        {
            3 => GetHeroMoney(moneyID)?.ThreeColorMoney,
            4 => GetHeroMoney(moneyID)?.FourColorMoney,
            5 => GetHeroMoney(moneyID)?.FiveColorMoney,
            6 => GetHeroMoney(moneyID)?.SixColorMoney,
            _ => null,
        };
}

/// <summary>The prices of an upgrade, by the quality of the hero.</summary>
[MemoryPackable]
public sealed partial class HeroMoneyInfo
{
    public int ID { get; set; }

    /// <summary>The id of the upgrade to which the prices belong.</summary>
    public int MoneyID { get; set; }

    /// <summary>The price for heroes of quality 3: 1 copper or 2 silver, with the amount.</summary>
    public II_ItemInfo? ThreeColorMoney { get; set; }

    /// <summary>The price for heroes of quality 4: 1 copper or 2 silver, with the amount.</summary>
    public II_ItemInfo? FourColorMoney { get; set; }

    /// <summary>The price for heroes of quality 5: 1 copper or 2 silver, with the amount.</summary>
    public II_ItemInfo? FiveColorMoney { get; set; }

    /// <summary>The price for heroes of quality 6: 1 copper or 2 silver, with the amount.</summary>
    public II_ItemInfo? SixColorMoney { get; set; }
}
