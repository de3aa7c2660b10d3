using Common;

namespace Server;

// The rows of tables in content/tables/guide. Comments in the .xml files there explain the less obvious columns.

/// <summary>The tutorials that lead new players through the game, with their steps.</summary>
[Table("Guide")]
public sealed class GuideConfig : PlainRow
{
    /// <summary>The main task to which the tutorial belongs.</summary>
    public int TaskId => Int("Execute");

    public int ID => Int("ID");

    /// <summary>The stage of the task in <see cref="TaskId"/> to which the tutorial belongs.</summary>
    public TaskStage Stage => (TaskStage)Int("Important");
}

/// <summary>How far a player has come with a main task.</summary>
public enum TaskStage
{
    ToDo = 1,

    /// <summary>The player has begun the building or training that the task asks for.</summary>
    Underway = 2,
    Done = 3,
}
