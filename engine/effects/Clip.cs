using System.Numerics;
namespace Engine;

public enum ClipValue { Position, Angles, Scale, Alpha }

/// <summary>An operation without arguments that is called by name on the components of the player's object.</summary>
public readonly record struct ClipCall(float At, string Operation);

/// <summary>What one object below the player does: values at moments in ascending order. An alpha stands in the first component.</summary>
public sealed record ClipTrack(string Path, ClipValue Value, (float At, Vector3 Value)[] Keys)
{
    public Vector3 ValueAt(float time)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].At <= time) next++;
        if (next == 0 || next == Keys.Length) return Keys[Math.Min(next, Keys.Length - 1)].Value;
        var ((from, a), (to, b)) = (Keys[next - 1], Keys[next]);
        return Vector3.Lerp(a, b, (time - from) / (to - from));
    }
}

/// <summary>A named animation of an object tree.</summary>
public sealed record Clip(string Name, float Length, bool Loop = false)
{
    public ClipTrack[] Tracks { get; init; } = [];
    /// <summary>In ascending order of time.</summary>
    public ClipCall[] Calls { get; init; } = [];
}
