/*
 * Switches shader keywords on materials. SetGray stores the state twice, as a keyword and as the
 * number _Gray, while IsGray reads only the keyword, so both must change together.
 */
namespace VexaEngine.UI.Extends;

/// <summary>Shader settings that widgets and animated figures share.</summary>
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

    // ---------- not in use

    /// <summary>Tells the shader where the atlas has its alpha values.</summary>
    public static void SetAtlasLayout(Material mat, AtlasLayout layout)
    {
        // Keywords are only turned on here. Origin changes nothing, and a keyword from an earlier
        // call stays on, so pass a material without a layout.
        if (layout == AtlasLayout.SplitTwo)
            mat[SplitAlphaKeyword] = true;
        else if (layout == AtlasLayout.HorizontalCombine)
            mat[HorizontalKeyword] = true;
        else if (layout == AtlasLayout.VerticalCombine)
            mat[VerticalKeyword] = true;
    }
}
