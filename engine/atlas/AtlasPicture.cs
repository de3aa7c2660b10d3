using System.Numerics;

namespace Engine;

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
        Width = (int)MathF.Round(found.Area.Width + found.Padding.X + found.Padding.Z);
        Height = (int)MathF.Round(found.Area.Height + found.Padding.Y + found.Padding.W);
    }

    protected internal override int Surface => atlas?.Texture?.Id ?? 0;

    protected internal override bool Fill(MeshBuilder mesh, out Material material, out Texture? texture)
    {
        material = atlas?.Material ?? Material.Sprites;
        texture = atlas?.Texture;
        if (texture is null || atlas!.Find(item) is not { } found)
            return false;
        var whole = new Vector2(
            found.Area.Width + found.Padding.X + found.Padding.Z,
            found.Area.Height + found.Padding.Y + found.Padding.W
        );
        if (whole.X <= 0 || whole.Y <= 0)
            return false;

        var outer = Place;
        var scale = new Vector2(Width, Height) / whole;
        var place = new Rect(
            outer.X + found.Padding.X * scale.X,
            outer.Y + found.Padding.Y * scale.Y,
            found.Area.Width * scale.X,
            found.Area.Height * scale.Y
        );
        var area = found.Area with { Y = texture.Height - found.Area.Y - found.Area.Height };
        if (found.Border == Vector4.Zero)
            mesh.AddQuad(
                place,
                new(
                    area.X / texture.Width,
                    area.Y / texture.Height,
                    area.Width / texture.Width,
                    area.Height / texture.Height
                ),
                Color.ToColor32()
            );
        else
            PictureMesh.AddFrame(mesh, texture, area, found.Border, outer, Color.ToColor32(), 1, tiled: false);
        return true;
    }
}
