using Common;

namespace Server;

// The rows of tables in content/tables/profile. The .xml files there explain the columns.

/// <summary>The rewards for giving a medal to the alliance.</summary>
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
    public int MoneyType => Int("MoneyType");
    public string Name => this["Name"];
    public HeadFrameObainType ObtainType => (HeadFrameObainType)Int("ObtainType");
    public int Price => Int("Price");
}

[Table("MedalGiftCost")]
public sealed class MedalGiftCostConfig : PlainRow
{
    public long GiftCost => Long("GiftCost");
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
    public int AtkCityValue => Int("AtkCityValue");
    public int CityAmountLimit => Int("CityAmountLimit");
    public int CityLevelLimit => Int("CityLevelLimit");
    public int ExploitMaxLimit => Int("ExploitMaxLimit");
    public bool GuildLimit => Bool("GuildLimit");
    public int GuildState => Int("GuildState");
    public string HonourNobilityBuff => this["HonourNobilityBuff"];
    public string NobilityBuff => this["NobilityBuff"];
    public int NobilityID => Int("NobilityID");
}

[Table("PrestigeLevel")]
public sealed class PrestigeLevelConfig : PlainRow
{
    public int Level => Int("Level");
    public int MaxPrestige => Int("MaxPrestige");
    public string PropPackID => this["PropPackID"];
}

[Table("RoleHeadInfo")]
public sealed class RoleHeadInfoConfig : PlainRow
{
    public int HeadID => Int("HeadID");
    public int HeadType => Int("HeadType");
    public string IconName => this["IconName"];
}
