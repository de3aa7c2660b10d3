using System.Globalization;

namespace Ordovan.Launch.Utils;

// Named access to the keys of the custom information. A missing key returns an empty text and is logged.
public static partial class Config
{
    const int Unread = -1;

    static int mChatServerPort = Unread;
    static int miDisplayType = Unread;
    static int miUseAsyncLoad = Unread;
    static int miSyncLoadCount = Unread;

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
    public static string gameId => Info("gameID");
    public static string appid => Info(debugModel ? "appid_debug" : "appid");
    public static string appoverseaid => Info(debugModel ? "appid_debug" : "appoverseaid");
    public static string appkey => Info("appkey");
    public static string accessId => Info("accessID");
    public static string accessType => Info("accessType");
    public static string accessKey => Info("accessKey");
    public static string accessPassword => Info("accessPwd");
    public static string uscloudUrl => Info("uscloudUrl");
    public static string passportUrl => Info("passportUrl");
    public static string cashierUrl => Info("cashierUrl");

    // ---------- crash reports, tracking, push
    public static string errorLogUrl => Info("errorLogUrl");
    public static string errorLogUrlId => Info("errorLogUrlID");
    public static string NativeErrorUrl => Info("NativeErrorUrl");
    public static string NewDumpUrl_Android => Info("NewDumpUrl_Android");
    public static string NewDumpUrl_IOS => Info("NewDumpUrl_IOS");
    public static string VxdErrorUrl => Info("VxdErrorUrl");
    public static string ProjectName => Info("ProjectName");
    public static bool ErrorLogPhoneOpen => Info("ErrorLogPhoneOpen") is "1" or "true";
    public static bool mbNetDumper => Info("NetDumper") == "1";
    public static string strShowAppAdUrl => Info("AppStoreAdUrl");
    public static string pushServiceKey => Info("pushServiceKey");
    public static string pushServiceIP => Info("pushServiceIP");
    public static string pushServicePOST => Info("pushServicePOST");

    // ---------- frame rate
    public static bool bDisplayFps => Number("FPSOpen") >= 1;
    public static bool bWriteFps => (Number("FPSOpen") & 2) != 0;

    // ---------- for other services
    public static string seed => Info("seed");
    public static string dataCollectionUrl => Info("dataCollectionUrl");
    public static string ClientVersion => Info("ClientVersion");
    public static string registerServerUrl => Info("regUrl");
    public static string ChatServerIP => Info("ChatServerIp");
    public static string strGameAdsUrl => Info("GameAdsUrl_Key");
    public static string strGameAdsUpdate => Info("GameAdsUpdateTag");
    public static string wxAndroidId => Info("wxAndroidId");
    public static string wxiOSId => Info("wxiOSId");
    public static string channelAppSecret => Info("channelAppSecret");
    public static string Weixin_Link_Url => Info("Weixin_Link_Url");
    public static string act_Url => Info("ACT_Url");
    public static string AppStoreID => Info("AppStoreID");
    public static string downLoadUrl => Info("downLoadUrl");
    public static bool bOpenScreenBright => Number("BeOpenWinBrightness") > 0;

    // These values are read only once. If the key is missing at that time, they stay 0.
    public static int ChatServerPort => ReadOnce(ref mChatServerPort, "ChatServerPort");
    public static int AsyncLoad => ReadOnce(ref miUseAsyncLoad, "UseAsyncLoad");

    /// <summary>
    /// The display type. Reading it throws an exception if the file contains something other than a number.
    /// </summary>
    public static int iDisplayType
    {
        get
        {
            if (miDisplayType == Unread)
                miDisplayType = Info("DisplayType") is { Length: > 0 } text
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
                miSyncLoadCount = Number("SyncLoadCount");
            return miSyncLoadCount;
        }
    }

    static string Info(string key)
    {
        GetCustomInfoValue(key, out var value);
        return value;
    }

    static int Number(string key) => LaunchUtils.IntParse(Info(key));

    static int ReadOnce(ref int value, string key)
    {
        if (value == Unread)
            value = Number(key);
        return value;
    }
}
