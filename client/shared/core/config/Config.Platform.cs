namespace Ordovan.Launch.Utils;

// The platform configuration of the update server: update switches, store review and server list. A flag is on only if
// it is "1".
public static partial class Config
{
    static readonly Dictionary<string, string> mDictUpdaterGuide = [];

    /// <summary>
    /// Whether the platform configuration has been read in this process. After a soft restart it isn't downloaded
    /// again.
    /// </summary>
    public static bool bSettedChannelConfig { get; private set; }

    public static bool mbEnableCatcher { get; set; }

    public static bool debugModel => IsOn("DebugModel");

    /// <summary>Whether the server no longer accepts this version, so that the player must install a new one.</summary>
    public static bool bForeUpdate => IsOn("ForceUpdate");

    /// <summary>The address of the page with the new version.</summary>
    public static string bForeUpdatePath => GetUpdaterConfig("ForceUpdatePath");

    /// <summary>Whether the login asks if the player may play at this hour. Some laws limit young players.</summary>
    public static bool bOpenFCM => IsOn("OpenFCM");

    /// <summary>Whether an app store is reviewing this version at the moment.</summary>
    public static bool isVerifyVersion =>
        !string.IsNullOrEmpty(LocalVersion) && GetUpdaterConfig("VerifyVerison") == LocalVersion;

    /// <summary>Returns a value of the platform configuration, or an empty text if the key is missing.</summary>
    public static string GetUpdaterConfig(string key) => mDictUpdaterGuide.GetValueOrDefault(key, "");

    /// <summary>Reads the platform configuration from the text of its file.</summary>
    public static void SetUpdateGuideInfo(string xml) => ReadResources(xml, "Value");

    /// <summary>Returns whether a switch of the platform configuration is "1".</summary>
    internal static bool IsOn(string key) => GetUpdaterConfig(key) == "1";

    static void ReadResources(string xml, string attribute)
    {
        try
        {
            foreach (var node in Nodes(Parse(xml), "Resources>0>Resource"))
                mDictUpdaterGuide[Attribute(node, "ID")] = Attribute(node, attribute);
            bSettedChannelConfig = true;
        }
        catch (Exception fault)
        {
            LogHelper.LogError("Config::SetUpdateGuideInfo --> ", fault);
        }
    }

    /// <summary>
    /// Returns a message for the player that explains a web error. <paramref name="otherwise"/> replaces the text for
    /// unknown errors.
    /// </summary>
    public static string GetNetErrorPromp(string errorText, string? otherwise = null)
    {
        if (errorText.Contains("connect to host", StringComparison.Ordinal))
            return LaunchInfo.GetUdpateLangage("CantConnectToHost");
        // Look for whole words only: an address in the error text can contain the same digits.
        var words = errorText.Split(' ');
        foreach (
            var code in new string[] { "404", "403", "405", "406", "407", "410", "412", "414", "500", "501", "502" }
        )
            if (words.Contains(code))
                return LaunchInfo.GetUdpateLangage("HTTPError_" + code);
        return otherwise ?? LaunchInfo.GetUdpateLangage("CustomInfoError");
    }

    static void ResetPlatform()
    {
        mDictUpdaterGuide.Clear();
        bSettedChannelConfig = mbEnableCatcher = bisOpenCommentValue = false;
    }

    // ---------- not in use

    public static void SetUpdateMD5Info(string xml) => ReadResources(xml, "Md5");

    public static bool bisOpenCommentValue { get; set; }
}
