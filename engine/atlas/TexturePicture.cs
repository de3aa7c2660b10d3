namespace Engine;

/// <summary>A part of a texture, such as a piece of terrain.</summary>
public sealed class TexturePicture : Widget
{
    Texture? texture;
    Material? material;
    Rect uv = new(0, 0, 1, 1);

    /// <summary>The texture, or null to use that of the material.</summary>
    [Saved]
    public Texture? Texture
    {
        get => texture;
        set
        {
            texture = value;
            MarkChanged();
        }
    }

    [Saved]
    public Material? Material
    {
        get => material;
        set
        {
            material = value;
            MarkChanged();
        }
    }

    /// <summary>The part of the texture to show, from 0 to 1, measured from the lower left.</summary>
    [Saved]
    public Rect Uv
    {
        get => uv;
        set
        {
            uv = value;
            MarkChanged();
        }
    }

    protected internal override int TextureId => texture?.Id ?? 0;

    protected internal override bool Fill(MeshBuilder mesh, out Material material, out Texture? texture)
    {
        material = this.material ?? Material.Sprites;
        texture = this.texture;
        if (this.texture is null && this.material is null)
            return false;
        mesh.AddQuad(LocalRect, uv, Color.ToColor32());
        return true;
    }
}
