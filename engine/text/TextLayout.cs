using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A glyph with its position in the label's local units, y upwards.</summary>
struct PlacedGlyph
{
    public Glyph Glyph;
    public Vector2 Pen;
    public float Size;
    public Color32? Color;
    public bool Slanted;
}

/// <summary>A text that is arranged in a rectangle: the position of each glyph, and a box for each character.</summary>
sealed class TextLayout
{
    public readonly ReusableList<TextLine> Lines = new();
    public readonly ReusableList<PlacedGlyph> Glyphs = new();
    public float Size { get; private set; }
    public ReadOnlySpan<CharBox> Boxes => boxes.AsSpan(0, text?.Source.Length ?? 0);

    CharBox[] boxes = [];
    int[] order = [];
    ShapedText? text;

    /// <param name="fromRight">Whether left and right alignment are swapped.</param>
    public void Arrange(ShapedText shaped, TextStyle style, Rect room, bool fromRight = false)
    {
        text = shaped;
        Size = SizeOf(shaped, style, new Vector2(room.Width, room.Height));
        var width = style.Wrap ? room.Width : 0;
        if (style.Typed)
            TextLines.Break(shaped, Size, style.LineSpacing, width, Lines, out _);
        else
            TextLines.BreakAtPhrases(shaped, Size, style.LineSpacing, new Vector2(width, room.Height), Lines);
        if (style.Cut)
            CutToHeight(room.Height);

        Glyphs.Clear();
        if (boxes.Length < shaped.Source.Length)
            boxes = new CharBox[shaped.Source.Length];
        Array.Clear(boxes, 0, shaped.Source.Length);

        var across = (int)style.Anchor % 3 / 2f;
        var down = (int)style.Anchor / 3 / 2f;
        if (fromRight)
            across = 1 - across;
        var top = room.Y + room.Height - (room.Height - TextLines.Extent(Lines).Y) * down;
        if (style.ByGeometry)
            top += (0.5f - down) * (TextLines.LineHeight - 1) * Size;
        for (var i = 0; i < Lines.Count; i++)
        {
            var line = Lines[i];
            line.Left = room.X + (room.Width - line.Width) * across - (line.ToLeft ? line.Blank : 0);
            line.Top = top;
            Lines[i] = line;
            PlaceLine(shaped, line, i);
            top -= line.Height;
        }
    }

    public static float SizeOf(ShapedText shaped, TextStyle style, Vector2 room)
    {
        const int largest = 300;
        if (!style.BestFit)
            return Math.Clamp(style.Size, 1, largest);
        var least = Math.Clamp(style.MinSize, 1, largest);
        return TextLines.BestSize(
            shaped,
            least,
            Math.Clamp(style.MaxSize, least, largest),
            style.LineSpacing,
            room,
            style.Wrap
        );
    }

    void CutToHeight(float height)
    {
        for (var i = 0; i < Lines.Count; i++)
        {
            height -= Lines[i].Height;
            if (i == 0 || height > -0.5f)
                continue;
            Lines.Truncate(i);
        }
    }

    void PlaceLine(ShapedText shaped, in TextLine line, int number)
    {
        var x = line.Left;
        var baseline = line.Top - line.Baseline;
        foreach (var i in InDrawnOrder(shaped, line))
        {
            ref readonly var cluster = ref shaped.Clusters[i];
            var size = cluster.Size > 0 ? cluster.Size : Size;
            var advance = cluster.Advance * size;
            for (var g = cluster.Glyph; g < cluster.Glyph + cluster.Glyphs; g++)
            {
                var glyph = shaped.Glyphs[g];
                var pen = new Vector2(x + glyph.X * size, baseline + glyph.Y * size);
                Glyphs.Add(
                    new PlacedGlyph
                    {
                        Glyph = glyph,
                        Pen = pen,
                        Size = size,
                        Color = cluster.Color,
                        Slanted = cluster.Slanted,
                    }
                );
            }
            var isPlace = cluster.Kind == ClusterKind.Place;
            var low = isPlace ? baseline - TextLines.PlaceholderDrop(size, Size) : line.Top - line.Height;
            PlaceBoxes(
                shaped,
                cluster,
                new Vector2(x, low),
                new Vector2(x + advance, isPlace ? low + size : line.Top),
                number
            );
            x += advance;
        }
    }

    /// <summary>
    /// Sets the boxes of the letters in a cluster. Letters that share a glyph get equal parts of its width.
    /// </summary>
    void PlaceBoxes(ShapedText shaped, in Cluster cluster, Vector2 min, Vector2 max, int line)
    {
        var letters = 0;
        for (var i = 0; i < cluster.Length; i++)
            if (StartsLetter(shaped.Plain, cluster.Start + i))
                letters++;
        var width = (max.X - min.X) / Math.Max(letters, 1);
        var at = -1;
        for (var i = 0; i < cluster.Length; i++)
        {
            if (at < 0 || StartsLetter(shaped.Plain, cluster.Start + i))
                at++;
            var left = min.X + width * ((cluster.Level & 1) == 0 ? at : Math.Max(letters, 1) - 1 - at);
            boxes[shaped.SourceOf(cluster.Start + i)] = new CharBox(
                min with
                {
                    X = left,
                },
                max with
                {
                    X = left + width,
                },
                line
            );
        }
    }

    static bool StartsLetter(string plain, int at) =>
        !char.IsLowSurrogate(plain[at])
        && char.GetUnicodeCategory(plain[at])
            is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format);

    /// <summary>
    /// Returns the clusters of a line from left to right. Parts that run to the left are reversed, innermost first.
    /// </summary>
    ReadOnlySpan<int> InDrawnOrder(ShapedText shaped, in TextLine line)
    {
        var count = line.To - line.From;
        if (order.Length < count)
            order = new int[Math.Max(count, 64)];
        var indices = order.AsSpan(0, count);
        int highest = 0;
        for (var i = 0; i < count; i++)
        {
            indices[i] = line.From + i;
            highest = Math.Max(highest, shaped.Clusters[line.From + i].Level);
        }
        if (highest == 0)
            return indices;

        // Spaces at the end of a line stay at its outer end, whatever the direction of the text before them.
        var inner = count;
        while (inner > 0 && shaped.Clusters[line.From + inner - 1].Kind is ClusterKind.Space or ClusterKind.NewLine)
            inner--;
        var clusters = shaped.Clusters;
        var first = line.From;
        var outer = line.ToLeft ? 1 : 0;
        for (var level = highest; level > 0; level--)
        for (var i = 0; i < count; i++)
        {
            var end = i;
            while (end < count && LevelAt(end) >= level)
                end++;
            if (end > i)
                indices[i..end].Reverse();
            i = end;
        }
        return indices;

        int LevelAt(int i) => i >= inner ? outer : clusters[first + i].Level;
    }

    /// <summary>
    /// Returns the lower end and the height of the caret before a character. Only for the text of an input field.
    /// </summary>
    public (Vector2 Foot, float Height) CaretAt(int place)
    {
        var source = text!.Source;
        place = Math.Clamp(place, 0, source.Length);
        if (place < source.Length)
            return At(boxes[place], atEnd: IsRightToLeftAt(place));
        if (place > 0 && source[^1] != '\n')
            return At(boxes[place - 1], atEnd: !IsRightToLeftAt(place - 1));
        var last = Lines[^1];
        return (new(last.Left, last.Top - last.Height), last.Height);

        static (Vector2, float) At(in CharBox box, bool atEnd) =>
            (new(atEnd ? box.Max.X : box.Min.X, box.Min.Y), box.Max.Y - box.Min.Y);
    }

    /// <summary>Returns the position for the caret that is nearest to a point.</summary>
    public int PlaceAt(Vector2 point)
    {
        var number = 0;
        while (number < Lines.Count - 1 && point.Y < Lines[number].Top - Lines[number].Height)
            number++;
        var line = Lines[number];
        var clusters = text!.Clusters;
        var length = text.Source.Length;
        var from = line.From < clusters.Length ? clusters[line.From].Start : length;
        var to = line.To < clusters.Length ? clusters[line.To].Start - 1 : length;
        var best = from;
        var distance = float.MaxValue;
        for (var place = from; place <= to; place++)
        {
            if (place < length && char.IsLowSurrogate(text.Source[place]))
                continue;
            var away = Math.Abs(CaretAt(place).Foot.X - point.X);
            if (away < distance)
                (best, distance) = (place, away);
        }
        return best;
    }

    bool IsRightToLeftAt(int place)
    {
        var low = 0;
        var high = text!.Clusters.Length - 1;
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (text.Clusters[middle].Start <= place)
                low = middle;
            else
                high = middle - 1;
        }
        return (text.Clusters[low].Level & 1) != 0;
    }
}
