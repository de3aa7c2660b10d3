using System.Numerics;

namespace Engine;

/// <summary>How a sprite fills the rectangle of its picture.</summary>
public enum PictureKind
{
    /// <summary>The whole sprite is stretched.</summary>
    Simple,

    /// <summary>The sprite's border keeps its size, and its middle is stretched.</summary>
    Sliced,

    /// <summary>The sprite's border keeps its size, and its middle is repeated.</summary>
    Tiled,

    /// <summary>The picture shows only a part of the sprite, as in a progress bar.</summary>
    Filled,
}

/// <summary>The side of a rectangle from which a picture or a slider is filled.</summary>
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

    public override Texture? MainTexture => ShownSprite?.Texture ?? Texture.White;
    public virtual int Priority => 0;

    public void NativeSize()
    {
        if (ShownSprite is { } shownSprite)
            Box.Size = SizeOf(shownSprite);
    }

    public virtual LayoutNeed Need(Axis axis)
    {
        if (ShownSprite is not { } shownSprite)
            return new(Min: 0, Preferred: 0);
        // A stretched frame needs only the size of its borders.
        var size = IsFramed
            ? SumSides(shownSprite.Border - shownSprite.Overhang) * UnitsPerPixel(shownSprite)
            : SizeOf(shownSprite);
        return new(Min: 0, axis == Axis.Horizontal ? size.X : size.Y);
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (ShownSprite is not { } shownSprite)
            return;
        var rect = PixelRect;
        if (keepAspect && kind is PictureKind.Simple or PictureKind.Filled)
            rect = PictureMesh.Fit(
                rect,
                SizeOf(shownSprite),
                IsRightToLeft ? Box.Pivot with { X = 1 - Box.Pivot.X } : Box.Pivot
            );
        rect = PictureMesh.WithOverhang(rect, shownSprite, UnitsPerPixel(shownSprite), IsFramed);
        var color = Color.ToColor32();
        switch (kind)
        {
            case PictureKind.Sliced or PictureKind.Tiled:
                PictureMesh.AddFrame(
                    mesh,
                    shownSprite,
                    rect,
                    color,
                    UnitsPerPixel(shownSprite),
                    tiled: kind == PictureKind.Tiled
                );
                break;
            case PictureKind.Filled:
                PictureMesh.AddPart(mesh, rect, shownSprite.Uv, color, fillAmount, FillSide);
                break;
            default:
                mesh.AddQuad(rect, shownSprite.Uv, color);
                break;
        }
    }

    /// <summary>Whether the border of the sprite keeps its size.</summary>
    bool IsFramed => kind is PictureKind.Sliced or PictureKind.Tiled;

    Side FillSide
    {
        get
        {
            if (!IsRightToLeft)
                return fillFrom;
            return fillFrom switch
            {
                Side.Left => Side.Right,
                Side.Right => Side.Left,
                _ => fillFrom,
            };
        }
    }
    Sprite? ShownSprite
    {
        get
        {
            if (overrideSprite is { Alive: true })
                return overrideSprite;
            return sprite is { Alive: true } ? sprite : null;
        }
    }

    float UnitsPerPixel(Sprite s) => (Canvas?.PixelsPerUnit ?? Canvas.DefaultPixelsPerUnit) / s.PixelsPerUnit;

    Vector2 SizeOf(Sprite s) => (new Vector2(s.Area.Width, s.Area.Height) - SumSides(s.Overhang)) * UnitsPerPixel(s);

    /// <summary>Returns the sums of left and right, and of bottom and top.</summary>
    static Vector2 SumSides(Vector4 sides) => new(sides.X + sides.Z, sides.Y + sides.W);

    void OnSpriteChanged()
    {
        MarkMesh();
        if (Owner is not null)
            Canvases.MarkLayout(Box);
    }
}
