namespace ClientNet;

/// <summary>
/// One object of a scene. The server defines the units of its coordinates and the meaning of its mode.
/// </summary>
public sealed partial class GameSceneObj : GameObj
{
    public OuterPost Location { get; private set; }
    public OuterDest Destination { get; private set; }
    public int Mode { get; set; }

    public void SetLocation(OuterPost post) => Location = post;

    public void SetDestination(OuterDest dest) => Destination = dest;
}

/// <summary>The position of an object, and the direction that it faces.</summary>
public readonly record struct OuterPost(float x, float y, float z, float orient)
{
    public const int Size = 16;

    public static bool Read(LoadArchive message, out OuterPost post)
    {
        var ok =
            message.ReadFloat(out var x)
            & message.ReadFloat(out var y)
            & message.ReadFloat(out var z)
            & message.ReadFloat(out var orient);
        post = new(x, y, z, orient);
        return ok;
    }
}

/// <summary>The destination of an object, and how it moves there.</summary>
public readonly record struct OuterDest(
    float x,
    float y,
    float z,
    float orient,
    float MoveSpeed,
    float RotateSpeed,
    float JumpSpeed,
    float Gravity,
    int Mode
)
{
    public const int Size = 36;

    public static bool Read(LoadArchive message, out OuterDest dest)
    {
        var ok =
            OuterPost.Read(message, out var to)
            & message.ReadFloat(out var move)
            & message.ReadFloat(out var rotate)
            & message.ReadFloat(out var jump)
            & message.ReadFloat(out var gravity)
            & message.ReadInt32(out var mode);
        dest = new(to.x, to.y, to.z, to.orient, move, rotate, jump, gravity, mode);
        return ok;
    }
}
