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
    public static Rect Fit(Rect rect, Vector2 picture, Vector2 pivot)
    {
        if (picture.X <= 0 || picture.Y <= 0)
            return rect;
        var scale = Math.Min(rect.Width / picture.X, rect.Height / picture.Y);
        var width = picture.X * scale;
        var height = picture.Y * scale;
        return new(rect.X + (rect.Width - width) * pivot.X, rect.Y + (rect.Height - height) * pivot.Y, width, height);
    }

    /// <summary>
    /// Extends a rectangle by the sprite's overhang, such as a shadow around it. The overhang is stretched with the
    /// sprite, unless that is framed.
    /// </summary>
    public static Rect WithOverhang(Rect rect, Sprite sprite, float unitsPerPixel, bool framed)
    {
        var overhang = sprite.Overhang;
        if (overhang == Vector4.Zero)
            return rect;
        var scale = new Vector2(unitsPerPixel);
        if (!framed)
            scale =
                new Vector2(rect.Width, rect.Height)
                / Vector2.Max(
                    Vector2.One,
                    new(sprite.Area.Width - overhang.X - overhang.Z, sprite.Area.Height - overhang.Y - overhang.W)
                );
        return new(
            rect.X - overhang.X * scale.X,
            rect.Y - overhang.Y * scale.Y,
            rect.Width + (overhang.X + overhang.Z) * scale.X,
            rect.Height + (overhang.Y + overhang.W) * scale.Y
        );
    }

    public static void AddPart(MeshBuilder mesh, Rect rect, Rect uv, Color32 color, float amount, Side side)
    {
        if (amount <= 0)
            return;
        mesh.AddQuad(Cut(rect), Cut(uv), color);

        Rect Cut(Rect r) =>
            side switch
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
        Rect rect,
        Color32 color,
        float unitsPerPixel,
        bool tiled
    ) => AddFrame(mesh, sprite.Texture, sprite.Area, sprite.Border, rect, color, unitsPerPixel, tiled);

    public static void AddFrame(
        MeshBuilder mesh,
        Texture texture,
        Rect area,
        Vector4 border,
        Rect rect,
        Color32 color,
        float unitsPerPixel,
        bool tiled
    )
    {
        var columns = SplitIntoStrips(
            stackalloc Strip[MaxTiles + 2],
            start: rect.X,
            length: rect.Width,
            firstPixel: area.X,
            pixelCount: area.Width,
            borderStart: border.X,
            borderEnd: border.Z,
            textureLength: texture.Width,
            unitsPerPixel,
            tiled
        );
        var rows = SplitIntoStrips(
            stackalloc Strip[MaxTiles + 2],
            start: rect.Y,
            length: rect.Height,
            firstPixel: area.Y,
            pixelCount: area.Height,
            borderStart: border.Y,
            borderEnd: border.W,
            textureLength: texture.Height,
            unitsPerPixel,
            tiled
        );
        foreach (var row in rows)
        foreach (var column in columns)
            mesh.AddQuad(
                new(column.From, row.From, column.To - column.From, row.To - row.From),
                new(column.UvFrom, row.UvFrom, column.UvTo - column.UvFrom, row.UvTo - row.UvFrom),
                color
            );
    }

    /// <summary>
    /// Splits a framed sprite along one axis: into the border at the start, one or more tiles, and the border at the
    /// end.
    /// </summary>
    /// <param name="strips">The memory for the result.</param>
    /// <param name="start">Where the rectangle begins, in units. Lengths in the texture are in pixels.</param>
    static Span<Strip> SplitIntoStrips(
        Span<Strip> strips,
        float start,
        float length,
        float firstPixel,
        float pixelCount,
        float borderStart,
        float borderEnd,
        float textureLength,
        float unitsPerPixel,
        bool tiled
    )
    {
        var count = 0;
        if (length <= 0)
            return [];
        // If the rectangle is smaller than both borders together, shrink them.
        var shrink = Math.Min(1, length / Math.Max((borderStart + borderEnd) * unitsPerPixel, float.Epsilon));
        var startSize = borderStart * unitsPerPixel * shrink;
        var endSize = borderEnd * unitsPerPixel * shrink;
        var uvStart = firstPixel / textureLength;
        var uvEnd = (firstPixel + pixelCount) / textureLength;
        var uvInnerStart = (firstPixel + borderStart) / textureLength;
        var uvInnerEnd = (firstPixel + pixelCount - borderEnd) / textureLength;
        var innerStart = start + startSize;
        var innerEnd = start + length - endSize;
        if (startSize > 0)
            strips[count++] = new(start, innerStart, uvStart, uvInnerStart);
        if (innerEnd > innerStart)
        {
            var tileLength = tiled ? (pixelCount - borderStart - borderEnd) * unitsPerPixel : innerEnd - innerStart;
            tileLength =
                tileLength <= 0 ? innerEnd - innerStart : Math.Max(tileLength, (innerEnd - innerStart) / MaxTiles);
            const float rounding = 0.001f;
            for (
                var position = innerStart;
                position < innerEnd - rounding && count < strips.Length - 1;
                position += tileLength
            )
            {
                var end = Math.Min(position + tileLength, innerEnd);
                strips[count++] = new(
                    position,
                    end,
                    uvInnerStart,
                    uvInnerStart + (uvInnerEnd - uvInnerStart) * (end - position) / tileLength
                );
            }
        }
        if (endSize > 0)
            strips[count++] = new(innerEnd, start + length, uvInnerEnd, uvEnd);
        return strips[..count];
    }
}
