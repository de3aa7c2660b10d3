/*
 * Turns shaped text into glyph positions and a box per source character, and finds caret positions
 * from the result. Arrange picks the font size, lets TextLines fill Lines, drops the lines that
 * are too low if the style cuts, and places the rest from the top down. Placing a line walks its
 * clusters in visual order and fills the glyphs and boxes together. CaretAt and IndexAt read the
 * lines, boxes and text of the latest Arrange, so that call must come first. The lists and arrays
 * are reused, so the next Arrange overwrites them.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A glyph with its position in the label's local units, y upwards.</summary>
struct PlacedGlyph
{
    public Glyph Glyph;
    public Vector2 Pen;
    /// <summary>
    /// The cluster's own size if it has one, otherwise the size of the whole layout.
    /// </summary>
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
    /// <summary>
    /// The array is kept for reuse and can be longer than the text, so the span stops at the source
    /// length. It is empty before the first Arrange.
    /// </summary>
    public ReadOnlySpan<CharBox> Boxes => boxes.AsSpan(0, text?.Source.Length ?? 0);

    CharBox[] boxes = [];
    int[] order = [];
    ShapedText? text;

    /// <param name="isRightToLeft">Whether left and right alignment are swapped.</param>
    public void Arrange(ShapedText shaped, TextStyle style, Rect area, bool isRightToLeft = false)
    {
        text = shaped;
        Size = SizeOf(shaped, style, new Vector2(area.Width, area.Height));
        // A width of 0 turns wrapping off. Typed text gets the plain breaking, because
        // BreakAtPhrases may change earlier lines to improve the last one.
        var width = style.Wrap ? area.Width : 0;
        if (style.Typed)
            TextLines.Break(shaped, Size, style.LineSpacing, width, Lines, out _);
        else
            TextLines.BreakAtPhrases(shaped, Size, style.LineSpacing, new Vector2(width, area.Height), Lines);
        if (style.Cut)
            CutToHeight(area.Height);

        Glyphs.Clear();
        if (boxes.Length < shaped.Source.Length)
            boxes = new CharBox[shaped.Source.Length];
        // Characters that no placed cluster maps to, such as those of a cut line, must not keep a
        // box from the previous text.
        Array.Clear(boxes, 0, shaped.Source.Length);

        var shareAtLeft = isRightToLeft ? 1 - style.Anchor.ShareAtLeft() : style.Anchor.ShareAtLeft();
        var shareAbove = style.Anchor.ShareAbove();
        // Extent adds up the lines that are left, so cutting has to come first. With an area
        // height of 100, lines of 40 in total and a share of 0.5, the first line starts 30 below
        // the upper edge.
        var top = area.Y + area.Height - (area.Height - TextLines.Extent(Lines).Y) * shareAbove;
        // Moves upper anchors up and lower anchors down by 0.075 of the font size, which is 3
        // units at size 40. Middle anchors don't move.
        if (style.ByGeometry)
            top += (0.5f - shareAbove) * (TextLines.LineHeight - 1) * Size;
        for (var i = 0; i < Lines.Count; i++)
        {
            var line = Lines[i];
            // The width leaves out spaces at the line's end. If the line runs to the left, they
            // are drawn at its left, so the start moves out by their width and the letters stay
            // aligned.
            line.Left = area.X + (area.Width - line.Width) * shareAtLeft - (line.ToLeft ? line.Blank : 0);
            line.Top = top;
            // The line is a copy of a struct, so it must be stored again for CaretAt and IndexAt
            // to see its position.
            Lines[i] = line;
            PlaceLine(shaped, line, i);
            top -= line.Height;
        }
    }

    public static float SizeOf(ShapedText shaped, TextStyle style, Vector2 area)
    {
        const int maxSize = 300;
        if (!style.BestFit)
            return Math.Clamp(style.Size, 1, maxSize);
        // The minimum is clamped first and then limits the maximum, because Math.Clamp throws if
        // its bounds are reversed. A MinSize of 50 with a MaxSize of 40 gives 50.
        var minSize = Math.Clamp(style.MinSize, 1, maxSize);
        return TextLines.BestSize(
            shaped,
            minSize,
            Math.Clamp(style.MaxSize, minSize, maxSize),
            style.LineSpacing,
            area,
            style.Wrap
        );
    }

    void CutToHeight(float height)
    {
        for (var i = 0; i < Lines.Count; i++)
        {
            height -= Lines[i].Height;
            // A line may stick out by less than half a unit, which absorbs rounding. With a height
            // of 50 and lines of 20, the third leaves -10 and is dropped with all after it, which
            // also ends the loop.
            if (i > 0 && height <= -0.5f)
                Lines.Truncate(i);
        }
    }

    void PlaceLine(ShapedText shaped, in TextLine line, int lineNumber)
    {
        var x = line.Left;
        var baseline = line.Top - line.Baseline;
        foreach (var i in InDrawnOrder(shaped, line))
        {
            ref readonly var cluster = ref shaped.Clusters[i];
            var size = cluster.Size > 0 ? cluster.Size : Size;
            var advance = cluster.Advance * size;
            for (var g = cluster.FirstGlyph; g < cluster.FirstGlyph + cluster.GlyphCount; g++)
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
            var isPlaceholder = cluster.Kind == ClusterKind.Placeholder;
            // Letters get boxes as high as the line, but a placeholder gets one of its own size
            // around the middle of the capitals. At size 40 in text of size 20, it reaches 12.86
            // below the baseline.
            var bottom = isPlaceholder ? baseline - TextLines.PlaceholderDrop(size, Size) : line.Top - line.Height;
            SetBoxes(
                shaped,
                cluster,
                new Vector2(x, bottom),
                new Vector2(x + advance, isPlaceholder ? bottom + size : line.Top),
                lineNumber
            );
            x += advance;
        }
    }

    /// <summary>
    /// Sets the boxes of the letters in a cluster. Letters that share a glyph get equal parts of its width.
    /// </summary>
    void SetBoxes(ShapedText shaped, in Cluster cluster, Vector2 min, Vector2 max, int line)
    {
        var letters = 0;
        for (var i = 0; i < cluster.Length; i++)
            if (StartsLetter(shaped.Plain, cluster.Start + i))
                letters++;
        var width = (max.X - min.X) / Math.Max(letters, 1);
        var letterIndex = -1;
        for (var i = 0; i < cluster.Length; i++)
        {
            if (letterIndex < 0 || StartsLetter(shaped.Plain, cluster.Start + i))
                letterIndex++;
            // An odd level runs to the left, so its first letter gets the rightmost part. In a
            // cluster 30 wide with three letters, that is the part from 20 to 30.
            var left =
                min.X + width * ((cluster.Level & 1) == 0 ? letterIndex : Math.Max(letters, 1) - 1 - letterIndex);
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

    /// <summary>
    /// Low surrogates and combining marks belong to the letter before them, so they share its box
    /// and take no width of their own.
    /// </summary>
    static bool StartsLetter(string plain, int index) =>
        !char.IsLowSurrogate(plain[index])
        && char.GetUnicodeCategory(plain[index])
            is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format);

    /// <summary>
    /// Returns the clusters of a line from left to right. Parts that run to the left are reversed, innermost first.
    /// </summary>
    ReadOnlySpan<int> InDrawnOrder(ShapedText shaped, in TextLine line)
    {
        var count = line.To - line.From;
        // The returned span is a view of this array, so it is valid only until the next call.
        if (order.Length < count)
            order = new int[Math.Max(count, 64)];
        var indices = order.AsSpan(0, count);
        int maxLevel = 0;
        for (var i = 0; i < count; i++)
        {
            indices[i] = line.From + i;
            maxLevel = Math.Max(maxLevel, shaped.Clusters[line.From + i].Level);
        }
        if (maxLevel == 0)
            return indices;

        // Spaces at the end of a line stay at its outer end, whatever the direction of the text before them.
        var innerCount = count;
        while (
            innerCount > 0
            && shaped.Clusters[line.From + innerCount - 1].Kind is ClusterKind.Space or ClusterKind.NewLine
        )
            innerCount--;
        var clusters = shaped.Clusters;
        var first = line.From;
        var outerLevel = line.ToLeft ? 1 : 0;
        // Runs can be found by their original positions, because reversing a higher level only
        // moves clusters inside a run of the lower one. Levels 1, 2, 2 turn the order 0, 1, 2 into
        // 0, 2, 1 and then into 1, 2, 0.
        for (var level = maxLevel; level > 0; level--)
        for (var i = 0; i < count; i++)
        {
            var end = i;
            while (end < count && LevelAt(end) >= level)
                end++;
            if (end > i)
                indices[i..end].Reverse();
            // The cluster at the end of the run is below this level, so the loop can step over it.
            i = end;
        }
        return indices;

        int LevelAt(int i) => i >= innerCount ? outerLevel : clusters[first + i].Level;
    }

    // ---------- caret

    /// <summary>
    /// Returns the lower end and the height of the caret before a character. Only for the text of an input field.
    /// </summary>
    public (Vector2 Foot, float Height) CaretAt(int index)
    {
        var source = text!.Source;
        index = Math.Clamp(index, 0, source.Length);
        // The caret stands at the edge where the character begins, which is the right one in text
        // that runs to the left. The level lookup takes a source index for a position in the plain
        // text, so the two must agree.
        if (index < source.Length)
            return At(boxes[index], atEnd: IsRightToLeftAt(index));
        // After the last character, the caret stands at the edge where that character ends.
        if (index > 0 && source[^1] != '\n')
            return At(boxes[index - 1], atEnd: !IsRightToLeftAt(index - 1));
        // An empty text, or one that ends with a line break, has an empty last line without a box
        // to use.
        var last = Lines[^1];
        return (new(last.Left, last.Top - last.Height), last.Height);

        static (Vector2, float) At(in CharBox box, bool atEnd) =>
            (new(atEnd ? box.Max.X : box.Min.X, box.Min.Y), box.Max.Y - box.Min.Y);
    }

    /// <summary>Returns the position for the caret that is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var lineNumber = 0;
        while (lineNumber < Lines.Count - 1 && point.Y < Lines[lineNumber].Top - Lines[lineNumber].Height)
            lineNumber++;
        var line = Lines[lineNumber];
        var clusters = text!.Clusters;
        var length = text.Source.Length;
        var from = line.From < clusters.Length ? clusters[line.From].Start : length;
        // If a cluster follows the line, the range stops one before it, since that position is
        // shown on the next line. In "ab\ncd", the first line offers 0 to 2 and the second 3 to 5.
        var to = line.To < clusters.Length ? clusters[line.To].Start - 1 : length;
        var nearest = from;
        var distance = float.MaxValue;
        for (var index = from; index <= to; index++)
        {
            // The caret must not land inside a surrogate pair.
            if (index < length && char.IsLowSurrogate(text.Source[index]))
                continue;
            var candidateDistance = Math.Abs(CaretAt(index).Foot.X - point.X);
            if (candidateDistance < distance)
                (nearest, distance) = (index, candidateDistance);
        }
        return nearest;
    }

    /// <summary>Returns whether a character belongs to text that runs to the left.</summary>
    bool IsRightToLeftAt(int index)
    {
        // A binary search for the cluster that contains the character.
        var low = 0;
        var high = text!.Clusters.Length - 1;
        while (low < high)
        {
            // Rounding up is needed for the search to end: with 3 and 4 left, rounding down would
            // try 3 forever. The clusters must be in order of their start, and there must be at
            // least one.
            var middle = (low + high + 1) / 2;
            if (text.Clusters[middle].Start <= index)
                low = middle;
            else
                high = middle - 1;
        }
        return (text.Clusters[low].Level & 1) != 0;
    }
}
