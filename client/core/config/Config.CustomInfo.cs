/*
 * Answers with constants and ignores what the two setters receive, so nothing here changes the
 * state of Config.
 */
namespace Ordovan.Launch.Utils;

public static partial class Config
{
    public sealed class CustomInfo
    {
        public string strCustomInfoID = "", strCustomInfoVaule = "";
    }

    public static bool bWriteFps => false;
    public static string ClientInstallUrl => "";
    public static void SetVersion(string? text) { }
    public static void SetUpdaterAddress(TextAsset? text) { }
}
