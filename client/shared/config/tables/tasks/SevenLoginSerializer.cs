using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The tasks for each of a new player's first seven days.</summary>
public sealed class SevenLoginSerializer : Serializer<SevenLoginInfo>, ITableFile
{
    public static string FileName => "SevenLogin";

    /// <summary>The day of a task that doesn't belong to the first seven days.</summary>
    public const int NoDay = -1;

    /// <summary>Returns the day of a task, from 1 to 7, or <see cref="NoDay"/>.</summary>
    public int GetDayByTaskID(int TaskID) =>
        mArrays.First(TaskID, static (row, task) => row.Tasks.Contains(task))?.Day ?? NoDay;

    // ---------- not in use

    /// <summary>Returns the two heroes that can be won during the week.</summary>
    public List<string>? GetHeroItems() =>
        mArrays.First(2, static (row, count) => row.HeroIcon.Length == count) is { } row ? [.. row.HeroIcon] : null;
}

/// <summary>The tasks for one of a new player's first seven days.</summary>
[MemoryPackable]
public sealed partial class SevenLoginInfo
{
    /// <summary>The day of a new player's first week, from 1 to 7.</summary>
    public int Day { get; set; }

    /// <summary>The ids of the tasks in the table TaskMain.</summary>
    public List<int> Tasks { get; set; } = [];

    // ---------- not in use: the table has no such columns

    public string[] HeroIcon { get; set; } = [];
}
