using Common;

namespace Server;

// The rows of tables in content/tables/achievements.

/// <summary>The stages of each achievement.</summary>
[Table("Achievement")]
public sealed class AchievementConfig : PlainRow
{
    public int AchievementID => Int("AchievementID");

    /// <summary>The reward for the stage, a row of the table "Reward".</summary>
    public int AwardID => Int("AwardID");

    /// <summary>The progress that completes the stage.</summary>
    public long Progress => Long("Progress");

    public int Stage => Int("Stage");
}
