using System.Numerics;

namespace Engine;

/// <summary>A line of clusters. Heights are counted from the line's upper edge, downwards.</summary>
struct TextLine
{
    public int From;
    public int To;
    public float Width; // without the spaces at its end
    public float Blank; // of the spaces at its end
    public float Height;
    public float Baseline;
    public float Left;
    public float Top; // in the label's own units, once the text is arranged
    public bool ToLeft;
}

/// <summary>Functions that break a shaped text into lines and find the font size that fits.</summary>
static class TextLines
{
    // Relative to the font size. The letters themselves are centred in the line. The line height that a font file asks
    // for is ignored.
    public const float LineHeight = 1.15f;
    public const float CapHeight = 0.714f;
    public const float Ascent = (LineHeight + CapHeight) / 2;
    public const float Descent = LineHeight - Ascent;

    const float Slack = 0.05f; // for rounding errors, so that text fits in a rectangle of its preferred width

    static readonly ReusableList<TextLine> scratch = new();

    /// <summary>Returns the size of a text.</summary>
    /// <param name="room">The width at which lines are wrapped. 0 or less for no wrapping.</param>
    public static Vector2 Measure(ShapedText text, float size, float spacing, float room)
    {
        Break(text, size, spacing, room, scratch, out _);
        return Extent(scratch);
    }

    public static Vector2 Extent(ReusableList<TextLine> lines)
    {
        Vector2 extent = default;
        foreach (var line in lines)
            extent = new Vector2(Math.Max(extent.X, line.Width), extent.Y + line.Height);
        return extent;
    }

    /// <summary>
    /// Returns the largest whole font size at which the text fits without splitting a word, or the minimum if it never
    /// fits.
    /// </summary>
    public static int BestSize(ShapedText text, int least, int most, float spacing, Vector2 room, bool wrap)
    {
        while (least < most)
        {
            var size = (least + most + 1) / 2;
            Break(text, size, spacing, wrap ? room.X : 0, scratch, out var torn);
            var extent = Extent(scratch);
            if (torn || extent.X > room.X + Slack || extent.Y > room.Y + Slack)
                most = size - 1;
            else
                least = size;
        }
        return least;
    }

    /// <summary>
    /// Breaks a text into lines that end between phrases, if that takes no more lines, or one more that still fits.
    /// </summary>
    public static void BreakAtPhrases(
        ShapedText text,
        float size,
        float spacing,
        Vector2 room,
        ReusableList<TextLine> lines
    )
    {
        Break(text, size, spacing, room.X, lines, out _);
        var count = lines.Count;
        if (count == 1)
            return;
        if (!text.HasPhrases)
        {
            for (var i = 1; i < count; i++)
                AvoidShortLastLine(text, size, spacing, room.X, lines, i);
            return;
        }
        const float few = 3; // so few letters look lost in a line of their own
        if (Fits(0.6f) && (lines[^1].Width > few * size || Fits(0.35f) || Fits(0.6f)) || Fits(0.8f))
            return;
        count++;
        if ((Fits(0.6f) || Fits(0.8f)) && lines[^1].Width > few * size && Extent(lines).Y <= room.Y)
            return;
        Break(text, size, spacing, room.X, lines, out _);

        bool Fits(float shortest)
        {
            Break(text, size, spacing, room.X, lines, out _, shortest);
            return lines.Count == count;
        }
    }

    /// <summary>
    /// Avoids a last line with only a few Chinese characters. It would often be half a word, because Chinese has no
    /// spaces. Instead, everything after the last pause in the line before, or a few of its characters, moves down too.
    /// </summary>
    static void AvoidShortLastLine(
        ShapedText text,
        float size,
        float spacing,
        float room,
        ReusableList<TextLine> lines,
        int number
    )
    {
        const int mostAlone = 3;
        const int few = 2;
        const int most = 6;
        var clusters = text.Clusters;
        var before = lines[number - 1];
        var last = lines[number];
        var end = clusters[last.To - 1].Kind == ClusterKind.NewLine ? last.To - 1 : last.To;
        if (end - last.From is < 1 or > mostAlone || end == last.To && number < lines.Count - 1)
            return;
        if (
            clusters[last.From - 1].Kind != ClusterKind.Letters
            || !LineBreaks.IsIdeograph(text.Plain[clusters[last.From].Start])
        )
            return;

        var at = 0;
        for (var i = last.From - 1; i > before.From && i >= last.From - most; i--)
        {
            if (!clusters[i - 1].LineMayEnd)
                continue;
            var ending = text.Plain[clusters[i].Start - 1];
            if (at == 0 && (i <= last.From - few || ending == '的'))
                at = i;
            if (!LineBreaks.IsPause(ending))
                continue;
            at = i;
            break;
        }
        if (at == 0)
            return;
        var rest = MakeLine(clusters, before.From, at, size, spacing);
        if (rest.Width <= room / 2)
            return;
        lines[number - 1] = rest;
        lines[number] = MakeLine(clusters, at, last.To, size, spacing);
    }

    /// <param name="shortest">The part of the width that must be filled before a line can end with a phrase.</param>
    public static void Break(
        ShapedText text,
        float size,
        float spacing,
        float room,
        ReusableList<TextLine> lines,
        out bool tornWord,
        float shortest = 1
    )
    {
        lines.Clear();
        tornWord = false;
        var clusters = text.Clusters;
        var limit = room > 0 ? room + Slack : float.MaxValue;
        int from = 0;
        int breakAt = 0;
        int phraseAt = 0;
        float width = 0;
        var phrase = LineEnd.Phrase;
        for (var i = 0; i < clusters.Length; i++)
        {
            ref readonly var cluster = ref clusters[i];
            if (cluster.Kind == ClusterKind.NewLine)
            {
                lines.Add(MakeLine(clusters, from, i + 1, size, spacing));
                from = i + 1;
                breakAt = i + 1;
                phraseAt = i + 1;
                width = 0;
                phrase = LineEnd.Phrase;
                continue;
            }
            width += Advance(cluster, size);
            if (width > limit && i > from && cluster.Kind != ClusterKind.Space)
            {
                if (phraseAt > from)
                    breakAt = phraseAt;
                if (breakAt == from)
                {
                    breakAt = i;
                    tornWord = true;
                }
                lines.Add(MakeLine(clusters, from, breakAt, size, spacing));
                from = phraseAt = breakAt;
                width = 0;
                phrase = LineEnd.Phrase;
                for (var k = from; k <= i; k++)
                    width += Advance(clusters[k], size);
            }
            if (cluster.LineMayEnd)
                breakAt = i + 1;
            if (cluster.LineEnd >= phrase && width > limit * shortest)
                (phraseAt, phrase) = (i + 1, cluster.LineEnd);
        }
        lines.Add(MakeLine(clusters, from, clusters.Length, size, spacing));
    }

    public static float Advance(in Cluster cluster, float size) =>
        cluster.Advance * (cluster.Size > 0 ? cluster.Size : size);

    static TextLine MakeLine(Cluster[] clusters, int from, int to, float size, float spacing)
    {
        var line = new TextLine
        {
            From = from,
            To = to,
            ToLeft = from < to && clusters[from].ParagraphToLeft,
        };
        float above = Ascent * size;
        float below = Descent * size;
        for (var i = from; i < to; i++)
        {
            ref readonly var cluster = ref clusters[i];
            var advance = Advance(cluster, size);
            if (cluster.Kind is ClusterKind.Space or ClusterKind.NewLine)
                line.Blank += advance;
            else
            {
                line.Width += line.Blank + advance;
                line.Blank = 0;
            }
            if (cluster.Kind == ClusterKind.Place)
            {
                above = Math.Max(above, cluster.Size - PlaceholderDrop(cluster.Size, size));
                below = Math.Max(below, PlaceholderDrop(cluster.Size, size));
            }
            else if (cluster.Size > 0)
                (above, below) = (Math.Max(above, Ascent * cluster.Size), Math.Max(below, Descent * cluster.Size));
        }
        line.Height = (above + below) * spacing;
        line.Baseline = (line.Height - above - below) / 2 + above;
        return line;
    }

    /// <summary>
    /// Returns how far a placeholder extends below the baseline, so that it has the same middle as capital letters.
    /// </summary>
    public static float PlaceholderDrop(float place, float size) => (place - CapHeight * size) / 2;
}
