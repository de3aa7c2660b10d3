using System.Numerics;

namespace Engine;

/// <summary>
/// The box of a character, in the label's local units. It is empty for tags and for text that was cut off.
/// </summary>
public readonly record struct CharBox(Vector2 Min, Vector2 Max, int Line);

/// <summary>Text on a canvas. Sizes and boxes are always up to date, even in an inactive object.</summary>
public class Label : Graphic, ILayoutElement
{
    static readonly HashSet<Label> enabledLabels = [];

    readonly TextLayout layout = new();

    [Saved]
    string text = "";

    [Saved]
    TextStyle style = new();
    ShapedText? arrangedText;
    Rect arrangedArea;
    bool isArrangedRightToLeft;
    Texture? drawnAtlas;
    InputMarks? marks;

    static Label() =>
        GlyphAtlas.Replaced += static () =>
        {
            foreach (var label in enabledLabels)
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
        arrangedText = null;
        OnTextChanged();
    }

    /// <summary>Lays out all enabled labels again after the language or the direction of windows has changed.</summary>
    internal static void RestyleAll()
    {
        Shaper.Forget();
        foreach (var label in enabledLabels)
            label.Restyle();
    }

    /// <summary>The width of the widest line, without wrapping.</summary>
    public virtual float PreferredWidth => Measure(DrawnText, default).X;

    /// <summary>The height of the text, wrapped at the current width.</summary>
    public virtual float PreferredHeight => Measure(DrawnText, Box.Size).Y;

    /// <summary>Returns the size of a text in this label's style.</summary>
    /// <param name="area">The space for the text. It is not wrapped if the width is 0.</param>
    public Vector2 Measure(string text, Vector2 area) =>
        TextLines.Measure(Shape(text), Math.Max(1, style.Size), style.LineSpacing, style.Wrap ? area.X : 0);

    /// <summary>
    /// The boxes of all UTF-16 units of the drawn text. Convert a touched point by <see cref="Graphic.ToMeshPoint"/> to
    /// compare it with them.
    /// </summary>
    public ReadOnlySpan<CharBox> Boxes => Arranged.Boxes;

    /// <summary>Whether the first line runs from right to left.</summary>
    public bool RunsToLeft => Arranged.Lines is [{ ToLeft: true }, ..];

    /// <summary>
    /// How far an input field has scrolled the text away from <see cref="Boxes"/>, and the area that the text is cut
    /// to. Null for an ordinary label.
    /// </summary>
    public (Vector2 Shift, Rect VisibleArea)? Scrolled =>
        marks is { } inputMarks ? (inputMarks.ScrollOffset, inputMarks.VisibleArea) : null;

    public LayoutNeed Need(Axis axis) => new(Min: 0, axis == Axis.Horizontal ? PreferredWidth : PreferredHeight);

    public int Priority => 0;

    public override Texture? MainTexture => drawnAtlas ?? GlyphAtlas.Texture;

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
            var area = Box.Rect;
            if (shaped == arrangedText && area == arrangedArea && IsRightToLeft == isArrangedRightToLeft)
                return layout;
            layout.Arrange(shaped, DrawnStyle, area, IsRightToLeft);
            arrangedText = shaped;
            arrangedArea = area;
            isArrangedRightToLeft = IsRightToLeft;
            return layout;
        }
    }

    internal override bool SnapsToPixels => true;

    private protected override void WhenSwitched()
    {
        if (Running)
            enabledLabels.Add(this);
        else
            enabledLabels.Remove(this);
        if (Running && drawnAtlas != GlyphAtlas.Texture)
            MarkMesh();
        base.WhenSwitched();
    }

    protected override void Fill(MeshBuilder mesh)
    {
        marks?.Update(Arranged, Box.Rect, Color);
        var writer = new GlyphWriter(mesh, Arranged, (Canvas?.Root.Scale ?? 1) * Enlargement, marks);
        do
        {
            mesh.Clear();
            drawnAtlas = GlyphAtlas.Texture;
            writer.Write(Color, style.Shadow, style.Outline);
        } while (drawnAtlas != GlyphAtlas.Texture); // a new glyph has replaced the atlas, so start again
    }

    /// <summary>
    /// How much the label's own scale and that of its parents enlarge the text, rounded up to quarters, or 1 if the
    /// factor is below 1.1. This gives letters their final sharpness while a window is still growing.
    /// </summary>
    float Enlargement
    {
        get
        {
            var scale = 1f;
            for (
                Transform? ancestor = Box, top = Canvas?.Root.Box;
                ancestor is not null && !ReferenceEquals(ancestor, top);
                ancestor = ancestor.Parent
            )
                scale *= ancestor.LocalScale.X;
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
