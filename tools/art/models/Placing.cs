using System.Numerics;

namespace ArtTool.Models;

/// <summary>Lets a model be read from the body outwards: what it is, then where it stands and how it is turned.</summary>
static class Placing
{
    public static Shape Nothing => new Group([]);

    /// <summary>Moved, after a turn in degrees: "lean" to the front or back, "turn" round the upright axis, "roll" to a side.</summary>
    public static Placed At(this Shape body, float x, float y, float z, float lean = 0, float turn = 0, float roll = 0, float scale = 1) =>
        new(body, new(x, y, z), new(lean, turn, roll), scale);

    public static Placed At(this Shape body, Vector3 place, float lean = 0, float turn = 0, float roll = 0, float scale = 1) =>
        new(body, place, new(lean, turn, roll), scale);

    public static Placed Turned(this Shape body, float lean = 0, float turn = 0, float roll = 0) => new(body, default, new(lean, turn, roll));

    /// <summary>A ball that is wide, high and deep by three radii, round its middle.</summary>
    public static Ball Egg(float wide, float high, float deep) => new(new Vector3(wide, high, deep));

    /// <summary>The same thing several times; each one is told its number, from 0.</summary>
    public static IEnumerable<Shape> Times(int count, Func<int, Shape> one) => Enumerable.Range(0, count).Select(one);
}
