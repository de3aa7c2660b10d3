using System.Numerics;

namespace Engine;

public enum PictureKind
{
    Simple,
    Sliced,
    Tiled,
    Filled,
}

public enum Side
{
    Left,
    Right,
    Bottom,
    Top,
}

/// <summary>
/// A graphic that shows a sprite. Without one nothing is visible, but the rectangle still takes touches.
/// </summary>
public class Picture : Graphic, ILayoutElement
{
    [Saved]
    Sprite? sprite;

    [Saved]
    PictureKind kind;

    [Saved]
    bool keepAspect;

    [Saved]
    float fillAmount = 1;

    [Saved]
    Side fillFrom;
    Sprite? overrideSprite;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (!ReferenceEquals(sprite, value))
            {
                sprite = value;
                OnSpriteChanged();
            }
        }
    }

    /// <summary>The sprite that is shown instead of <see cref="Sprite"/>, or null for none.</summary>
    public Sprite? OverrideSprite
    {
        get => overrideSprite;
        set
        {
            if (!ReferenceEquals(overrideSprite, value))
            {
                overrideSprite = value;
                OnSpriteChanged();
            }
        }
    }

    public PictureKind Kind
    {
        get => kind;
        set
        {
            if (kind != value)
            {
                kind = value;
                MarkMesh();
            }
        }
    }

    /// <summary>Whether to keep the aspect ratio of the sprite. Applies only to simple and filled pictures.</summary>
    public bool KeepAspect
    {
        get => keepAspect;
        set
        {
            if (keepAspect != value)
            {
                keepAspect = value;
                MarkMesh();
            }
        }
    }

    public float FillAmount
    {
        get => fillAmount;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (fillAmount != value)
            {
                fillAmount = value;
                MarkMesh();
            }
        }
    }
    public Side FillFrom
    {
        get => fillFrom;
        set
        {
            if (fillFrom != value)
            {
                fillFrom = value;
                MarkMesh();
            }
        }
    }

    public override Texture? MainTexture => Shown?.Texture ?? Texture.White;
    public virtual int Priority => 0;

    public void NativeSize()
    {
        if (Shown is { } shown)
            Box.Size = SizeOf(shown);
    }

    public virtual LayoutNeed Need(int axis)
    {
        if (Shown is not { } shown)
            return new(0, 0);
        // A stretched frame needs only the size of its borders.
        var size = kind is PictureKind.Sliced or PictureKind.Tiled
            ? Both(shown.Border - shown.Overhang) * UnitsPerPixel(shown)
            : SizeOf(shown);
        return new(0, axis == 0 ? size.X : size.Y);
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (Shown is not { } shown)
            return;
        var place = PixelRect;
        if (keepAspect && kind is PictureKind.Simple or PictureKind.Filled)
            place = PictureMesh.Fit(
                place,
                SizeOf(shown),
                IsRightToLeft ? Box.Pivot with { X = 1 - Box.Pivot.X } : Box.Pivot
            );
        place = PictureMesh.WithOverhang(
            place,
            shown,
            UnitsPerPixel(shown),
            kind is PictureKind.Sliced or PictureKind.Tiled
        );
        var color = Color.ToColor32();
        switch (kind)
        {
            case PictureKind.Sliced or PictureKind.Tiled:
                PictureMesh.AddFrame(mesh, shown, place, color, UnitsPerPixel(shown), kind == PictureKind.Tiled);
                break;
            case PictureKind.Filled:
                PictureMesh.AddPart(mesh, place, shown.Uv, color, fillAmount, FillSide);
                break;
            default:
                mesh.AddQuad(place, shown.Uv, color);
                break;
        }
    }

    Side FillSide =>
        !IsRightToLeft
            ? fillFrom
            : fillFrom switch
            {
                Side.Left => Side.Right,
                Side.Right => Side.Left,
                _ => fillFrom,
            };
    Sprite? Shown =>
        overrideSprite is { Alive: true } ? overrideSprite
        : sprite is { Alive: true } ? sprite
        : null;

    float UnitsPerPixel(Sprite s) => (Canvas?.PixelsPerUnit ?? 100) / s.PixelsPerUnit;

    Vector2 SizeOf(Sprite s) => (new Vector2(s.Area.Width, s.Area.Height) - Both(s.Overhang)) * UnitsPerPixel(s);

    /// <summary>Returns the sums of left and right, and of bottom and top.</summary>
    static Vector2 Both(Vector4 sides) => new(sides.X + sides.Z, sides.Y + sides.W);

    void OnSpriteChanged()
    {
        MarkMesh();
        if (Owner is not null)
            Canvases.MarkLayout(Box);
    }
}

/// <summary>A graphic that shows a texture, or a part of it. Without one nothing is visible.</summary>
public class RawPicture : Graphic
{
    [Saved]
    Texture? texture;

    [Saved]
    Rect uv = new(0, 0, 1, 1);

    [Saved]
    bool keepAspect;

    public Texture? Texture
    {
        get => texture;
        set
        {
            if (!ReferenceEquals(texture, value))
            {
                texture = value;
                MarkMesh();
            }
        }
    }
    public Rect Uv
    {
        get => uv;
        set
        {
            if (uv != value)
            {
                uv = value;
                MarkMesh();
            }
        }
    }
    public bool KeepAspect
    {
        get => keepAspect;
        set
        {
            if (keepAspect != value)
            {
                keepAspect = value;
                MarkMesh();
            }
        }
    }
    public override Texture? MainTexture => texture;

    public void NativeSize()
    {
        if (texture is { Alive: true })
            Box.Size = new Vector2(texture.Width * uv.Width, texture.Height * uv.Height);
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (texture is not { Alive: true })
            return;
        var place = keepAspect
            ? PictureMesh.Fit(PixelRect, new(texture.Width * uv.Width, texture.Height * uv.Height), new(0.5f))
            : PixelRect;
        mesh.AddQuad(place, uv, Color.ToColor32());
    }
}
