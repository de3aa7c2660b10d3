/*
 * Clips a photo by handing the shader two things taken from the same mask sprite. DrawnMaterial
 * supplies its texture, and Fill writes its area into the second UV set. Setting MaskSprite marks
 * both for renewal.
 */
namespace VexaEngine.UI.Extends;

/// <summary>
/// A large picture that is clipped by the alpha values of a second sprite. This only works for plain pictures, which
/// have four corners.
/// </summary>
public sealed class CMaskPhotoImage : CPhotoImage
{
    const string DefaultMask = "Quorl/UI/Default_Mask";

    static readonly int maskTexture = Shader.IdOf("_MaskTex");
    static Material? maskMatDefault;

    [Saved]
    Sprite? maskSprite;

    static CMaskPhotoImage() => StaticState.OnReset(() => maskMatDefault = null);

    public Sprite? MaskSprite
    {
        get => maskSprite;
        set
        {
            maskSprite = value;
            MarkAll();
        }
    }

    protected override Material DefaultMaterial => maskMatDefault ??= UIGraphicExtension.CreateMaterial(DefaultMask);

    protected override Material DrawnMaterial(Material basis)
    {
        if (maskSprite is null)
            return basis;
        // The basis may be the static material that other masked images share, so the mask goes
        // into a copy.
        var maskMaterial = new Material(basis);
        maskMaterial.Set(maskTexture, maskSprite.Texture);
        return maskMaterial;
    }

    protected override void Fill(MeshBuilder mesh)
    {
        base.Fill(mesh);
        if (mesh.Count != 4)
            return;
        // The corners must follow the vertex order of the base mesh. With X 0.25 and Width 0.5,
        // right is 0.75.
        var uv = maskSprite?.Uv ?? default;
        var right = uv.X + uv.Width;
        var top = uv.Y + uv.Height;
        mesh[0].Uv2 = new(uv.X, uv.Y);
        mesh[1].Uv2 = new(uv.X, top);
        mesh[2].Uv2 = new(right, top);
        mesh[3].Uv2 = new(right, uv.Y);
    }
}
