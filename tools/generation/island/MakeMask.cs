namespace Generation;

/// <summary>The outline of an island as a picture. Transparent parts are water.</summary>
/// <param name="size">Side of the square map that the picture covers.</param>
public sealed class MakeMask(Texture maskTexture, float size)
{
    /// <summary>The alpha up to which a pixel counts as transparent.</summary>
    const float MaxWaterAlpha = 0.01f;

    /// <summary>Returns whether a place is water.</summary>
    public bool ReturnMask(Vector2 point) =>
        maskTexture.Get((int)(point.X / size * maskTexture.Width), (int)(point.Y / size * maskTexture.Height)).A
        <= MaxWaterAlpha;
}
