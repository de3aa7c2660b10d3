using System.Numerics;

namespace Engine;

/// <summary>
/// A line of clusters. <see cref="Baseline"/> is the distance from the line's upper edge down to the baseline.
/// </summary>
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
    /// <param name="maxWidth">The width at which lines are wrapped. 0 or less for no wrapping.</param>
    public static Vector2 Measure(ShapedText text, float size, float spacing, float maxWidth)
    {
        Break(text, size, spacing, maxWidth, scratch, out _);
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
    public static int BestSize(ShapedText text, int minSize, int maxSize, float spacing, Vector2 area, bool wrap)
    {
        while (minSize < maxSize)
        {
            var size = (minSize + maxSize + 1) / 2;
            Break(text, size, spacing, wrap ? area.X : 0, scratch, out var isWordTorn);
            var extent = Extent(scratch);
            if (isWordTorn || extent.X > area.X + Slack || extent.Y > area.Y + Slack)
                maxSize = size - 1;
            else
                minSize = size;
        }
        return minSize;
    }

    /// <summary>
    /// Breaks a text into lines. If it has phrases, as Japanese does, lines end between them if that takes no more
    /// lines, or one more that still fits. In other texts, a last line with only a few Chinese characters is avoided.
    /// </summary>
    public static void BreakAtPhrases(
        ShapedText text,
        float size,
        float spacing,
        Vector2 area,
        ReusableList<TextLine> lines
    )
    {
        Break(text, size, spacing, area.X, lines, out _);
        var count = lines.Count;
        if (count == 1)
            return;
        if (!text.HasPhrases)
        {
            for (var i = 1; i < count; i++)
                AvoidShortLastLine(text, size, spacing, area.X, lines, i);
            return;
        }

        // The share of the width that a line must fill before it can end with a phrase.
        const float usualShare = 0.6f;
        const float shortLineShare = 0.35f;
        const float longLineShare = 0.8f;

        // First try to end the lines between phrases without needing more lines.
        if (TryBreak(usualShare))
        {
            // If the last line is very short, end the other lines earlier, so that more text moves down to it. If that
            // needs more lines, go back to the previous attempt.
            if (IsLastLineShort() && !TryBreak(shortLineShare))
                TryBreak(usualShare);
            return;
        }
        if (TryBreak(longLineShare))
            return;

        // Then try it with one more line, if there is room for it.
        count++;
        if ((TryBreak(usualShare) || TryBreak(longLineShare)) && !IsLastLineShort() && Extent(lines).Y <= area.Y)
            return;

        // Otherwise ignore the phrases.
        Break(text, size, spacing, area.X, lines, out _);

        // Breaks the text again, and returns whether it now has the wanted number of lines. A larger share needs fewer
        // lines.
        bool TryBreak(float minShare)
        {
            Break(text, size, spacing, area.X, lines, out _, minShare);
            return lines.Count == count;
        }

        bool IsLastLineShort()
        {
            const float fewLetters = 3;
            return lines[^1].Width <= fewLetters * size;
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
        float maxWidth,
        ReusableList<TextLine> lines,
        int lineIndex
    )
    {
        const int maxLonelyLetters = 3;
        const int minMovedLetters = 2;
        const int maxMovedLetters = 6;
        var clusters = text.Clusters;
        var previousLine = lines[lineIndex - 1];
        var lastLine = lines[lineIndex];
        var end = clusters[lastLine.To - 1].Kind == ClusterKind.NewLine ? lastLine.To - 1 : lastLine.To;
        if (end - lastLine.From is < 1 or > maxLonelyLetters || end == lastLine.To && lineIndex < lines.Count - 1)
            return;
        if (
            clusters[lastLine.From - 1].Kind != ClusterKind.Letters
            || !LineBreaks.IsIdeograph(text.Plain[clusters[lastLine.From].Start])
        )
            return;

        var breakIndex = 0;
        for (var i = lastLine.From - 1; i > previousLine.From && i >= lastLine.From - maxMovedLetters; i--)
        {
            if (!clusters[i - 1].LineMayEnd)
                continue;
            var ending = text.Plain[clusters[i].Start - 1];
            if (breakIndex == 0 && (i <= lastLine.From - minMovedLetters || ending == '的'))
                breakIndex = i;
            if (!LineBreaks.IsPause(ending))
                continue;
            breakIndex = i;
            break;
        }
        if (breakIndex == 0)
            return;
        var shortenedLine = MakeLine(clusters, previousLine.From, breakIndex, size, spacing);
        if (shortenedLine.Width <= maxWidth / 2)
            return;
        lines[lineIndex - 1] = shortenedLine;
        lines[lineIndex] = MakeLine(clusters, breakIndex, lastLine.To, size, spacing);
    }

    /// <summary>
    /// Breaks a text into lines. Each line takes as many words as fit, or ends earlier with a Japanese phrase. A word
    /// is only split if it is wider than a line.
    /// </summary>
    /// <param name="maxWidth">The width at which lines are wrapped. 0 or less for no wrapping.</param>
    /// <param name="lines">Cleared first, and then filled with the new lines.</param>
    /// <param name="isWordTorn">Whether a word was split.</param>
    /// <param name="minShare">The part of the width that must be filled before a line can end with a phrase.</param>
    public static void Break(
        ShapedText text,
        float size,
        float spacing,
        float maxWidth,
        ReusableList<TextLine> lines,
        out bool isWordTorn,
        float minShare = 1
    )
    {
        lines.Clear();
        isWordTorn = false;
        var clusters = text.Clusters;
        var limit = maxWidth > 0 ? maxWidth + Slack : float.MaxValue;
        int lineStart = 0;
        int wordEnd = 0; // the last place where this line can end
        int phraseEnd = 0; // the last of the best places, which is used instead if there is one
        var phraseQuality = LineEnd.Phrase;
        float width = 0;
        for (var i = 0; i < clusters.Length; i++)
        {
            ref readonly var cluster = ref clusters[i];
            if (cluster.Kind == ClusterKind.NewLine)
            {
                EndLine(i + 1);
                continue;
            }
            width += Advance(cluster, size);
            if (width > limit && i > lineStart && cluster.Kind != ClusterKind.Space)
            {
                isWordTorn |= phraseEnd == lineStart && wordEnd == lineStart;
                if (phraseEnd > lineStart)
                    EndLine(phraseEnd);
                else
                    EndLine(wordEnd > lineStart ? wordEnd : i);
                for (var moved = lineStart; moved <= i; moved++)
                    width += Advance(clusters[moved], size);
            }
            if (cluster.LineMayEnd)
                wordEnd = i + 1;
            if (cluster.LineEnd >= phraseQuality && width > limit * minShare)
                (phraseEnd, phraseQuality) = (i + 1, cluster.LineEnd);
        }
        EndLine(clusters.Length);

        void EndLine(int end)
        {
            lines.Add(MakeLine(clusters, lineStart, end, size, spacing));
            lineStart = end;
            wordEnd = end;
            phraseEnd = end;
            phraseQuality = LineEnd.Phrase;
            width = 0;
        }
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
            if (cluster.Kind == ClusterKind.Placeholder)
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
    public static float PlaceholderDrop(float placeholderSize, float size) => (placeholderSize - CapHeight * size) / 2;
}
