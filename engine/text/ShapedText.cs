namespace Engine;

/// <summary>
/// A glyph with its distance from the left edge of its <see cref="Cluster"/>, relative to the font size.
/// </summary>
struct Glyph
{
    public Font Font;
    public int Id;
    public float X;
    public float Y;
    public bool Thick; // drawn thicker, because the font has no bold version
}

/// <summary>The content of a piece of text, which decides where lines can break.</summary>
enum ClusterKind : byte
{
    Letters,
    Space,
    NewLine,

    /// <summary>The place of a picture or a gap in the text.</summary>
    Placeholder,
}

/// <summary>
/// The smallest piece of a text that stays together: a letter with its marks, or letters that share a glyph.
/// </summary>
struct Cluster
{
    // The position in ShapedText.Plain.
    public int Start;
    public int Length;

    // The position in ShapedText.Glyphs.
    public int FirstGlyph;
    public int GlyphCount;

    public float Advance; // the width, relative to the font size
    public float Size; // the font size, or 0 for that of the label
    public Color32? Color;
    public ClusterKind Kind;
    public byte Level; // odd if it runs to the left
    public bool ParagraphToLeft;
    public bool Slanted;
    public bool LineMayEnd; // whether a line can end after it
    public LineEnd LineEnd; // how good that place is, for Japanese only
}

/// <summary>A text with its glyphs, in reading order. It can be used for every font size.</summary>
sealed class ShapedText
{
    public required string Source;
    public required string Plain;
    public required Cluster[] Clusters;
    public required Glyph[] Glyphs;
    public required Mark[]? Marks; // null if there are no tags
    public required bool HasPhrases;

    /// <summary>Converts a position in <see cref="Plain"/> to one in <see cref="Source"/>, with the tags.</summary>
    public int SourceOf(int plain)
    {
        if (Marks == null)
            return plain;
        return plain < Marks.Length ? Marks[plain].Source : Source.Length;
    }
}
