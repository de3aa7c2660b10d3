using System.Numerics;

namespace Engine;

/// <summary>The value that an animation changes.</summary>
public enum ClipValue
{
    Position,

    /// <summary>The rotation.</summary>
    Angles,
    Scale,

    /// <summary>The opacity.</summary>
    Alpha,
}

/// <summary>
/// A method without parameters that is called by name on the components of the <see cref="ClipPlayer"/>'s object.
/// </summary>
public readonly record struct ClipCall(float Time, string Operation);

/// <summary>
/// The animation of one value of the <see cref="ClipPlayer"/>'s object, or of an object below it. The keys are in
/// ascending order of time. An alpha value is stored in X.
/// </summary>
public sealed record ClipTrack(string Path, ClipValue Value, (float At, Vector3 Value)[] Keys)
{
    public Vector3 ValueAt(float time)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].At <= time)
            next++;
        if (next == 0 || next == Keys.Length)
            return Keys[Math.Min(next, Keys.Length - 1)].Value;
        var previous = Keys[next - 1];
        var following = Keys[next];
        return Vector3.Lerp(previous.Value, following.Value, (time - previous.At) / (following.At - previous.At));
    }
}

/// <summary>A named animation of an object tree.</summary>
public sealed record Clip(string Name, float Length, bool Loop = false)
{
    public ClipTrack[] Tracks { get; init; } = [];

    /// <summary>The method calls during the animation, in ascending order of time.</summary>
    public ClipCall[] Calls { get; init; } = [];
}
