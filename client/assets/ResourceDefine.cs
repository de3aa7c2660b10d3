/*
 * Gives asset folders, each ending in a slash; the font folder follows LanguageVersion at each
 * read.
 */
namespace Ordovan.GameLogic.Define;

public static class ResourceDefine
{
    public static string UI_ATLAS_PATH => "Prefabs/UI/UIAtlas/";
    public static string FONT_ATLAS_PATH => $"Languages/{Language.LanguageVersion}/Font/";
    public static string HeroPhotoPath => "Textures/Card/";
}
