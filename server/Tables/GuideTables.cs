using Common;

namespace Server;

// The rows of tables in content/tables/guide. Comments in the .xml files there explain the less obvious columns.

/// <summary>The guides that lead new players through the game, with their steps.</summary>
[Table("Guide")]
public sealed class GuideConfig : PlainRow
{
    /// <summary>The main task to which the guide belongs.</summary>
    public int Execute => Int("Execute");

    public int ID => Int("ID");

    /// <summary>
    /// The state of the task in <see cref="Execute"/> to which the guide belongs: 1 to do, 2 in progress, 3 finished.
    /// </summary>
    public int Important => Int("Important");
}
