using Common;

namespace Server;

// The rows of tables in content/tables/welfare. The .xml files there explain the columns.

[Table("ExChangeInfo")]
public sealed class ExChangeInfoConfig : PlainRow
{
    public int ExChangeAId => Int("ExChangeAId");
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

[Table("HeroWelfare")]
public sealed class HeroWelfareConfig : PlainRow
{
    public int MaxCount => Int("MaxCount");
    public int RewardID1 => Int("RewardID1");
    public int RewardID2 => Int("RewardID2");
    public int TaskID => Int("TaskID");
    public int TaskType => Int("TaskType");
}
