using Common;

namespace Server;

// The rows of tables in content/tables/nations. Comments in the .xml files there explain the less obvious columns.

/// <summary>
/// The treasure hunts that an alliance can pay for with the currency "alliance orders", and how many famous cities it
/// needs.
/// </summary>
[Table("GuildFindTre")]
public sealed class GuildFindTreConfig : PlainRow
{
    public IEnumerable<(string Name, long Value)> Finds => Pairs("Finds");
    public int NeedGuildOrder => Int("NeedGuildOrder");
    public int SCiytCount => Int("SCiytCount");
}

/// <summary>An upgrade of a famous city or a wonder from one level to the next.</summary>
public abstract class FamousPlaceUpgradeConfig : PlainRow
{
    public string AddBuff => this["AddBuff"];

    /// <summary>The strength of the walls after the upgrade.</summary>
    public int CurrentDuration => Int("CurrentDuration");

    /// <summary>The level before the upgrade.</summary>
    public int CurrentLvl => Int("CurrentLvl");
    public int Era => Int("Era");

    /// <summary>The level after the upgrade.</summary>
    public int UpgradeLvl => Int("UpgradeLvl");
    public IEnumerable<(int Kind, long Amount)> UpgradeCost =>
        Pairs("UpgradeCost").Select(static part => (int.Parse(part.Name), part.Value));
}

/// <summary>The upgrades of famous cities.</summary>
[Table("FamousCityUpgrade")]
public sealed class FamousCityUpgradeConfig : FamousPlaceUpgradeConfig;

/// <summary>The upgrades of wonders. The first row describes the level with which they begin.</summary>
[Table("MiracleUpgrade")]
public sealed class WonderUpgradeConfig : FamousPlaceUpgradeConfig
{
    /// <summary>The duration of the work in seconds.</summary>
    public long UpgradeTime => Long("UpgradeTime");
}

/// <summary>The requirements for each rank of a nation, and for keeping it.</summary>
[Table("GuildStateConf")]
public sealed class GuildStateConf : PlainRow
{
    public int DowngradeFamousCityCount => Int("DowngradeFamousCityCount");
    public IEnumerable<(string Name, long Value)> FamousLevelLimit => Pairs("FamousLevelLimit");
    public int GuildLevel => Int("GuildLevel");
    public int GuildMemberAdd => Int("GuildMemberAdd");
    public int OpenEra => Int("OpenEra");
    public string PlayerEffect => this["PlayerEffect"];
    public bool RankLimit => Bool("RankLimit");
    public IEnumerable<(string Name, long Value)> UpgradeAttckGuild => Pairs("UpgradeAttckGuild");
    public int UpgradeFamousCityCount => Int("UpgradeFamousCityCount");
}

/// <summary>The colours of nations on both maps, numbered without gaps.</summary>
[Table("NationColor")]
public sealed class NationColorConfig : PlainRow
{
    public int ID => Int("ID");
}

/// <summary>
/// The goods of a nation's shop. <see cref="NationShopRules.PriceOf"/> says which of the prices counts.
/// </summary>
[Table("NationShopData")]
public sealed class NationShopDataConfig : PlainRow
{
    public int AtkCityNum => Int("AtkCityNum");
    public int AwardId => Int("AwardId");
    public int ExploitNum => Int("ExploitNum");

    /// <summary>The number of days that players must have been in the nation to buy the good.</summary>
    public int JoinLimit => Int("JoinLimit");
    public int MoneyNum => Int("MoneyNum");
    public int MoneyType => Int("MoneyType");

    /// <summary>The weight in the daily selection. Goods without it are only sold to nations with enough famous
    /// cities.</summary>
    public int Rate => Int("Rate");
}

/// <summary>
/// Additional goods in a nation's shop, and how many more of the normal ones it sells, by the number of famous cities.
/// </summary>
[Table("ShopWaresUnlock")]
public sealed class ShopWaresUnlockConfig : PlainRow
{
    public int AddPlainShopCount => Int("AddPlainShopCount");
    public string[] AwardID => List("AwardID");

    /// <summary>How many famous cities the nation must hold.</summary>
    public int WonderCount => Int("WonderCount");
    public int WorldType => Int("WorldType");
}
