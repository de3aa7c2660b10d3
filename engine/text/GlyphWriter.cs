/*
 * Adds quads to the mesh in paint order: marks behind the text, shadows, letters, then marks in
 * front. Positions are worked out in pixels, so that edges can be rounded, and WriteQuad turns
 * them back into units after Cut has trimmed them to the field. The marks must be updated for the
 * same text before Write. A glyph lookup can replace the atlas, so Label.Fill clears the mesh and
 * writes again until the atlas stays the same.
 */
using System.Numerics;

namespace Engine;

/// <summary>A writer that adds an arranged text to a mesh, as quads on whole pixels.</summary>
readonly struct GlyphWriter(MeshBuilder mesh, TextLayout text, float pixelsPerUnit, InputMarks? marks)
{
    const float Slant = 0.2f;
    const float ShadowOffset = 1 / 16f;
    /// <summary>
    /// This cap and the next are in units, because the scale is applied after them.
    /// </summary>
    const float MaxShadowOffset = 2.5f;
    const float MaxOutlineWidth = 1.4f;

    public void Write(Color color, Color shadow, bool outline = false)
    {
        if (marks != null)
            foreach (var (area, areaColor) in marks.Below)
                WriteArea(area, areaColor);
        // At 2 pixels per unit, size 16 gives 16 / 16 * 2 = 2 pixels. Size 80 would give 10, but
        // is capped at 2.5 * 2 = 5, or with an outline at 1.4 * 2 = 2.8, rounded to 3.
        if (shadow.A > 0)
        {
            // Keep the shadow of large letters narrow, because further away it would look like a second text. An
            // outline must touch the thinnest lines.
            var distance = Math.Max(
                1,
                MathF.Round(
                    Math.Min(text.Size * ShadowOffset, outline ? MaxOutlineWidth : MaxShadowOffset) * pixelsPerUnit
                )
            );
            var shadowColor = (shadow with { A = shadow.A * color.A }).ToColor32();
            // All shadows come before the first letter, or a shadow could cover part of a
            // neighboring letter.
            foreach (var glyph in text.Glyphs)
            {
                WriteGlyph(glyph, new Vector2(distance, -distance), shadowColor);
                if (!outline)
                    continue;
                WriteGlyph(glyph, new Vector2(-distance, -distance), shadowColor);
                WriteGlyph(glyph, new Vector2(distance, distance), shadowColor);
                WriteGlyph(glyph, new Vector2(-distance, distance), shadowColor);
            }
        }
        foreach (var glyph in text.Glyphs)
        {
            // A glyph with its own color takes only the fading from the text: alpha 200 at a text
            // alpha of 0.5 becomes 100.
            var glyphColor = glyph.Color is { } c ? c with { A = (byte)(c.A * color.A) } : color.ToColor32();
            WriteGlyph(glyph, offset: default, glyphColor);
        }
        if (marks != null)
            foreach (var (area, areaColor) in marks.Above)
                WriteArea(area, areaColor);
    }

    void WriteGlyph(in PlacedGlyph glyph, Vector2 offset, Color32 color)
    {
        var pen = (glyph.Pen + (marks?.ScrollOffset ?? default)) * pixelsPerUnit;
        var x = pen.X;
        // Find can change x, so the quad must start from x and not from pen.X.
        var picture = GlyphAtlas.Find(glyph.Glyph, glyph.Size * pixelsPerUnit, ref x);
        if (picture.Area.Width == 0)
            return;
        var rect = new Rect(
            x + picture.Left + offset.X,
            MathF.Round(pen.Y) + picture.Bottom + offset.Y,
            picture.Area.Width,
            picture.Area.Height
        );
        // The baseline moves with the offset, so that a shadow leans exactly as far as its letter.
        WriteQuad(rect, picture.Area, color, glyph.Slanted ? MathF.Round(pen.Y) + offset.Y : null);
    }

    void WriteArea(Rect area, Color color)
    {
        // Round the edges instead of the widths, so that there are no gaps between adjacent areas.
        var left = MathF.Round((area.X + marks!.ScrollOffset.X) * pixelsPerUnit);
        var bottom = MathF.Round((area.Y + marks.ScrollOffset.Y) * pixelsPerUnit);
        var right = MathF.Round((area.X + area.Width + marks.ScrollOffset.X) * pixelsPerUnit);
        var top = MathF.Round((area.Y + area.Height + marks.ScrollOffset.Y) * pixelsPerUnit);
        // An area from 10.2 to 10.4 pixels rounds to no width, so the minimum keeps thin marks
        // visible.
        var width = Math.Max(1, right - left);
        var height = Math.Max(1, top - bottom);
        WriteQuad(new Rect(left, bottom, width, height), GlyphAtlas.White, color.ToColor32(), slantFrom: null);
    }

    /// <summary>
    /// Adds a quad. All lengths are in pixels. In an input field it is cut to the rectangle of the field.
    /// </summary>
    void WriteQuad(Rect rect, Rect area, Color32 color, float? slantFrom)
    {
        if (marks != null && !Cut(ref rect, ref area))
            return;
        var left = rect.X / pixelsPerUnit;
        var bottom = rect.Y / pixelsPerUnit;
        var right = (rect.X + rect.Width) / pixelsPerUnit;
        var top = (rect.Y + rect.Height) / pixelsPerUnit;
        // One factor serves both axes, so the atlas must be square.
        var texel = 1f / GlyphAtlas.Texture.Width;
        var uv = new Rect(area.X * texel, area.Y * texel, area.Width * texel, area.Height * texel);
        // The lean uses the edges after the cut, so a trimmed letter keeps its slope. A top 10
        // units above the baseline moves 2 to the right, a bottom 2 below it 0.4 to the left.
        var (topLean, bottomLean) = slantFrom is { } baseline
            ? ((top - baseline / pixelsPerUnit) * Slant, (bottom - baseline / pixelsPerUnit) * Slant)
            : (0, 0);
        mesh.AddQuad(
            new()
            {
                Position = new(left + bottomLean, bottom, 0),
                Uv = new(uv.X, uv.Y),
                Color = color,
            },
            new()
            {
                Position = new(left + topLean, top, 0),
                Uv = new(uv.X, uv.Y + uv.Height),
                Color = color,
            },
            new()
            {
                Position = new(right + topLean, top, 0),
                Uv = new(uv.X + uv.Width, uv.Y + uv.Height),
                Color = color,
            },
            new()
            {
                Position = new(right + bottomLean, bottom, 0),
                Uv = new(uv.X + uv.Width, uv.Y),
                Color = color,
            }
        );
    }

    bool Cut(ref Rect rect, ref Rect area)
    {
        var visibleArea = marks!.VisibleArea;
        var left = Math.Max(rect.X, visibleArea.X * pixelsPerUnit);
        var bottom = Math.Max(rect.Y, visibleArea.Y * pixelsPerUnit);
        var right = Math.Min(rect.X + rect.Width, (visibleArea.X + visibleArea.Width) * pixelsPerUnit);
        var top = Math.Min(rect.Y + rect.Height, (visibleArea.Y + visibleArea.Height) * pixelsPerUnit);
        // This also stops a quad without width or height before the divisions below.
        if (right <= left || top <= bottom)
            return false;
        var scaleX = area.Width / rect.Width;
        var scaleY = area.Height / rect.Height;
        area = new Rect(
            area.X + (left - rect.X) * scaleX,
            area.Y + (bottom - rect.Y) * scaleY,
            (right - left) * scaleX,
            (top - bottom) * scaleY
        );
        // The rectangle changes last, because the new area is computed from the uncut one.
        rect = new Rect(left, bottom, right - left, top - bottom);
        return true;
    }
}
