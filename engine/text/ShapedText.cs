namespace Engine;

/// <summary>One glyph, placed from the left edge of its <see cref="Cluster"/>, in parts of the font size.</summary>
struct Glyph
{
    public Font Font;
    public int Id;
    public float X, Y;
    public bool Thick;              // the font has no bold cut
}

enum ClusterKind : byte { Letters, Space, NewLine, Place }

/// <summary>The smallest piece of a text that stays together: a letter with its marks, or letters that share a glyph.</summary>
struct Cluster
{
    public int Start, Length;       // in ShapedText.Plain
    public int Glyph, Glyphs;
    public float Advance;           // in parts of the size
    public float Size;              // 0: the label's
    public Color32? Color;
    public ClusterKind Kind;
    public byte Level;              // odd: runs to the left
    public bool ParagraphToLeft, Slanted, LineMayEnd;
    public LineEnd LineEnd;
}

/// <summary>A text with its glyphs, in reading order, for every font size at once.</summary>
sealed class ShapedText
{
    public required string Source, Plain;
    public required Cluster[] Clusters;
    public required Glyph[] Glyphs;
    public required Mark[]? Marks;  // null: Plain is Source
    public required bool HasPhrases;

    public int SourceOf(int plain) => Marks == null ? plain : plain < Marks.Length ? Marks[plain].Source : Source.Length;
}
