namespace Generation;

/// <summary>The tiles of a straight line, both ends included.</summary>
public static class Bresenham
{
    public static List<IntVector2> Line(Vector2 v1, Vector2 v2) => Line(new IntVector2(v1), new IntVector2(v2));

    public static List<IntVector2> Line(IntVector2 v1, IntVector2 v2)
    {
        int dx = Math.Abs(v2.x - v1.x);
        int dy = Math.Abs(v2.y - v1.y);
        int unitX = Math.Sign(v2.x - v1.x);
        int unitY = Math.Sign(v2.y - v1.y);
        var flat = dy < dx;
        var (most, least) = flat ? (dx, dy) : (dy, dx);
        var x = v1.x;
        var y = v1.y;
        var e = -most;
        var cells = new List<IntVector2>(most + 1);
        for (var i = 0; i <= most; i++)
        {
            cells.Add(new(x, y));
            if (flat)
                x += unitX;
            else
                y += unitY;
            e += 2 * least;
            if (e < 0)
                continue;
            if (flat)
                y += unitY;
            else
                x += unitX;
            e -= 2 * most;
        }
        return cells;
    }
}
