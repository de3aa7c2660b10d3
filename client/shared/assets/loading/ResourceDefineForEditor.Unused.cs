namespace Ordovan.GameLogic.Define;

/// <summary>
/// Not in use. The folders in which an editor keeps the assets that <see cref="ResourceDefine"/> finds in the packed
/// game. Everything below "Assets/Resources/" gets packed. This project's own sources lie in the folder "content".
/// </summary>
public static class ResourceDefineForEditor
{
    const string Packed = "Assets/Resources/";

    public static string EditorLanguage { get; private set; } = "China";
    public static string ResUIAtlas { get; private set; } = "";
    public static string UIStringPath { get; private set; } = "";
    public static string UIStringFullPath { get; private set; } = "";
    public static string TextureAtlasPath => ResourceDefine.HeroPhotoPath;
    public static string TextureAtlasFullPath => Packed + TextureAtlasPath;
    public static string TextureFullPath => "Assets/Res/Textures";
    public static string FONT_ATLAS_PATH { get; private set; } = "";
    public static string UI_ATLAS_PATH => ResourceDefine.UI_ATLAS_PATH;
    public static string ATLASMONO_PATH => Packed + UI_ATLAS_PATH;
    public static string TEXTURE_MAP => "Textures/Map/";
    public static string ResourceUIAtlas => ATLASMONO_PATH;
    public static string HeroItemFullPath => Packed + ResourceDefine.HeroItemPath;
    public static string BuildHeadFullPath => Packed + "Prefabs/UI/BuildHead/";
    public static string UIPanelFullPath => Packed + ResourceDefine.UIPath;
    public static string ItemPrefabPath => TextureAtlasFullPath;

    /// <summary>Sets the paths. Some depend on the language of the region in which the game is sold.</summary>
    public static void Init()
    {
        EditorLanguage = GetLanguagePathName();
        ResUIAtlas = "Assets/Res/Atlas/UIAtlas/";
        UIStringPath = $"Languages/{EditorLanguage}/Language/UIString.txt";
        UIStringFullPath = Packed + UIStringPath;
        FONT_ATLAS_PATH = $"Languages/{EditorLanguage}/Font/";
    }

    public static string GetLanguagePathName() =>
        Config.Area switch
        {
            EnumArea.Area_China => "China",
            EnumArea.Area_Taiwan => "Taiwan",
            EnumArea.Area_Korea => "Korea",
            EnumArea.Area_Japan => "Japan",
            _ => "English",
        };
}
