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
    public string Code => this["Code"];
    public int RewardID => Int("RewardID");
}

/// <summary>The tasks that develop heroes.</summary>
[Table("HeroWelfare")]
public sealed class HeroWelfareConfig : PlainRow
{
    /// <summary>The progress that completes the task.</summary>
    public int MaxCount => Int("MaxCount");

    /// <summary>The reward in young worlds.</summary>
    public int RewardID1 => Int("RewardID1");

    /// <summary>The reward in later worlds.</summary>
    public int RewardID2 => Int("RewardID2");
    public int TaskID => Int("TaskID");

    /// <summary>
    /// The kind of progress that the task counts: 1 heroes recruited, 2 heroes recruited in the pub, 3 levels, 4 stars,
    /// 5 skill levels.
    /// </summary>
    public int TaskType => Int("TaskType");
}
