namespace Engine;

/// <summary>The alignment of a text in its rectangle. Tables contain these numbers, from 0 to 8.</summary>
public enum TextAnchor
{
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
}

/// <summary>The part of the free space that lies on one side of aligned content: 0, a half or 1.</summary>
static class TextAnchorShares
{
    public static float ShareAtLeft(this TextAnchor anchor) => (int)anchor % 3 / 2f;

    public static float ShareAbove(this TextAnchor anchor) => (int)anchor / 3 / 2f;
}

/// <summary>The look of letters. The values can be combined.</summary>
[Flags]
public enum TextFace
{
    Normal,
    Bold,
    Italic,

    /// <summary>A mark for text that a player is typing.</summary>
    Typed = 4,
}

/// <summary>
/// The style of the text in a <see cref="Label"/>. Call <see cref="Label.Restyle"/> after changing a value.
/// </summary>
public class TextStyle
{
    /// <summary>The font, or null for <see cref="Font.Default"/>.</summary>
    public virtual Font? Font { get; set; }

    public int Size = 14;

    /// <summary>
    /// Whether to use the largest size between <see cref="MinSize"/> and <see cref="MaxSize"/> that fits in the
    /// rectangle.
    /// </summary>
    public bool BestFit;

    public int MinSize = 10;
    public int MaxSize = 40;

    /// <summary>Whether to align the letters themselves, without the space above and below them in the line.</summary>
    public bool ByGeometry;

    public bool Wrap = true;

    /// <summary>
    /// Whether to leave out lines that don't fit in the height of the rectangle. The first one is always shown.
    /// </summary>
    public bool Cut = true;

    /// <summary>
    /// Whether the text has markup: color=#RRGGBBAA, b, i, size=, quad name= size= width= /, each in angle brackets.
    /// </summary>
    public bool Rich = true;

    public TextFace Face;
    public TextAnchor Anchor;
    public float LineSpacing = 1;

    /// <summary>The colour of the shadow. Transparent means no shadow.</summary>
    public Color Shadow;

    /// <summary>Whether the shadow is on all sides, for texts over a busy picture.</summary>
    public bool Outline;

    /// <summary>
    /// Whether this is the text of an input field. Its lines are broken so that earlier text doesn't move while the
    /// player types.
    /// </summary>
    internal bool Typed { get; private set; }

    /// <summary>
    /// Copies a style for an input field. Tags are shown as text, and nothing is cut or shrunk, because the field
    /// scrolls.
    /// </summary>
    internal void TakeForInput(TextStyle source, bool manyLines)
    {
        Font = source.Font;
        Size = source.Size;
        Face = source.Face | TextFace.Typed;
        Anchor = source.Anchor;
        LineSpacing = source.LineSpacing;
        Shadow = source.Shadow;
        Outline = source.Outline;
        Wrap = manyLines;
        Cut = false;
        Rich = false;
        Typed = true;
    }
}
