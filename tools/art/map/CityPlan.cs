using System.Numerics;
using ArtTool.Recipes;

namespace ArtTool.Map;

/// <summary>
/// Rivers, roads and everything else on the ground of a city that is not meadow. <see cref="CityGround"/> explains the
/// words for them in a recipe.
/// </summary>
sealed record CityPlan(
    GroundPart[] Rivers,
    GroundPart[] Roads,
    GroundPart[] Lanes,
    GroundPart[] Clearings,
    GroundPart[] Plots,
    GroundPart[] Squares,
    GroundPart[] Towns
)
{
    public static readonly string[] Words = ["river", "road", "lane", "clear", "plot", "square", "town"];

    public static CityPlan Of(Recipe recipe)
    {
        return new(
            Lines("river"),
            Lines("road"),
            Lines("lane"),
            Lines("clear"),
            Circles("plot"),
            [.. PartsOf("square").Select(part => new Square(Point(part, part.Word(0)), part.Number("r", 2)))],
            Circles("town")
        );

        IEnumerable<Recipe> PartsOf(string kind) => recipe.Parts.Where(part => part.Painter == kind);
        GroundPart[] Lines(string kind) =>
            [
                .. PartsOf(kind)
                    .SelectMany(part =>
                        Connect(Curve([.. part.Words.Select(word => Point(part, word))]), part.Number("w", 1))
                    ),
            ];
        GroundPart[] Circles(string kind) =>
            [.. PartsOf(kind).Select(part => new Circle(Point(part, part.Word(0)), part.Number("r", 2)))];
    }

    /// <summary>
    /// Returns the distance to the nearest of some parts, or 99 if all are farther away. It is negative inside a part.
    /// </summary>
    public static float DistanceToNearest(GroundPart[] parts, Vector2 position)
    {
        var nearest = 99f;
        foreach (var part in parts)
            nearest = MathF.Min(nearest, part.DistanceTo(position));
        return nearest;
    }

    /// <summary>
    /// Returns the plan for one block of the picture. It leaves out most parts that are too far away to be the nearest
    /// of their kind there, which saves distance checks.
    /// </summary>
    public CityPlan GetNearby(Vector2 middle, float radius)
    {
        return new(
            KeepNear(Rivers),
            KeepNear(Roads),
            KeepNear(Lanes),
            KeepNear(Clearings),
            KeepNear(Plots),
            Squares,
            KeepNear(Towns)
        );

        GroundPart[] KeepNear(GroundPart[] all)
        {
            var limit = all.Length > 0 ? all.Min(part => part.DistanceTo(middle)) + 2.01f * radius : 0;
            return Array.FindAll(all, part => part.DistanceTo(middle) <= limit);
        }
    }

    /// <summary>Returns the distance to the nearest part of any kind. It is negative inside that part.</summary>
    public float GetFreeDistance(Vector2 position)
    {
        var nearest = DistanceToNearest(Rivers, position);
        nearest = MathF.Min(nearest, DistanceToNearest(Roads, position));
        nearest = MathF.Min(nearest, DistanceToNearest(Lanes, position));
        nearest = MathF.Min(nearest, DistanceToNearest(Clearings, position));
        nearest = MathF.Min(nearest, DistanceToNearest(Plots, position));
        nearest = MathF.Min(nearest, DistanceToNearest(Squares, position));
        return MathF.Min(nearest, DistanceToNearest(Towns, position));
    }

    static IEnumerable<Line> Connect(Vector2[] points, float width) =>
        points.Zip(points.Skip(1), (from, to) => new Line(from, to, width));

    /// <summary>Returns a smooth curve through the given points.</summary>
    static Vector2[] Curve(Vector2[] points)
    {
        const int steps = 6;
        var curve = new List<Vector2> { points[0] };
        for (var i = 0; i + 1 < points.Length; i++)
        {
            Vector2 a = points[Math.Max(i - 1, 0)];
            Vector2 b = points[i];
            Vector2 c = points[i + 1];
            Vector2 d = points[Math.Min(i + 2, points.Length - 1)];
            for (var step = 1; step <= steps; step++)
            {
                var t = step / (float)steps;
                curve.Add(
                    .5f
                        * (
                            2 * b
                            + (c - a) * t
                            + (2 * a - 5 * b + 4 * c - d) * t * t
                            + (3 * b - a - 3 * c + d) * t * t * t
                        )
                );
            }
        }
        return [.. curve];
    }

    static Vector2 Point(Recipe recipe, string text) =>
        recipe.Numbers(text) is [var x, var y] ? new(x, y) : throw recipe.Fault("a place is x,y");
}

/// <summary>
/// A part of a <see cref="CityPlan"/>. The picture shows depth at half its length, so distances along y count twice.
/// </summary>
abstract record GroundPart
{
    /// <summary>Returns the distance to the edge of this part. It is negative inside.</summary>
    public abstract float DistanceTo(Vector2 position);

    public static float Distance(Vector2 a, Vector2 b) => new Vector2(a.X - b.X, (a.Y - b.Y) * 2).Length();
}

/// <summary>A straight piece of a river, a road, a lane or a clearing.</summary>
sealed record Line(Vector2 From, Vector2 To, float Width) : GroundPart
{
    public override float DistanceTo(Vector2 position)
    {
        var point = new Vector2(position.X, position.Y * 2);
        var start = new Vector2(From.X, From.Y * 2);
        var direction = new Vector2(To.X, To.Y * 2) - start;
        var share = Math.Clamp(Vector2.Dot(point - start, direction) / direction.LengthSquared(), 0, 1);
        return Vector2.Distance(point, start + direction * share) - Width / 2;
    }
}

sealed record Circle(Vector2 Middle, float Radius) : GroundPart
{
    public override float DistanceTo(Vector2 position) => Distance(Middle, position) - Radius;
}

/// <summary>A square whose sides are parallel to the walls of the houses, so it stands on a corner.</summary>
sealed record Square(Vector2 Middle, float Radius) : GroundPart
{
    public override float DistanceTo(Vector2 position)
    {
        var x = position.X - Middle.X;
        var y = (position.Y - Middle.Y) * 2;
        return (MathF.Abs(x) + MathF.Abs(y)) * .7071f - Radius;
    }
}
