using System.Numerics;
namespace Engine;

public sealed record AtlasItem(string Name, Rect Area, Vector4 Border, Vector4 Padding);                  // pixels from the top left
public sealed class Atlas : Component { public Texture Texture = null!; public Material Material = null!; public List<AtlasItem> Items = []; public AtlasItem? Find(string name) => null; }
public class UIRect : Component { public void FourceUpdate() { } }          // keeps this spelling, as do the three below
public sealed class UIPanel : UIRect
{
    public int Depth { get; set; }
    public string SortingLayer { get; set; } = "Default"; public IReadOnlyList<Widget> Widgets { get; } = [];
    public static IReadOnlyList<UIPanel> All { get; } = []; public static void RefreshAll() { }
    public static void SortPanel() { }
    public static void UpdateRenderOrder() { }
    public static void DestroyUnusedDrawCall() { }
}
public abstract class Widget : UIRect
{
    public int Width { get; set; }
    public int Height { get; set; }
    public int Depth { get; set; }
    public Color Color { get; set; }
    public Vector2 Pivot { get; set; }
    public UIPanel? Panel { get; }
    public void LeavePanel() { }
    public void Changed() { }
}
public sealed class AtlasPicture : Widget { public Atlas? Atlas { get; set; } public string Item { get; set; } = ""; public (Color Top, Color Bottom)? Gradient { get; set; } public void NativeSize() { } }
public sealed class AtlasFrames : Component { public int Rate { get; set; } public bool Loop { get; set; } public void Rebuild() { } }  // plays its picture's atlas
public sealed class TexturePicture : Widget { public Texture? Texture { get; set; } public Material? Material { get; set; } public Rect Uv { get; set; } }
public sealed class AtlasText : Widget { public string Text { get; set; } = ""; public int FontSize { get; set; } }
