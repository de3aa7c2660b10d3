using System.Numerics;

namespace Engine;

/// <summary>A writer that adds an arranged text to a mesh, as quads on whole pixels.</summary>
readonly struct GlyphWriter(MeshBuilder mesh, TextLayout text, float pixelsPerUnit, InputMarks? marks)
{
    const float Slant = 0.2f;
    const float ShadowOffset = 1 / 16f;
    const float MaxShadowOffset = 2.5f;
    const float MaxOutlineWidth = 1.4f;

    public void Write(Color color, Color shadow, bool outline = false)
    {
        if (marks != null)
            foreach (var (area, areaColor) in marks.Below)
                WriteArea(area, areaColor);
        if (shadow.A > 0)
        {
            // Keep the shadow of large letters narrow, because further away it would look like a second text. An
            // outline must touch the thinnest lines.
            var way = Math.Max(
                1,
                MathF.Round(
                    Math.Min(text.Size * ShadowOffset, outline ? MaxOutlineWidth : MaxShadowOffset) * pixelsPerUnit
                )
            );
            var dark = (shadow with { A = shadow.A * color.A }).ToColor32();
            foreach (var glyph in text.Glyphs)
            {
                WriteGlyph(glyph, new Vector2(way, -way), dark);
                if (!outline)
                    continue;
                WriteGlyph(glyph, new Vector2(-way, -way), dark);
                WriteGlyph(glyph, new Vector2(way, way), dark);
                WriteGlyph(glyph, new Vector2(-way, way), dark);
            }
        }
        foreach (var glyph in text.Glyphs)
        {
            var own = glyph.Color is { } c ? c with { A = (byte)(c.A * color.A) } : color.ToColor32();
            WriteGlyph(glyph, default, own);
        }
        if (marks != null)
            foreach (var (area, areaColor) in marks.Above)
                WriteArea(area, areaColor);
    }

    void WriteGlyph(in PlacedGlyph glyph, Vector2 shift, Color32 color)
    {
        var pen = (glyph.Pen + (marks?.Shift ?? default)) * pixelsPerUnit;
        var x = pen.X;
        var picture = GlyphAtlas.Find(glyph.Glyph, glyph.Size * pixelsPerUnit, ref x);
        if (picture.Area.Width == 0)
            return;
        var place = new Rect(
            x + picture.Left + shift.X,
            MathF.Round(pen.Y) + picture.Bottom + shift.Y,
            picture.Area.Width,
            picture.Area.Height
        );
        WriteQuad(place, picture.Area, color, glyph.Slanted ? MathF.Round(pen.Y) + shift.Y : null);
    }

    void WriteArea(Rect area, Color color)
    {
        // Round the edges instead of the widths, so that there are no gaps between adjacent areas.
        var left = MathF.Round((area.X + marks!.Shift.X) * pixelsPerUnit);
        var bottom = MathF.Round((area.Y + marks.Shift.Y) * pixelsPerUnit);
        var right = MathF.Round((area.X + area.Width + marks.Shift.X) * pixelsPerUnit);
        var top = MathF.Round((area.Y + area.Height + marks.Shift.Y) * pixelsPerUnit);
        var width = Math.Max(1, right - left);
        var height = Math.Max(1, top - bottom);
        WriteQuad(new Rect(left, bottom, width, height), GlyphAtlas.White, color.ToColor32(), null);
    }

    /// <summary>
    /// Adds a quad. All lengths are in pixels. In an input field it is cut to the rectangle of the field.
    /// </summary>
    void WriteQuad(Rect place, Rect picture, Color32 color, float? slantFrom)
    {
        if (marks != null && !Cut(ref place, ref picture))
            return;
        var left = place.X / pixelsPerUnit;
        var bottom = place.Y / pixelsPerUnit;
        var right = (place.X + place.Width) / pixelsPerUnit;
        var top = (place.Y + place.Height) / pixelsPerUnit;
        var texel = 1f / GlyphAtlas.Texture.Width;
        var uv = new Rect(picture.X * texel, picture.Y * texel, picture.Width * texel, picture.Height * texel);
        var (lean, foot) = slantFrom is { } baseline
            ? ((top - baseline / pixelsPerUnit) * Slant, (bottom - baseline / pixelsPerUnit) * Slant)
            : (0, 0);
        mesh.AddQuad(
            new()
            {
                Position = new(left + foot, bottom, 0),
                Uv = new(uv.X, uv.Y),
                Color = color,
            },
            new()
            {
                Position = new(left + lean, top, 0),
                Uv = new(uv.X, uv.Y + uv.Height),
                Color = color,
            },
            new()
            {
                Position = new(right + lean, top, 0),
                Uv = new(uv.X + uv.Width, uv.Y + uv.Height),
                Color = color,
            },
            new()
            {
                Position = new(right + foot, bottom, 0),
                Uv = new(uv.X + uv.Width, uv.Y),
                Color = color,
            }
        );
    }

    bool Cut(ref Rect place, ref Rect picture)
    {
        var room = marks!.Room;
        var left = Math.Max(place.X, room.X * pixelsPerUnit);
        var bottom = Math.Max(place.Y, room.Y * pixelsPerUnit);
        var right = Math.Min(place.X + place.Width, (room.X + room.Width) * pixelsPerUnit);
        var top = Math.Min(place.Y + place.Height, (room.Y + room.Height) * pixelsPerUnit);
        if (right <= left || top <= bottom)
            return false;
        var across = picture.Width / place.Width;
        var up = picture.Height / place.Height;
        picture = new Rect(
            picture.X + (left - place.X) * across,
            picture.Y + (bottom - place.Y) * up,
            (right - left) * across,
            (top - bottom) * up
        );
        place = new Rect(left, bottom, right - left, top - bottom);
        return true;
    }
}
