using System.Numerics;

namespace Engine;

/// <summary>The meshes for the different ways in which a sprite can fill a rectangle.</summary>
static class PictureMesh
{
    /// <summary>
    /// The maximum number of tiles along one side. If more are needed, the tiles become larger instead.
    /// </summary>
    const int MaxTiles = 100;

    /// <summary>
    /// One strip of a framed sprite along an axis: where it lies and which part of the texture it shows.
    /// </summary>
    readonly record struct Strip(float From, float To, float UvFrom, float UvTo);

    /// <summary>
    /// Returns the largest rectangle with the picture's aspect ratio inside another one, aligned by the pivot.
    /// </summary>
    public static Rect Fit(Rect place, Vector2 picture, Vector2 pivot)
    {
        if (picture.X <= 0 || picture.Y <= 0)
            return place;
        var scale = Math.Min(place.Width / picture.X, place.Height / picture.Y);
        var width = picture.X * scale;
        var height = picture.Y * scale;
        return new(
            place.X + (place.Width - width) * pivot.X,
            place.Y + (place.Height - height) * pivot.Y,
            width,
            height
        );
    }

    /// <summary>
    /// Extends a rectangle by the sprite's overhang, such as a shadow around it. The overhang is stretched with the
    /// sprite, unless that is framed.
    /// </summary>
    public static Rect WithOverhang(Rect place, Sprite sprite, float unitsPerPixel, bool framed)
    {
        var over = sprite.Overhang;
        if (over == Vector4.Zero)
            return place;
        var scale = new Vector2(unitsPerPixel);
        if (!framed)
            scale =
                new Vector2(place.Width, place.Height)
                / Vector2.Max(
                    Vector2.One,
                    new(sprite.Area.Width - over.X - over.Z, sprite.Area.Height - over.Y - over.W)
                );
        return new(
            place.X - over.X * scale.X,
            place.Y - over.Y * scale.Y,
            place.Width + (over.X + over.Z) * scale.X,
            place.Height + (over.Y + over.W) * scale.Y
        );
    }

    public static void AddPart(MeshBuilder mesh, Rect place, Rect uv, Color32 color, float amount, Side from)
    {
        if (amount <= 0)
            return;
        mesh.AddQuad(Cut(place), Cut(uv), color);

        Rect Cut(Rect r) =>
            from switch
            {
                Side.Left => r with { Width = r.Width * amount },
                Side.Right => r with { X = r.X + r.Width * (1 - amount), Width = r.Width * amount },
                Side.Bottom => r with { Height = r.Height * amount },
                _ => r with { Y = r.Y + r.Height * (1 - amount), Height = r.Height * amount },
            };
    }

    /// <summary>
    /// Draws a sprite whose corners keep their size. Sides and middle are stretched, or repeated if tiled.
    /// </summary>
    public static void AddFrame(
        MeshBuilder mesh,
        Sprite sprite,
        Rect place,
        Color32 color,
        float unitsPerPixel,
        bool tiled
    ) => AddFrame(mesh, sprite.Texture, sprite.Area, sprite.Border, place, color, unitsPerPixel, tiled);

    public static void AddFrame(
        MeshBuilder mesh,
        Texture texture,
        Rect area,
        Vector4 border,
        Rect place,
        Color32 color,
        float unitsPerPixel,
        bool tiled
    )
    {
        Span<Strip> columns = stackalloc Strip[MaxTiles + 2];
        Span<Strip> rows = stackalloc Strip[MaxTiles + 2];
        columns = columns[
            ..SplitIntoStrips(
                columns,
                place.X,
                place.Width,
                area.X,
                area.Width,
                border.X,
                border.Z,
                texture.Width,
                unitsPerPixel,
                tiled
            )
        ];
        rows = rows[
            ..SplitIntoStrips(
                rows,
                place.Y,
                place.Height,
                area.Y,
                area.Height,
                border.Y,
                border.W,
                texture.Height,
                unitsPerPixel,
                tiled
            )
        ];
        foreach (var row in rows)
        foreach (var column in columns)
            mesh.AddQuad(
                new(column.From, row.From, column.To - column.From, row.To - row.From),
                new(column.UvFrom, row.UvFrom, column.UvTo - column.UvFrom, row.UvTo - row.UvFrom),
                color
            );
    }

    static int SplitIntoStrips(
        Span<Strip> into,
        float start,
        float length,
        float pixel,
        float pixels,
        float borderStart,
        float borderEnd,
        float texture,
        float unitsPerPixel,
        bool tiled
    )
    {
        var count = 0;
        if (length <= 0)
            return 0;
        // If the rectangle is smaller than both borders together, shrink them.
        var squeeze = Math.Min(1, length / Math.Max((borderStart + borderEnd) * unitsPerPixel, float.Epsilon));
        var first = borderStart * unitsPerPixel * squeeze;
        var last = borderEnd * unitsPerPixel * squeeze;
        var uv = pixel / texture;
        var uvEnd = (pixel + pixels) / texture;
        var uvFirst = (pixel + borderStart) / texture;
        var uvLast = (pixel + pixels - borderEnd) / texture;
        var from = start + first;
        var to = start + length - last;
        if (first > 0)
            into[count++] = new(start, from, uv, uvFirst);
        if (to > from)
        {
            var tile = tiled ? (pixels - borderStart - borderEnd) * unitsPerPixel : to - from;
            tile = tile <= 0 ? to - from : Math.Max(tile, (to - from) / MaxTiles);
            const float rounding = 0.001f;
            for (var at = from; at < to - rounding && count < into.Length - 1; at += tile)
            {
                var end = Math.Min(at + tile, to);
                into[count++] = new(at, end, uvFirst, uvFirst + (uvLast - uvFirst) * (end - at) / tile);
            }
        }
        if (last > 0)
            into[count++] = new(to, start + length, uvLast, uvEnd);
        return count;
    }
}
