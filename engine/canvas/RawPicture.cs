/*
 * Draws one quad with a texture on it: the setters store a value and call MarkMesh only if it
 * differs, and Fill then builds the quad from the stored fields.
 */
using System.Numerics;

namespace Engine;

/// <summary>A graphic that shows a texture, or a part of it. Without one nothing is visible.</summary>
public class RawPicture : Graphic
{
    [Saved]
    Texture? texture;

    /// <summary>
    /// In fractions of the texture, so the default covers all of it.
    /// </summary>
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

    /// <summary>
    /// Sizes the box once. No setter calls this, so call it again after changing Texture or Uv.
    /// </summary>
    public void NativeSize()
    {
        if (texture is { Alive: true })
            Box.Size = new Vector2(texture.Width * uv.Width, texture.Height * uv.Height);
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (texture is not { Alive: true })
            return;
        // The proportions are those of the shown part: half the width of a 200 x 100 texture
        // counts as 100 x 100.
        var rect = keepAspect
            ? PictureMesh.Fit(PixelRect, new(texture.Width * uv.Width, texture.Height * uv.Height), new(0.5f))
            : PixelRect;
        mesh.AddQuad(rect, uv, Color.ToColor32());
    }
}
