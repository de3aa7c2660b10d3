using System.Numerics;

namespace Engine;

/// <summary>
/// The box of a character, in the label's local units. It is empty for tags and for text that was cut off.
/// </summary>
public readonly record struct CharBox(Vector2 Min, Vector2 Max, int Line);

/// <summary>Text on a canvas. Sizes and boxes are always up to date, even in an inactive object.</summary>
public class Label : Graphic, ILayoutElement
{
    static readonly HashSet<Label> shown = [];

    readonly TextLayout layout = new();

    [Saved]
    string text = "";

    [Saved]
    TextStyle style = new();
    ShapedText? arranged;
    Rect arrangedIn;
    bool arrangedFromRight;
    Texture? drawnFrom;
    InputMarks? marks;

    static Label() =>
        GlyphAtlas.Replaced += static () =>
        {
            foreach (var label in shown)
                label.MarkMesh();
        };

    public virtual string Text
    {
        get => text;
        set
        {
            if (text == value)
                return;
            text = value ?? "";
            OnTextChanged();
        }
    }

    /// <summary>The text that is measured and drawn. It is read again at each rebuild.</summary>
    protected virtual string DrawnText => Text;

    public TextStyle Style
    {
        get => style;
        set
        {
            style = value;
            Restyle();
        }
    }

    /// <summary>Applies changes of values in <see cref="Style"/>.</summary>
    public void Restyle()
    {
        arranged = null;
        OnTextChanged();
    }

    /// <summary>Rebuilds all texts after the language or the direction of windows has changed.</summary>
    internal static void RestyleAll()
    {
        Shaper.Forget();
        foreach (var label in shown)
            label.Restyle();
    }

    /// <summary>The width of the widest line, without wrapping.</summary>
    public virtual float PreferredWidth => Measure(DrawnText, default).X;

    /// <summary>The height of the text, wrapped at the current width.</summary>
    public virtual float PreferredHeight => Measure(DrawnText, Box.Size).Y;

    /// <summary>Returns the size of a text in this label's style.</summary>
    /// <param name="room">The space for the text. It is not wrapped if the width is 0.</param>
    public Vector2 Measure(string text, Vector2 room) =>
        TextLines.Measure(Shape(text), Math.Max(1, style.Size), style.LineSpacing, style.Wrap ? room.X : 0);

    /// <summary>
    /// The boxes of all UTF-16 units of the drawn text. Convert a touched point by <see cref="Graphic.ToMeshPoint"/> to
    /// compare it with them.
    /// </summary>
    public ReadOnlySpan<CharBox> Boxes => Arranged.Boxes;

    /// <summary>
    /// How far an input field has scrolled the text away from <see cref="Boxes"/>, and the area that the text is cut
    /// to.
    /// </summary>
    public (Vector2 Shift, Rect Room)? Scrolled => marks is { } own ? (own.Shift, own.Room) : null;

    public LayoutNeed Need(int axis) => new(0, axis == 0 ? PreferredWidth : PreferredHeight);

    public int Priority => 0;

    public override Texture? MainTexture => drawnFrom ?? GlyphAtlas.Texture;

    /// <summary>
    /// The caret and selection of the input field whose text this label shows. Null for an ordinary label.
    /// </summary>
    internal InputMarks? Marks
    {
        get => marks;
        set
        {
            marks = value;
            Restyle();
        }
    }

    internal TextLayout Arranged
    {
        get
        {
            var shaped = Shape(DrawnText);
            var room = Box.Rect;
            if (shaped == arranged && room == arrangedIn && IsRightToLeft == arrangedFromRight)
                return layout;
            layout.Arrange(shaped, DrawnStyle, room, IsRightToLeft);
            (arranged, arrangedIn, arrangedFromRight) = (shaped, room, IsRightToLeft);
            return layout;
        }
    }

    internal override bool SnapsToPixels => true;

    private protected override void WhenSwitched()
    {
        if (Running)
            shown.Add(this);
        else
            shown.Remove(this);
        if (Running && drawnFrom != GlyphAtlas.Texture)
            MarkMesh();
        base.WhenSwitched();
    }

    protected override void Fill(MeshBuilder mesh)
    {
        marks?.Place(Arranged, Box.Rect, Color);
        var writer = new GlyphWriter(mesh, Arranged, (Canvas?.Root.Scale ?? 1) * Enlarged, marks);
        do
        {
            mesh.Clear();
            drawnFrom = GlyphAtlas.Texture;
            writer.Write(Color, style.Shadow, style.Outline);
        } while (drawnFrom != GlyphAtlas.Texture); // a new glyph has replaced the atlas, so start again
    }

    /// <summary>
    /// How much the objects above enlarge this text, rounded up to quarters. This gives letters their final sharpness
    /// while a window is still growing.
    /// </summary>
    float Enlarged
    {
        get
        {
            var scale = 1f;
            for (
                Transform? at = Box, top = Canvas?.Root.Box;
                at is not null && !ReferenceEquals(at, top);
                at = at.Parent
            )
                scale *= at.LocalScale.X;
            return scale < 1.1f ? 1 : MathF.Ceiling(scale * 4 - 0.05f) / 4;
        }
    }

    TextStyle DrawnStyle => marks?.StyleFrom(style) ?? style;

    ShapedText Shape(string text) =>
        Shaper.Shape(text ?? "", style.Font ?? Font.Default, DrawnStyle.Face, DrawnStyle.Rich);

    void OnTextChanged()
    {
        MarkMesh();
        if (Owner is not null)
            Canvases.MarkLayout(Box);
    }
}
