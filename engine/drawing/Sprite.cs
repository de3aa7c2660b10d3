using System.Numerics;

namespace Engine;

/// <summary>
/// A part of a texture. The area is in pixels from the lower left corner of the texture. The border and the overhang
/// are in pixels too.
/// </summary>
public sealed class Sprite : EngineObject
{
    public Texture Texture = null!;
    public Rect Area;

    /// <summary>The point that lies at the object's position, from (0, 0) at the lower left to (1, 1).</summary>
    public Vector2 Pivot = new(0.5f);

    public float PixelsPerUnit = 100;

    /// <summary>The left, bottom, right and top edges that keep their size when the picture is stretched.</summary>
    public Vector4 Border;

    /// <summary>
    /// How much of the area is drawn outside of the object's own rectangle, such as a shadow: left, bottom, right, top.
    /// </summary>
    public Vector4 Overhang;

    /// <summary>The area in texture coordinates, from 0 to 1.</summary>
    public Rect Uv =>
        new(Area.X / Texture.Width, Area.Y / Texture.Height, Area.Width / Texture.Width, Area.Height / Texture.Height);

    protected internal override EngineObject CopyAsset() =>
        new Sprite
        {
            Name = Name,
            Texture = Texture,
            Area = Area,
            Pivot = Pivot,
            PixelsPerUnit = PixelsPerUnit,
            Border = Border,
            Overhang = Overhang,
        };
}
