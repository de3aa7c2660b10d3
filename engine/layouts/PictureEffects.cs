using System.Numerics;

namespace Engine;

/// <summary>
/// A picture that is cropped to the shape of its object instead of being distorted. The child "Lights" is scaled along
/// with the picture, so that its lights stay in place. In its units, the whole picture is 720 high.
/// </summary>
sealed class Cover : CanvasPart
{
    const float PictureHeight = 720;

    /// <summary>The share of the cropped height that is cut off at the top. The rest is cut off at the bottom.</summary>
    [Saved]
    public float Top { get; set; } = 0.5f;

    protected internal override void WhenFrame()
    {
        if (
            Owner.Get<RawPicture>() is not { Texture: { } texture } raw
            || Box.Rect is not { Width: > 0, Height: > 0 } shape
        )
            return;
        var relativeAspect = shape.Width / shape.Height / ((float)texture.Width / texture.Height);
        var visibleShare = relativeAspect < 1 ? new Vector2(relativeAspect, 1) : new Vector2(1, 1 / relativeAspect);
        raw.Uv = new((1 - visibleShare.X) / 2, (1 - visibleShare.Y) * (1 - Top), visibleShare.X, visibleShare.Y);
        if (Box.Find("Lights") is { } lights)
            lights.LocalScale = new(shape.Height / visibleShare.Y / PictureHeight);
    }
}

/// <summary>A movement of its object back and forth, for mist and light that drift over a view.</summary>
sealed class Sway : CanvasPart
{
    [Saved]
    public Vector2 By { get; set; }

    [Saved]
    public float Seconds { get; set; } = 30;
    Vector2 start;

    protected internal override void WhenStarted() => start = Box.AnchoredPosition;

    protected internal override void WhenFrame() =>
        Box.AnchoredPosition = start + By * MathF.Sin(Time.RealNow * MathF.Tau / Seconds);
}

/// <summary>An effect that draws the picture of its object as a soft light or shadow of the same shape.</summary>
sealed class Halo : CanvasPart
{
    protected internal override void WhenStarted() =>
        Owner.Get<Graphic>()?.Material = Material.Standard("Sprites/Halo");
}
