namespace Ordovan.Launch.Utils;

// Named access to the keys of the custom information. Most missing keys are logged, and read as an empty text or 0.
public static partial class Config
{
    /// <summary>
    /// Returns whether the custom information contains the key, and its value. The value of a missing key is an empty
    /// text.
    /// </summary>
    public static bool GetCustomInfoValue(string key, out string value)
    {
        if (!mDictCustomInfoList.TryGetValue(key, out var setting))
        {
            LogHelper.LogWarning("Config::not found key ", key);
            value = "";
            return false;
        }
        value = setting.strCustomInfoVaule;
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
    const int WritesFps = 2;
    public static bool bDisplayFps => ReadNumber("FPSOpen") >= 1;
    public static bool bWriteFps => (ReadNumber("FPSOpen") & WritesFps) != 0;

    static string ReadText(string key)
    {
        GetCustomInfoValue(key, out var value);
        return value;
    }

    static int ReadNumber(string key) => Tolerant.Int(ReadText(key));
}
