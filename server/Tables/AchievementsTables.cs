using Common;

namespace Server;

// The rows of tables in content/tables/achievements.

[Table("Achievement")]
public sealed class AchievementConfig : PlainRow
{
    public int AchievementID => Int("AchievementID");
    public int AwardID => Int("AwardID");
    public long Progress => Long("Progress");
    public int Stage => Int("Stage");
}
