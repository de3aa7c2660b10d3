namespace Ordovan.GameLogic.Scene.World;

/// <summary>Lays a thin air over the whole view of the world map, unless the player has switched it off.</summary>
public sealed class Blend2Camera_Fog : Component
{
    const string ShaderName = "Map/Blend2Camera_Fog";
    static readonly int fogTexture = Shader.IdOf("_FogTex"), fogColor = Shader.IdOf("_Color");

    Material? SCMaterial;

    public Texture? Texture2 { get; private set; }
    [Saved] public Color MultiColor { get; set; } = new(1, 1, 1);

    protected override void WhenEnabled()
    {
        Texture2 = Assets.Load<Texture>("Textures/Map/Map3DFog");
        SCMaterial = Shader.Named(ShaderName) is { } shader ? new(shader) : null;
        if (SCMaterial is null || Texture2 is null)
        {
            Enabled = false;
            return;
        }
        SCMaterial.Set(fogTexture, Texture2);
        SCMaterial.Set(fogColor, new Vector4(MultiColor.R, MultiColor.G, MultiColor.B, MultiColor.A));
    }

    protected override void WhenDisabled()
    {
        EngineObject.Destroy(SCMaterial);
        SCMaterial = null;
    }

    protected override void WhenImage(RenderTarget source, RenderTarget result)
    {
        if (SCMaterial is null || API.Setting is not { MainSceneFog: true })
        {
            Draw.Copy(source, result);
            return;
        }
        Draw.Copy(source, result, SCMaterial);
    }
}
