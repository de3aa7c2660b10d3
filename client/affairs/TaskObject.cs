namespace Ordovan.Logic.InnerCity;

/// <summary>A person who can have an affair for the player to decide.</summary>
public sealed class TaskObject : SignedObject
{
    const int NoAffair = -1;

    /// <summary>The ID of the person's affair. It only counts while <see cref="HaskTask"/> is true.</summary>
    public int TaskID { get; set; }

    /// <summary>
    /// The affair's row in the player's table of affairs. It only counts while <see cref="HaskTask"/> is true.
    /// </summary>
    public int Row { get; set; }

    /// <summary>Whether the person has an affair for the player to decide.</summary>
    public bool HaskTask { get; set; }

    public override CharacterType GetCharacterType() => CharacterType.TaskNpc;

    /// <summary>Gives the person an affair to offer, unless they already have one.</summary>
    /// <param name="row">The affair's row in the player's table of affairs.</param>
    public void AddTask(int affair, int row)
    {
        if (HaskTask)
            return;
        TaskID = affair;
        Row = row;
        HaskTask = true;
        Signs?.InitCharacterHead(this);
    }

    public void RemoveTask()
    {
        if (!HaskTask)
            return;
        TaskID = NoAffair;
        Row = NoAffair;
        HaskTask = false;
        Signs?.InitCharacterHead(this);
    }
}
