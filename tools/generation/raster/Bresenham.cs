/*
 * Steps one tile at a time along the longer axis and lets an integer error decide when to step
 * along the shorter one too.
 */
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
        var isFlat = dy < dx;
        var (longSide, shortSide) = isFlat ? (dx, dy) : (dy, dx);
        var x = v1.x;
        var y = v1.y;
        // Starting half a step back rounds to the nearest tile. From (0, 0) to (4, 2) the line
        // passes (1, 1), (2, 1) and (3, 2); equal ends give one tile.
        var error = -longSide;
        var cells = new List<IntVector2>(longSide + 1);
        for (var i = 0; i <= longSide; i++)
        {
            cells.Add(new(x, y));
            if (isFlat)
                x += unitX;
            else
                y += unitY;
            error += 2 * shortSide;
            if (error < 0)
                continue;
            if (isFlat)
                y += unitY;
            else
                x += unitX;
            error -= 2 * longSide;
        }
        return cells;
    }
}
