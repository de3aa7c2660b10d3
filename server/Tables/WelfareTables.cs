using Common;

namespace Server;

// The rows of tables in content/tables/welfare. Comments in the .xml files there explain the less obvious columns.

/// <summary>The exchanges of items for other items. Both sides are rows of the table "Reward".</summary>
[Table("ExChangeInfo")]
public sealed class ExChangeInfoConfig : PlainRow
{
    /// <summary>The goods that the player gets.</summary>
    public int ExChangeAId => Int("ExChangeAId");

    /// <summary>The goods that the player gives.</summary>
    public int NeedAwardId => Int("NeedAwardId");
}

/// <summary>How often each exchange is possible per day.</summary>
[Table("ExChangeTimes")]
public sealed class ExChangeTimesConfig : PlainRow
{
    public int ID => Int("ID");
    public int Times => Int("Times");
}

/// <summary>Gift codes, in capital letters.</summary>
[Table("GiftCode")]
public sealed class GiftCodeConfig : PlainRow
{
    public int RewardID => Int("RewardID");
}

/// <summary>The hero tasks.</summary>
[Table("HeroWelfare")]
public sealed class HeroWelfareConfig : PlainRow
{
    /// <summary>The progress that completes the task.</summary>
    public int MaxCount => Int("MaxCount");

    /// <summary>The reward in old types of worlds.</summary>
    public int RewardID1 => Int("RewardID1");

    /// <summary>The reward in new types of worlds.</summary>
    public int RewardID2 => Int("RewardID2");
    public int TaskID => Int("TaskID");

    /// <summary>What the task counts.</summary>
    public HeroTaskGoal Goal => (HeroTaskGoal)Int("TaskType");
}

/// <summary>
/// Rewards for logging in, and for purchases that pay out in steps. Read it with <see cref="GameTables.Rewards{T}"/>.
/// </summary>
[Table("LoginReward")]
public sealed class LoginRewardConfig : PlainRow
{
    /// <summary>
    /// The login, or the day of a savings plan, from which the player can collect the reward. For the growth fund, it
    /// is the player's level.
    /// </summary>
    public int Day => Int("Day");
    public int ID => Int("ID");

    /// <summary>Whether this is one of the daily gifts, which start again after the last one.</summary>
    public bool IsDailyGift => this["Type"] == "Month";

    /// <summary>The purchase that brings the reward, or 0 for logins.</summary>
    public PayoutKind Purchase => Enum.TryParse<PayoutKind>(this["Type"], out var type) ? type : 0;
    public int RewardID => Int("RewardID");
}
