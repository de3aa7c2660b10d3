namespace Generation;

/// <summary>The outline of an island as a picture. Transparent parts are water.</summary>
/// <param name="size">Side of the square map that the picture covers.</param>
public sealed class MakeMask(Texture maskTexture, float size)
{
    const float Opaque = 0.01f;

    public bool ReturnMask(Vector2 point) =>
        maskTexture.Get((int)(point.X / size * maskTexture.Width), (int)(point.Y / size * maskTexture.Height)).A
        <= Opaque;
}
