/*
 * Creates the shared materials on first use and keeps them in static fields until the callback
 * given to StaticState clears them. The grey material is a copy of the default one, switched to
 * grey by MaterialExtension. Callers get the same instance, so changing it affects each widget
 * that draws with it.
 */
namespace VexaEngine.UI.Extends;

/// <summary>The materials that widgets share.</summary>
public static class UIGraphicExtension
{
    public const string DefaultShaderName = "Quorl/UI/Default";
    public const string DefaultMatName = "Quorl-UI-Default";
    public const string DefaultHoleMaterial = "Quorl/UI/DefaultHole";

    static Material? custom_DefaultUI;
    static Material? gray;
    static Material? hole;

    /// <summary>
    /// Runs before the first field can be filled, so the reset callback is registered in time.
    /// After a reset, the next read creates a new material.
    /// </summary>
    static UIGraphicExtension() => StaticState.OnReset(() => custom_DefaultUI = gray = hole = null);

    public static Material s_defaultMaterial => custom_DefaultUI ??= Make(DefaultShaderName);
    public static Material s_defaultHoleMaterial => hole ??= Make(DefaultHoleMaterial);

    /// <summary>The default material without colours.</summary>
    public static Material s_grayMaterial
    {
        get
        {
            if (gray is null)
            {
                // SetGray must work on a copy, because the default material itself has to keep its
                // colours.
                gray = new(s_defaultMaterial);
                MaterialExtension.SetGray(gray, isGray: true);
            }
            return gray;
        }
    }

    /// <summary>
    /// The name is the shader's path with dashes: "Quorl/UI/Default" becomes "Quorl-UI-Default",
    /// which equals DefaultMatName.
    /// </summary>
    internal static Material Make(string shader) =>
        new(DelegateProxy.Instance.LoadShader(shader)!) { Name = shader.Replace('/', '-') };
}

/// <summary>Shader settings that windows and the figures of a battle share.</summary>
public static class MaterialExtension
{
    const string GrayKeyword = "_GRAY";
    const string SplitAlphaKeyword = "_SPLITALPHA";
    const string HorizontalKeyword = "_HORIZONTAL";
    const string VerticalKeyword = "_VERTICAL";

    static readonly int nameID_Gray = Shader.IdOf("_Gray");

    public static bool IsGray(Material? mat) => mat is not null && mat[GrayKeyword];

    public static void SetGray(Material? mat, bool isGray)
    {
        if (mat is null)
            return;
        mat[GrayKeyword] = isGray;
        mat.Set(nameID_Gray, isGray ? 1 : 0);
    }

    public static void SetAtlasLayout(Material mat, AtlasLayout layout)
    {
        if (layout == AtlasLayout.SplitTwo)
            mat[SplitAlphaKeyword] = true;
        else if (layout == AtlasLayout.HorizontalCombine)
            mat[HorizontalKeyword] = true;
        else if (layout == AtlasLayout.VerticalCombine)
            mat[VerticalKeyword] = true;
    }
}
