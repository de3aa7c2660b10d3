namespace Generation;

/// <summary>The tiles of a triangle, its edges included. Some come more than once.</summary>
public static class TriangleRasterization
{
    /// <summary>Returns the tiles between the sides, which are lines of <see cref="Bresenham"/>.</summary>
    public static List<IntVector2> Rasterize(IntVector2 vt1, IntVector2 vt2, IntVector2 vt3)
    {
        var cells = new List<IntVector2>();
        var (top, middle, bottom) = SortVerticesAscendingByY(vt1, vt2, vt3);
        if (middle.y == bottom.y)
            FillFlatSideTriangleInt(top, middle, bottom, cells);
        else if (top.y == middle.y)
            FillFlatSideTriangleInt(bottom, top, middle, cells);
        else
        {
            var across = Across(top, middle, bottom);
            FillFlatSideTriangleInt(top, middle, across, cells);
            FillFlatSideTriangleInt(bottom, middle, across, cells);
        }
        return cells;
    }

    static (IntVector2, IntVector2, IntVector2) SortVerticesAscendingByY(IntVector2 a, IntVector2 b, IntVector2 c)
    {
        if (a.y > b.y)
            (a, b) = (b, a);
        if (a.y > c.y)
            (a, c) = (c, a);
        return b.y > c.y ? (a, c, b) : (a, b, c);
    }

    /// <summary>Returns the point between the top and bottom corners that lies in the row of the middle one.</summary>
    static IntVector2 Across(IntVector2 top, IntVector2 middle, IntVector2 bottom) =>
        new((int)(top.x + (float)(middle.y - top.y) / (bottom.y - top.y) * (bottom.x - top.x)), middle.y);

    static void FillFlatSideTriangleInt(IntVector2 tip, IntVector2 left, IntVector2 right, List<IntVector2> cells)
    {
        List<IntVector2> one = Bresenham.Line(tip, left);
        List<IntVector2> other = Bresenham.Line(tip, right);
        var index = 0;
        foreach (var cell in one)
        {
            while (other[index].y != cell.y)
                index++;
            cells.AddRange(Bresenham.Line(cell, other[index]));
            // The other side can have more tiles in this row.
            for (; index + 1 < other.Count && other[index + 1].y == cell.y; index++)
                cells.Add(other[index + 1]);
        }
    }

    // ---------- not in use

    /// <summary>
    /// Returns the tiles row by row. A flat upper side is left out, because it belongs to the triangle above.
    /// </summary>
    public static List<IntVector2> Rasterize2(IntVector2 vt1, IntVector2 vt2, IntVector2 vt3)
    {
        var cells = new List<IntVector2>();
        var (top, middle, bottom) = SortVerticesAscendingByY(vt1, vt2, vt3);
        if (middle.y == bottom.y)
            FillRows(top, middle, bottom, top.y, middle.y, cells);
        else if (top.y == middle.y)
            FillRows(bottom, top, middle, bottom.y, top.y + 1, cells);
        else
        {
            var across = Across(top, middle, bottom);
            FillRows(top, middle, across, top.y, middle.y, cells);
            FillRows(bottom, middle, across, bottom.y, middle.y + 1, cells);
        }
        return cells;
    }

    static void FillRows(IntVector2 tip, IntVector2 left, IntVector2 right, int from, int to, List<IntVector2> cells)
    {
        const float rounded = 0.5f;
        var rows = left.y - tip.y;
        if (rows == 0)
        {
            cells.Add(tip);
            return;
        }
        float slopeLeft = (float)(left.x - tip.x) / rows;
        float slopeRight = (float)(right.x - tip.x) / rows;
        for (var y = from; ; y += Math.Sign(to - from))
        {
            cells.AddRange(
                Bresenham.Line(
                    new IntVector2((int)(tip.x + slopeLeft * (y - tip.y)), y),
                    new IntVector2((int)(tip.x + rounded + slopeRight * (y - tip.y)), y)
                )
            );
            if (y == to)
                break;
        }
    }
}
