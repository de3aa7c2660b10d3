/*
 * Reads and changes a person's Affair through separate members, with -1 as id and row when there
 * is none.
 */
namespace Ordovan.Logic.InnerCity;

// Older names.
public sealed partial class TaskObject
{
    const int NoAffair = -1;

    public int TaskID => Affair?.ID ?? NoAffair;
    public int Row => Affair?.Row ?? NoAffair;
    public bool HaskTask => Affair is not null;

    /// <summary>
    /// An affair that the person already has is kept.
    /// </summary>
    public void AddTask(int affair, int row) => Affair ??= (affair, row);

    public void RemoveTask() => Affair = null;
}
