using System.Globalization;

namespace Ordovan.Launch.Utils;

// Keys of the custom information that nothing reads yet.
public static partial class Config
{
    const int NotRead = -1;

    static int mChatServerPort = NotRead;
    static int miDisplayType = NotRead;
    static int miUseAsyncLoad = NotRead;
    static int miSyncLoadCount = NotRead;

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

    static int ReadOnce(ref int value, string key)
    {
        if (value == NotRead)
            value = ReadNumber(key);
        return value;
    }
}
