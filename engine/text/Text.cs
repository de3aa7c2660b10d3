using System.Numerics;
namespace Engine;

public sealed class Font : EngineObject { public static Font Plain { get; } = null!; public static Font? FromFile(ReadOnlySpan<byte> ttf, params Font[] next) => throw null!; }
public enum TextAnchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }  // tables hold 0 to 8
[Flags] public enum TextFace { Normal, Bold, Italic }
public class TextStyle
{
    public virtual Font? Font { get; set; }
    public int Size = 14, MinSize = 10, MaxSize = 40; public bool BestFit, ByGeometry;
    public bool Wrap = true, Cut = true, Rich = true;                       // Rich: <color=#RRGGBBAA>, <quad name= size= width= />; <b>, <size=> 
    public TextFace Face; public TextAnchor Anchor; public float LineSpacing = 1; public Color Shadow;
}
public readonly record struct CharBox(Vector2 Min, Vector2 Max, int Line);
public class Label : Graphic, ILayoutElement
{
    public virtual string Text { get; set; } = ""; protected virtual string DrawnText => Text;
    public TextStyle Style { get; set; } = new(); public void Restyle() => throw null!;    // after a change inside Style
    public virtual float PreferredWidth { get; }                            // widest line without wrapping
    public virtual float PreferredHeight { get; }                           // wrapped at the present width
    public Vector2 Measure(string text, Vector2 room) => throw null!; public ReadOnlySpan<CharBox> Boxes => default;     // one a UTF-16 unit of DrawnText, empty for tags and cut text
    public LayoutNeed Need(int axis) => default; public int Priority => 0;
}
