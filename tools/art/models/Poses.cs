using System.Numerics;
using System.Text.RegularExpressions;

namespace ArtTool.Models;

/// <summary>
/// The pose of a person, who looks along -z. The hand with the weapon is on the side of +x. <see cref="Placing"/>
/// explains the measures.
/// </summary>
/// <param name="WeaponHand">Position of the hand that holds the weapon.</param>
/// <param name="Point">Direction in which the weapon points, from the hand.</param>
/// <param name="Step">The length of the step, from -1 to 1. The sign says which leg is in front.</param>
/// <param name="Lean">How far the upper body leans forward, in degrees.</param>
/// <param name="Fall">How far the person has fallen to the side, in degrees; 90 is lying.</param>
/// <param name="Draw">How far a bow is drawn, up to 1.</param>
sealed partial record Pose(
    Vector3 WeaponHand,
    Vector3 ShieldHand,
    Vector3 Point,
    float Step = 0,
    float Lean = 0,
    float Fall = 0,
    float Draw = 0
)
{
    const float Swing = .2f;
    static readonly Vector3 upright = new(.06f, .42f, -.22f);

    /// <summary>Returns the pose of a person who walks.</summary>
    /// <param name="arm">How far the arm with the weapon is raised, up to 1.</param>
    public static Pose Walking(float step, float arm = 0) =>
        new(
            Vector3.Lerp(new(.24f, .48f, -.1f - step * Swing), new(.26f, .98f, -.14f), arm),
            new(-.22f, .46f, -.06f + step * Swing),
            upright,
            step
        );

    /// <summary>
    /// Returns the pose for the name of a sprite: NAME_3Attack2 is the second frame of an attack. Null if the name
    /// contains no frame.
    /// </summary>
    public static Pose? Of(string name, string weapon)
    {
        if (FrameName().Match(name) is not { Success: true } frame)
            return null;
        var frames = Frames(frame.Groups[2].Value, weapon);
        return frames[Math.Min(int.Parse(frame.Groups[3].ValueSpan), frames.Length) - 1];
    }

    /// <summary>
    /// Returns the direction for the name of a sprite, in degrees. The 3 in NAME_3Attack2 is the third of up, down,
    /// left, right, up left, up right, down left, down right.
    /// </summary>
    public static float TurnOf(string name)
    {
        float[] turns = [225, 45, 135, 315, 180, 270, 90, 0];
        return FrameName().Match(name) is { Success: true } moment
            ? turns[int.Parse(moment.Groups[1].ValueSpan) - 1]
            : 0;
    }

    [GeneratedRegex(@"_([1-8])([A-Z][A-Za-z]*?)(\d+)$")]
    private static partial Regex FrameName();

    static Pose[] Frames(string action, string weapon) =>
        (action, weapon) switch
        {
            ("Run", _) => [Walking(.9f), Walking(.1f), Walking(-.9f), Walking(-.1f)],
            ("Work", _) => [Walking(0, 1), Walking(0, .2f)],
            ("Attack", "bow") =>
            [
                new(new(.02f, .7f, -.3f), new(-.1f, .72f, -.36f), upright, .3f),
                new(new(.1f, .78f, .02f), new(-.1f, .76f, -.4f), upright, .3f, -4, Draw: 1),
                new(new(.2f, .8f, .12f), new(-.1f, .74f, -.4f), upright, .3f, 3),
            ],
            // Shooting while riding
            ("MoveBack", "bow") =>
            [
                new(new(.02f, .7f, -.3f), new(-.1f, .72f, -.36f), upright, .9f),
                new(new(.1f, .78f, .02f), new(-.1f, .76f, -.4f), upright, .1f, -4, Draw: 1),
                new(new(.1f, .78f, .02f), new(-.1f, .76f, -.4f), upright, -.9f, -4, Draw: 1),
                new(new(.2f, .8f, .12f), new(-.1f, .74f, -.4f), upright, -.1f, 3),
            ],
            ("Attack", "spear") =>
            [
                new(new(.26f, .66f, .16f), new(-.16f, .56f, -.2f), new(0, .04f, -1), .2f, -6),
                new(new(.2f, .64f, -.36f), new(-.22f, .5f, -.02f), new(0, -.06f, -1), .9f, 14),
                new(new(.24f, .62f, -.1f), new(-.2f, .54f, -.1f), new(0, .02f, -1), .5f, 5),
            ],
            ("Attack", "javelin") =>
            [
                new(new(.26f, .98f, .2f), new(-.2f, .74f, -.36f), new(0, .22f, -1), .4f, -10),
                new(new(.22f, 1.02f, -.06f), new(-.22f, .6f, -.24f), new(0, .1f, -1), .7f, 4),
                new(new(.14f, .74f, -.4f), new(-.24f, .5f, .04f), new(0, -.2f, -1), .9f, 16),
            ],
            ("Attack", _) =>
            [
                new(new(.3f, .98f, .1f), new(-.24f, .58f, -.2f), new(.04f, .3f, .34f), .3f, -8),
                new(new(.2f, .8f, -.34f), new(-.26f, .5f, -.04f), new(-.08f, .22f, -.42f), .9f, 14),
                new(new(.02f, .42f, -.32f), new(-.26f, .48f, .02f), new(-.34f, -.14f, -.28f), .9f, 16),
            ],
            ("Death", _) =>
            [
                new(new(.34f, .6f, .06f), new(-.36f, .66f, .04f), new(.2f, .2f, -.3f), .3f, -16, 14),
                new(new(.38f, .72f, .04f), new(-.3f, .7f, -.1f), new(.3f, .1f, -.3f), .4f, -10, 52),
                new(new(.04f, .96f, -.1f), new(-.3f, .6f, -.14f), new(-.02f, .4f, -.2f), .3f, 0, 86),
            ],
            ("Cheer", _) =>
            [
                new(new(.26f, .94f, -.12f), new(-.26f, .52f, -.1f), new(.02f, .46f, -.04f)),
                new(new(.24f, 1.08f, -.06f), new(-.3f, .78f, -.1f), new(.06f, .46f, 0), 0, -5),
            ],
            _ => [Walking(0)],
        };
}
