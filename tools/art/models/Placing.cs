using System.Numerics;

namespace ArtTool.Models;

/// <summary>
/// Short ways to place shapes. They let the code of a model name each shape first, then where it stands and how it is
/// turned. "Positions and sizes" in content/art/README.md says where 0,0,0 is, in which direction a model looks, and
/// how long a unit is.
/// </summary>
static class Placing
{
    public static Shape Nothing => new Group([]);

    /// <summary>
    /// Returns the shape turned, in degrees, and then moved. "lean" turns it to the front or back, "turn" around the
    /// upright axis, "roll" to a side.
    /// </summary>
    public static Placed At(
        this Shape body,
        float x,
        float y,
        float z,
        float lean = 0,
        float turn = 0,
        float roll = 0,
        float scale = 1
    ) => new(body, new(x, y, z), new(lean, turn, roll), scale);

    public static Placed At(
        this Shape body,
        Vector3 position,
        float lean = 0,
        float turn = 0,
        float roll = 0,
        float scale = 1
    ) => new(body, position, new(lean, turn, roll), scale);

    public static Placed Turned(this Shape body, float lean = 0, float turn = 0, float roll = 0) =>
        new(body, default, new(lean, turn, roll));

    /// <summary>Returns an ellipsoid around the origin, with these three radii.</summary>
    public static Ball Egg(float wide, float high, float deep) => new(new Vector3(wide, high, deep));

    /// <summary>Returns several similar shapes. The function gets the number of each, from 0.</summary>
    public static IEnumerable<Shape> Times(int count, Func<int, Shape> create) =>
        Enumerable.Range(0, count).Select(create);
}
