namespace ClientNet;

// Members for objects that move, which this server doesn't have.
public sealed partial class GameSceneObj
{
    /// <summary>The cell in which the object is, if the server uses a grid.</summary>
    public int PosiIndex { get; private set; }

    public int DestIndex { get; private set; }

    /// <summary>The object with which this one moves, or the null id if there is none.</summary>
    public UniqueID LinkIdent { get; set; }

    public OuterPost LinkPos { get; set; }

    /// <summary>Sets the cell in which the object is, and its direction.</summary>
    public void SetLocation(int index, float orient)
    {
        PosiIndex = index;
        Location = Location with { orient = orient };
    }

    /// <summary>Sets the cell to which the object moves, its direction and its speed.</summary>
    public void SetDestination(int index, float orient, float moveSpeed)
    {
        DestIndex = index;
        Destination = Destination with { orient = orient, MoveSpeed = moveSpeed };
    }
}
