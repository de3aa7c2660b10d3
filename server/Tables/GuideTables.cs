using Common;

namespace Server;

// The rows of tables in content/tables/guide. The .xml files there explain the columns.

/// <summary>Leads new players through the game.</summary>
[Table("Guide")]
public sealed class GuideConfig : PlainRow
{
    public int Execute => Int("Execute");
    public int ID => Int("ID");
    public int Important => Int("Important");
}
