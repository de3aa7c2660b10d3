/*
 * Holds what an input field adds to its label. InputField.Show sets the positions and flags, then
 * Label.Fill calls Update, which scrolls to the caret and rebuilds both lists before GlyphWriter
 * reads them. The rectangles are in the label's units and not scrolled, because the writer adds
 * ScrollOffset itself.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// The additions of an input field to the label with its text: scrolling that follows the caret, the selection behind
/// the letters, and in front of them the caret and the line under composed text.
/// </summary>
sealed class InputMarks
{
    const float CaretWidth = 1.25f;

    /// <summary>
    /// Shared by all calls of StyleFrom, so a returned style is overwritten by the next call.
    /// </summary>
    readonly TextStyle style = new();

    public Rect VisibleArea { get; private set; }
    public Vector2 ScrollOffset { get; private set; }
    public readonly List<(Rect Area, Color Color)> Below = [];
    public readonly List<(Rect Area, Color Color)> Above = [];

    // Positions in the displayed text.
    public int Caret;
    /// <summary>
    /// The start must not be greater than the end, and the end is exclusive, because Update slices
    /// the boxes with them.
    /// </summary>
    public int SelectionStart;
    public int SelectionEnd;
    public int ComposedStart;
    public int ComposedEnd;

    public bool Focused;
    public bool CaretShows;
    public bool ManyLines;
    public Color SelectionColor;

    public TextStyle StyleFrom(TextStyle label)
    {
        style.TakeForInput(label, ManyLines);
        return style;
    }

    public void Update(TextLayout text, Rect visibleArea, Color color)
    {
        VisibleArea = visibleArea;
        Below.Clear();
        Above.Clear();
        var (foot, height) = text.CaretAt(Caret);
        // Scroll even without the focus, so that a field that lost it returns to the start of its
        // text.
        FollowCaret(text, foot, height);
        if (!Focused)
            return;

        foreach (var box in text.Boxes[SelectionStart..SelectionEnd])
            Below.Add((new(box.Min.X, box.Min.Y, box.Max.X - box.Min.X, box.Max.Y - box.Min.Y), SelectionColor));
        foreach (var box in text.Boxes[ComposedStart..ComposedEnd])
            Above.Add((new(box.Min.X, box.Min.Y, box.Max.X - box.Min.X, 1), color));
        // A selection hides the caret. While text is composed the selection is empty, so the caret
        // shows.
        if (CaretShows && SelectionStart == SelectionEnd)
            Above.Add((new(foot.X, foot.Y, CaretWidth, height), color));
    }

    /// <summary>
    /// Scrolls just far enough to show the caret. A field without the focus shows the start of its text.
    /// </summary>
    void FollowCaret(TextLayout text, Vector2 foot, float height)
    {
        float left = float.MaxValue;
        float right = float.MinValue;
        foreach (var line in text.Lines)
        {
            left = Math.Min(left, line.Left);
            right = Math.Max(right, line.Left + line.Width + line.Blank);
        }
        var top = text.Lines[0].Top;
        var last = text.Lines[^1];
        var x = FollowAxis(
            ScrollOffset.X,
            left,
            right + CaretWidth,
            VisibleArea.X,
            VisibleArea.Width,
            foot.X,
            CaretWidth,
            atEnd: text.Lines[0].ToLeft
        );
        // The text starts at the top, which is the greater y, so its start is at the end of this
        // axis.
        var y = FollowAxis(
            ScrollOffset.Y,
            last.Top - last.Height,
            top,
            VisibleArea.Y,
            VisibleArea.Height,
            foot.Y,
            height,
            atEnd: true
        );
        ScrollOffset = new(x, y);
    }

    float FollowAxis(
        float offset,
        float textStart,
        float textEnd,
        float viewStart,
        float viewLength,
        float caret,
        float caretLength,
        bool atEnd
    )
    {
        if (textEnd - textStart <= viewLength + 1)
            return 0;
        // With a view from 0 to 100 and a text from 0 to 250, the offset ranges from -150 to 0. A
        // caret of length 2 at 180 then needs at most 100 - 2 - 180 = -82, so an offset of 0
        // becomes -82, while -100 stays.
        var minOffset = viewStart + viewLength - textEnd;
        var maxOffset = viewStart - textStart;
        if (!Focused)
            return atEnd ? minOffset : maxOffset;
        offset = Math.Clamp(offset, minOffset, maxOffset);
        return Math.Clamp(offset, viewStart - caret, viewStart + viewLength - caretLength - caret);
    }
}
