namespace Ordovan.Logic.InnerCity;

/// <summary>A person who can have an affair for the player to decide.</summary>
public sealed partial class TaskObject : SignedObject
{
    /// <summary>
    /// The id of the affair that the person has for the player, and its row in the player's table of affairs. Null if
    /// they have none.
    /// </summary>
    public (int ID, int Row)? Affair
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Signs?.InitCharacterHead(this);
        }
    }

    public override CharacterType GetCharacterType() => CharacterType.TaskNpc;
}
