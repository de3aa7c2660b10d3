using System.Numerics;

namespace Engine;

/// <summary>Bold text on the map, in the middle of its rectangle.</summary>
public sealed class AtlasText : Widget
{
    /// <summary>The text is drawn again when the zoom changes by about this factor.</summary>
    const float ZoomStep = 1.25f;

    static readonly HashSet<AtlasText> enabledTexts = [];
    static int zoomSteps; // the zoom is ZoomStep to the power of this

    readonly TextLayout layout = new();
    readonly TextStyle style = new()
    {
        Size = 20,
        Anchor = TextAnchor.MiddleCenter,
        Cut = false,
    };
    string text = "";

    static AtlasText() =>
        GlyphAtlas.Replaced += static () =>
        {
            foreach (var text in enabledTexts)
                text.MarkChanged();
        };

    [Saved]
    public string Text
    {
        get => text;
        set
        {
            if (text != value)
            {
                text = value ?? "";
                MarkChanged();
            }
        }
    }

    [Saved]
    public int FontSize
    {
        get => style.Size;
        set
        {
            style.Size = value;
            MarkChanged();
        }
    }

    /// <summary>The colour of the shadow. Transparent means no shadow.</summary>
    [Saved]
    public Color Shadow
    {
        get => style.Shadow;
        set
        {
            style.Shadow = value;
            MarkChanged();
        }
    }

    /// <summary>The width of the longest line.</summary>
    public float TextWidth
    {
        get
        {
            Arrange();
            var maxWidth = 0f;
            for (var i = 0; i < layout.Lines.Count; i++)
                maxWidth = Math.Max(maxWidth, layout.Lines[i].Width);
            return maxWidth;
        }
    }

    void Arrange() => layout.Arrange(Shaper.Shape(text, Font.Default, TextFace.Bold, rich: true), style, LocalRect);

    /// <summary>
    /// Draws the texts again after the main camera's zoom has changed, so that the letters stay sharp.
    /// </summary>
    internal static void FollowZoom()
    {
        if (enabledTexts.Count == 0 || Camera.Main is not { } camera)
            return;
        const float distance = 10; // matters only if the camera isn't orthographic
        var pixelsPerUnit = camera.PixelHeight / (camera.HalfViewSize(distance).Y * 2);
        var newZoomSteps = (int)MathF.Round(MathF.Log(pixelsPerUnit, ZoomStep));
        if (newZoomSteps == zoomSteps)
            return;
        zoomSteps = newZoomSteps;
        foreach (var text in enabledTexts)
            text.MarkChanged();
    }

    protected internal override void WhenEnabled()
    {
        enabledTexts.Add(this);
        base.WhenEnabled();
    }

    protected internal override void WhenDisabled()
    {
        enabledTexts.Remove(this);
        base.WhenDisabled();
    }

    protected internal override int TextureId => GlyphAtlas.Texture.Id;

    protected internal override bool Fill(MeshBuilder mesh, out Material material, out Texture? texture)
    {
        const float minPixels = 0.25f;
        const float maxPixels = 4;
        var scale = new Vector3(Transform.World.M11, Transform.World.M12, Transform.World.M13).Length();
        var pixelsPerUnit = Math.Clamp(MathF.Pow(ZoomStep, zoomSteps) * scale, minPixels, maxPixels);
        Arrange();
        do
        {
            mesh.Clear();
            texture = GlyphAtlas.Texture;
            // Draw the shadow as an outline, because on sand and snow a letter needs contrast on every side.
            new GlyphWriter(mesh, layout, pixelsPerUnit, marks: null).Write(Color, style.Shadow, outline: true);
        } while (!ReferenceEquals(texture, GlyphAtlas.Texture)); // the texture is replaced when a new glyph makes the atlas grow
        material = Material.Sprites;
        return true;
    }
}
