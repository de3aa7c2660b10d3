using Common;

namespace Server;

// The rows of tables in content/tables/profile. Comments in the .xml files there explain the less obvious columns.

/// <summary>The rewards for giving a medal or alliance orders to the alliance.</summary>
[Table("DonateAward")]
public sealed class DonateAwardConfig : PlainRow
{
    public int Contribution => Int("Contribution");
    public int DropID => Int("DropID");
    public long GuildExp => Long("GuildExp");
}

/// <summary>Frames for portraits.</summary>
[Table("HeadFrame")]
public sealed class HeadFrameConfig : PlainRow
{
    public string[] Buff => List("Buff");
    public int ID => Int("ID");
    public CapitalType MoneyType => (CapitalType)Int("MoneyType");

    /// <summary>The text key of the name, and the id of the item that contains the frame, if there is one.</summary>
    public string Name => this["Name"];
    public HeadFrameObainType ObtainType => (HeadFrameObainType)Int("ObtainType");
    public int Price => Int("Price");
}

/// <summary>The price for giving a medal to a friend, by the quality of the medal.</summary>
[Table("MedalGiftCost")]
public sealed class MedalGiftCostConfig : PlainRow
{
    public long GiftCost => Long("GiftCost");

    /// <summary>The currency of the price, see <see cref="MedalRules.MoneyOf"/>.</summary>
    public int GiftCostTYPE => Int("GiftCostTYPE");
}

/// <summary>The effects of medals while their owner displays them.</summary>
[Table("MedalInfo")]
public sealed class MedalInfoConfig : PlainRow
{
    public string BuffID => this["buffID"];
}

/// <summary>The requirements of each rank.</summary>
[Table("NobilityConf")]
public sealed class NobilityConf : PlainRow
{
    /// <summary>The damage to walls that the player must have done.</summary>
    public int AtkCityValue => Int("AtkCityValue");

    /// <summary>How many cities of <see cref="CityLevelLimit"/> the player must have.</summary>
    public int CityAmountLimit => Int("CityAmountLimit");
    public int CityLevelLimit => Int("CityLevelLimit");

    /// <summary>The exploit that the player must have earned.</summary>
    public int ExploitMaxLimit => Int("ExploitMaxLimit");

    /// <summary>Whether the player's alliance must have the rank in <see cref="GuildState"/>.</summary>
    public bool GuildLimit => Bool("GuildLimit");
    public int GuildState => Int("GuildState");

    /// <summary>
    /// The resources that players get with the honour that has the same number as this rank, by their id in
    /// "CityPropPack".
    /// </summary>
    public string HonourNobilityBuff => this["HonourNobilityBuff"];

    /// <summary>The bonuses of the rank, by their id in "CityPropPack".</summary>
    public string NobilityBuff => this["NobilityBuff"];
    public int NobilityID => Int("NobilityID");

    public NobilityNeeds Needs =>
        new(AtkCityValue, ExploitMaxLimit, CityAmountLimit, CityLevelLimit, GuildLimit ? GuildState : 0);
}

/// <summary>The levels of players, which they reach by prestige.</summary>
[Table("PrestigeLevel")]
public sealed class PrestigeLevelConfig : PlainRow
{
    public int Level => Int("Level");

    /// <summary>The highest prestige at this level. More of it raises the player to the next one.</summary>
    public int MaxPrestige => Int("MaxPrestige");

    /// <summary>The bonuses that the level brings, by their id in "CityPropPack".</summary>
    public string PropPackID => this["PropPackID"];
}

/// <summary>The portraits that players can choose.</summary>
[Table("RoleHeadInfo")]
public sealed class RoleHeadInfoConfig : PlainRow
{
    public int HeadID => Int("HeadID");

    public PortraitKind HeadType => (PortraitKind)Int("HeadType");
    public string IconName => this["IconName"];
}
