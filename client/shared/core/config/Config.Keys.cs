using System.Globalization;

namespace Ordovan.Launch.Utils;

// Named access to the keys of the custom information. Most missing keys are logged, and read as an empty text or 0.
public static partial class Config
{
    const int NotRead = -1;

    static int mChatServerPort = NotRead;
    static int miDisplayType = NotRead;
    static int miUseAsyncLoad = NotRead;
    static int miSyncLoadCount = NotRead;

    /// <summary>
    /// Returns whether the custom information contains the key, and its value. The value of a missing key is an empty
    /// text.
    /// </summary>
    public static bool GetCustomInfoValue(string key, out string value)
    {
        if (!mDictCustomInfoList.TryGetValue(key, out var info))
        {
            LogHelper.LogWarning("Config::not found key ", key);
            value = "";
            return false;
        }
        value = info.strCustomInfoVaule;
        return true;
    }

    // ---------- application and accounts
    public static string gameId => ReadText("gameID");
    public static string appid => ReadText(debugModel ? "appid_debug" : "appid");
    public static string appoverseaid => ReadText(debugModel ? "appid_debug" : "appoverseaid");
    public static string appkey => ReadText("appkey");
    public static string accessId => ReadText("accessID");
    public static string accessType => ReadText("accessType");
    public static string accessKey => ReadText("accessKey");
    public static string accessPassword => ReadText("accessPwd");
    public static string uscloudUrl => ReadText("uscloudUrl");
    public static string passportUrl => ReadText("passportUrl");
    public static string cashierUrl => ReadText("cashierUrl");

    // ---------- crash reports, tracking, push
    public static string errorLogUrl => ReadText("errorLogUrl");
    public static string errorLogUrlId => ReadText("errorLogUrlID");
    public static string NativeErrorUrl => ReadText("NativeErrorUrl");
    public static string NewDumpUrl_Android => ReadText("NewDumpUrl_Android");
    public static string NewDumpUrl_IOS => ReadText("NewDumpUrl_IOS");
    public static string VxdErrorUrl => ReadText("VxdErrorUrl");
    public static string ProjectName => ReadText("ProjectName");
    public static bool ErrorLogPhoneOpen => ReadText("ErrorLogPhoneOpen") is "1" or "true";
    public static bool mbNetDumper => ReadText("NetDumper") == "1";
    public static string strShowAppAdUrl => ReadText("AppStoreAdUrl");
    public static string pushServiceKey => ReadText("pushServiceKey");
    public static string pushServiceIP => ReadText("pushServiceIP");
    public static string pushServicePOST => ReadText("pushServicePOST");

    // ---------- frame rate
    public static bool bDisplayFps => ReadNumber("FPSOpen") >= 1;
    public static bool bWriteFps => (ReadNumber("FPSOpen") & 2) != 0;

    // ---------- for other services
    public static string seed => ReadText("seed");
    public static string dataCollectionUrl => ReadText("dataCollectionUrl");
    public static string ClientVersion => ReadText("ClientVersion");
    public static string registerServerUrl => ReadText("regUrl");
    public static string ChatServerIP => ReadText("ChatServerIp");
    public static string strGameAdsUrl => ReadText("GameAdsUrl_Key");
    public static string strGameAdsUpdate => ReadText("GameAdsUpdateTag");
    public static string wxAndroidId => ReadText("wxAndroidId");
    public static string wxiOSId => ReadText("wxiOSId");
    public static string channelAppSecret => ReadText("channelAppSecret");
    public static string Weixin_Link_Url => ReadText("Weixin_Link_Url");
    public static string act_Url => ReadText("ACT_Url");
    public static string AppStoreID => ReadText("AppStoreID");
    public static string downLoadUrl => ReadText("downLoadUrl");
    public static bool bOpenScreenBright => ReadNumber("BeOpenWinBrightness") > 0;

    // The following two values are read only once. If the key is missing at that time, the value stays 0.
    public static int ChatServerPort => ReadOnce(ref mChatServerPort, "ChatServerPort");
    public static int AsyncLoad => ReadOnce(ref miUseAsyncLoad, "UseAsyncLoad");

    /// <summary>
    /// The display type. Reading it throws an exception if the file contains something other than a number.
    /// </summary>
    public static int iDisplayType
    {
        get
        {
            if (miDisplayType == NotRead)
                miDisplayType = ReadText("DisplayType") is { Length: > 0 } text
                    ? int.Parse(text, CultureInfo.InvariantCulture)
                    : 0;
            return miDisplayType;
        }
    }

    /// <summary>The value of "SyncLoadCount", or -1 while the key is missing.</summary>
    public static int ISyncLoadCount
    {
        get
        {
            if (miSyncLoadCount < 0 && mDictCustomInfoList.ContainsKey("SyncLoadCount"))
                miSyncLoadCount = ReadNumber("SyncLoadCount");
            return miSyncLoadCount;
        }
    }

    static string ReadText(string key)
    {
        GetCustomInfoValue(key, out var value);
        return value;
    }

    static int ReadNumber(string key) => Tolerant.Int(ReadText(key));

    static int ReadOnce(ref int value, string key)
    {
        if (value == NotRead)
            value = ReadNumber(key);
        return value;
    }
}
