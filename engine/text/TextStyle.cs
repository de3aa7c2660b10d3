namespace Engine;

/// <summary>Where text sits in its rectangle. Tables hold these numbers, 0 to 8.</summary>
public enum TextAnchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

[Flags] public enum TextFace
{
    Normal, Bold, Italic,
    /// <summary>Somebody is writing it.</summary>
    Typed = 4,
}

/// <summary>How a <see cref="Label"/> writes its text. Call <see cref="Label.Restyle"/> after a change inside it.</summary>
public class TextStyle
{
    /// <summary>Null: <see cref="Font.Default"/>.</summary>
    public virtual Font? Font { get; set; }
    public int Size = 14;

    /// <summary>Takes the largest size between <see cref="MinSize"/> and <see cref="MaxSize"/> that fits the rectangle.</summary>
    public bool BestFit;
    public int MinSize = 10, MaxSize = 40;

    /// <summary>Anchors the letters themselves, not the lines with the room above and below the letters.</summary>
    public bool ByGeometry;

    public bool Wrap = true;
    /// <summary>Leaves out the lines that no longer fit the rectangle's height. The first one always shows.</summary>
    public bool Cut = true;
    /// <summary>Reads markup: color=#RRGGBBAA, b, i, size=, quad name= size= width= /, each in angle brackets.</summary>
    public bool Rich = true;

    public TextFace Face;
    public TextAnchor Anchor;
    public float LineSpacing = 1;
    /// <summary>Transparent: none.</summary>
    public Color Shadow;
    /// <summary>The shadow lies on all sides, for texts over a busy picture.</summary>
    public bool Outline;

    /// <summary>What stands stays where it is while the player goes on typing.</summary>
    internal bool Typed { get; private set; }

    /// <summary>Takes over what holds for typed text: its tags are text, and nothing is cut or shrunk, since the view moves.</summary>
    internal void TakeForInput(TextStyle from, bool manyLines)
    {
        (Font, Size, Face, Anchor) = (from.Font, from.Size, from.Face | TextFace.Typed, from.Anchor);
        (LineSpacing, Shadow, Outline) = (from.LineSpacing, from.Shadow, from.Outline);
        (Wrap, Cut, Rich, Typed) = (manyLines, false, false, true);
    }
}
