using System.Numerics;

namespace Engine;

/// <summary>A picture of an <see cref="Engine.Atlas"/>, chosen by its name.</summary>
public sealed class AtlasPicture : Widget
{
    Atlas? atlas;
    string item = "";

    [Saved]
    public Atlas? Atlas
    {
        get => atlas;
        set
        {
            atlas = value;
            MarkChanged();
        }
    }

    /// <summary>The name of the picture. Nothing is shown if the atlas doesn't have it.</summary>
    [Saved]
    public string Item
    {
        get => item;
        set
        {
            item = value;
            MarkChanged();
        }
    }

    /// <summary>Sets the size to that of the original picture, including its trimmed edges.</summary>
    public void NativeSize()
    {
        if (atlas?.Find(item) is not { } found)
            return;
        var size = found.UntrimmedSize;
        Width = (int)MathF.Round(size.X);
        Height = (int)MathF.Round(size.Y);
    }

    protected internal override int TextureId => atlas?.Texture?.Id ?? 0;

    protected internal override bool Fill(MeshBuilder mesh, out Material material, out Texture? texture)
    {
        material = atlas?.Material ?? Material.Sprites;
        texture = atlas?.Texture;
        if (texture is null || atlas!.Find(item) is not { } found)
            return false;
        var untrimmedSize = found.UntrimmedSize;
        if (untrimmedSize.X <= 0 || untrimmedSize.Y <= 0)
            return false;

        var widgetRect = LocalRect;
        var scale = new Vector2(Width, Height) / untrimmedSize;
        var pictureRect = new Rect(
            widgetRect.X + found.Padding.X * scale.X,
            widgetRect.Y + found.Padding.Y * scale.Y,
            found.Area.Width * scale.X,
            found.Area.Height * scale.Y
        );
        // The atlas counts rows from the top, the texture from the bottom.
        var area = found.Area with { Y = texture.Height - found.Area.Y - found.Area.Height };
        if (found.Border == Vector4.Zero)
            mesh.AddQuad(
                pictureRect,
                new(
                    area.X / texture.Width,
                    area.Y / texture.Height,
                    area.Width / texture.Width,
                    area.Height / texture.Height
                ),
                Color.ToColor32()
            );
        else
            PictureMesh.AddFrame(
                mesh,
                texture,
                area,
                found.Border,
                widgetRect,
                Color.ToColor32(),
                unitsPerPixel: 1,
                tiled: false
            );
        return true;
    }
}
