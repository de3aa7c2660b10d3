/*
 * Draws the pictures that an ImageText finds in its text, one quad for each visible picture. The
 * ImageText registers itself through SetImageText and marks this mesh whenever it fills its own,
 * because the positions come from its letter boxes. WhenFrame advances one frame counter for all
 * pictures, and Fill uses it to choose the picture of each image.
 */
namespace VexaEngine.UI.Extends;

/// <summary>The component that draws and animates the inline pictures of the text on its parent object.</summary>
public sealed class ImageGraphic : Graphic
{
    const float FrameSeconds = 0.15f;

    [Saved]
    internal string atlasName = AtlasManager.Common;
    ImageAtlas? mImageAtlas;
    ImageText? imageText;
    float fDeltaTime;
    int frame;

    public ImageAtlas? imageAtlas => mImageAtlas ??= AtlasManager.Instance.GetAtlas(atlasName);
    /// <summary>
    /// The whole mesh uses this one texture, so the atlas's sprites must lie on the same texture as
    /// its first.
    /// </summary>
    public override Texture? MainTexture => imageAtlas?.GetSpriteTexture(iIndex: 0);
    protected override Material DefaultMaterial => imageAtlas?.Material ?? UIGraphicExtension.s_defaultMaterial;

    public void SetImageText(ImageText imageText)
    {
        this.imageText = imageText;
        fDeltaTime = 0;
        frame = 0;
        TouchTarget = false;
        MarkAll();
    }

    public void SetTexture(ImageAtlas? imageAtlas)
    {
        // Null drops the cached atlas, and the next read of imageAtlas fetches the one called
        // atlasName.
        mImageAtlas = imageAtlas;
        MarkAll();
    }

    protected override void WhenFrame()
    {
        if (imageText is not { Enabled: true })
            return;
        fDeltaTime += Time.Delta;
        if (fDeltaTime <= FrameSeconds)
            return;
        fDeltaTime = 0;
        foreach (var image in imageText.Images)
        {
            if (image.Length < 2)
                continue;
            frame++;
            MarkMesh();
            // One animated image is enough to redraw. Going on would advance the shared counter
            // once per animated image.
            return;
        }
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (imageText is not { Alive: true })
            return;
        // From the text's coordinates to those of this graphic.
        var begin = Box.PointToLocal(imageText.Box.PointToWorld(new(imageText.ToMeshPoint(default), 0)));
        var offset = ToMeshPoint(new(begin.X, begin.Y));
        foreach (var image in imageText.Images)
        {
            // At frame 5, an image with three pictures shows index 2, and a single picture stays
            // at index 0.
            var currentImage = image[frame % image.Length];
            var rect = imageText.GetImageRect(currentImage);
            var uv = currentImage.sprite.Uv;
            // The width check skips pictures that were cut off, and keeps TryClip from dividing by
            // zero.
            if (rect.Width > 0 && TryClip(ref rect, ref uv))
                mesh.AddQuad(new(rect.X + offset.X, rect.Y + offset.Y, rect.Width, rect.Height), uv, Color.ToColor32());
        }
    }

    /// <summary>
    /// Adapts a picture to the input field around it, which scrolls and clips pictures like letters. Returns false when
    /// it isn't visible.
    /// </summary>
    bool TryClip(ref Rect rect, ref Rect uv)
    {
        if (imageText!.Scrolled is not { } field)
            return true;
        var x = rect.X + field.Shift.X;
        var y = rect.Y + field.Shift.Y;
        var left = MathF.Max(x, field.VisibleArea.X);
        var bottom = MathF.Max(y, field.VisibleArea.Y);
        var right = MathF.Min(x + rect.Width, field.VisibleArea.X + field.VisibleArea.Width);
        var top = MathF.Min(y + rect.Height, field.VisibleArea.Y + field.VisibleArea.Height);
        if (right <= left || top <= bottom)
            return false;
        // If a picture 20 wide starts 5 left of the visible area, its rectangle shrinks to 15 and
        // its uv loses the first quarter.
        var uvPerX = uv.Width / rect.Width;
        var uvPerY = uv.Height / rect.Height;
        uv = new(
            uv.X + (left - x) * uvPerX,
            uv.Y + (bottom - y) * uvPerY,
            (right - left) * uvPerX,
            (top - bottom) * uvPerY
        );
        rect = new(left, bottom, right - left, top - bottom);
        return true;
    }
}
