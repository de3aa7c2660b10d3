using System.Numerics;
namespace Engine;

/// <summary>A part of a texture. All measures are pixels of the texture, counted from its lower left corner.</summary>
public sealed class Sprite : EngineObject
{
    public Texture Texture = null!;
    public Rect Area;
    /// <summary>The point that lies at the object's place: 0, 0 is the lower left corner, 1, 1 the upper right one.</summary>
    public Vector2 Pivot = new(0.5f);
    public float PixelsPerUnit = 100;
    /// <summary>Left, bottom, right, top: what keeps its size when the picture is stretched.</summary>
    public Vector4 Border;
    /// <summary>Left, bottom, right, top: how much of the area is drawn beyond the object's own rectangle, such as a shadow.</summary>
    public Vector4 Overhang;

    /// <summary>The area in parts of the texture.</summary>
    public Rect Uv => new(Area.X / Texture.Width, Area.Y / Texture.Height, Area.Width / Texture.Width, Area.Height / Texture.Height);

    protected internal override EngineObject CopyAsset() =>
        new Sprite { Name = Name, Texture = Texture, Area = Area, Pivot = Pivot, PixelsPerUnit = PixelsPerUnit, Border = Border };
}
