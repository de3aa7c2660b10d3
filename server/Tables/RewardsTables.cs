using Common;

namespace Server;

// The rows of tables in content/tables/rewards. Comments in the .xml files there explain the less obvious columns.

/// <summary>The drop groups: random rewards, each made up of groups of items.</summary>
[Table("DropGroupConf")]
public sealed class DropGroupConf : PlainRow
{
    public IEnumerable<(string Name, long Value)> ItemGroupList => Pairs("ItemGroupList");
}

/// <summary>Groups of items. The player gets some of them always, and one of the others at random.</summary>
[Table("ItemGroupConf")]
public sealed class ItemGroupConf : PlainRow;

/// <summary>
/// Rewards for logging in, and for purchases that pay out in steps. Read it with <see cref="GameTables.Rewards{T}"/>.
/// </summary>
[Table("LoginReward")]
public sealed class LoginRewardConfig : PlainRow
{
    /// <summary>
    /// The login or the day of a plan from which the player can take the reward. For the growth fund, it is the
    /// player's level.
    /// </summary>
    public int Day => Int("Day");
    public int ID => Int("ID");

    /// <summary>Whether this is one of the daily gifts, which start again after the last one.</summary>
    public bool IsDailyGift => this["Type"] == "Month";

    /// <summary>The purchase that brings the reward, or 0 for logins.</summary>
    public WelfareType Purchase => Enum.TryParse<WelfareType>(this["Type"], out var type) ? type : 0;
    public int RewardID => Int("RewardID");
}

/// <summary>Fixed rewards. Each column has the form "id:count,id:count".</summary>
[Table("Reward")]
public sealed class RewardConfig : PlainRow
{
    public string Capital => this["Capital"];
    public string Item => this["Item"];
    public string Resource => this["Resource"];
}
