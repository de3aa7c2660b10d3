/*
 * Holds the packed asset paths as constants, each naming one asset or, where it ends in a slash, a
 * folder that still needs a name, as LogoPath adds one to Textures.
 */
namespace Ordovan.Launch.Define;

/// <summary>The paths of the launcher's packed assets.</summary>
public static class LocalDefine
{
    public const string GuidePanel = "Local/Prefabs/UI/GuideUIPanel";
    public const string MessageBox = "Local/Prefabs/UI/MessageBox";
    public const string ExplainPanel = "Local/Prefabs/UI/ExplainPanel";
    public const string Layouts = "Local/Prefabs/UI/";
    public const string Version = "Local/Config/Version";
    public const string Login = "Local/Config/Login";
    public const string Config = "Local/Config/";
    public const string Textures = "Local/Textures/";
    public const string TouchEffect = "Local/Prefabs/UI/ui_dianji";

    /// <summary>
    /// Worked out on every read, so it follows the current edition and language: abroad with
    /// LanguageType.Persian it is "Local/Textures/Logo_Farsi".
    /// </summary>
    public static string LogoPath => Textures + (LaunchInfo.bInternet ? LogoAbroad : "Logo");

    static string LogoAbroad =>
        Language.LanguageVersion switch
        {
            LanguageType.ChinaZh_Hant => "Logo_ChinaZh_Hant",
            LanguageType.China or LanguageType.Japan => "Logo_China",
            LanguageType.Arab => "Logo_Arabic",
            LanguageType.Persian => "Logo_Farsi",
            _ => "Logo_English",
        };
}
