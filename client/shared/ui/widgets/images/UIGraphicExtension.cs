namespace VexaEngine.UI.Extends;

/// <summary>The materials that widgets share.</summary>
public static class UIGraphicExtension
{
    public const string DefaultShaderName = "Quorl/UI/Default";
    public const string DefaultHoleMaterial = "Quorl/UI/DefaultHole";

    static Material? custom_DefaultUI;
    static Material? gray;
    static Material? hole;

    static UIGraphicExtension() => StaticState.OnReset(() => custom_DefaultUI = gray = hole = null);

    public static Material s_defaultMaterial => custom_DefaultUI ??= CreateMaterial(DefaultShaderName);

    /// <summary>The material of pictures with a hole, such as the dark cover of the guide.</summary>
    public static Material s_defaultHoleMaterial => hole ??= CreateMaterial(DefaultHoleMaterial);

    /// <summary>The default material without colours.</summary>
    public static Material s_grayMaterial
    {
        get
        {
            if (gray is null)
            {
                gray = new(s_defaultMaterial);
                MaterialExtension.SetGray(gray, isGray: true);
            }
            return gray;
        }
    }

    internal static Material CreateMaterial(string shader) =>
        new(DelegateProxy.Instance.LoadShader(shader)!) { Name = shader.Replace('/', '-') };

    // ---------- not in use

    public const string DefaultMatName = "Quorl-UI-Default";
}
