namespace Ordovan.Launch;

// Not in use. Settings from the update server, for programs that start the client. The game reads the same settings in
// Config.
public static partial class LaunchInfo
{
    public const string UPDATELOGCALLBACK_KEY = "updateLogCallbackUrl";
    public const string UPDATELOGCALLBACK_DEBUG_KEY = "updateLogCallbackUrl_debug";

    static readonly Dictionary<string, Config.CustomInfo> mDictCustomInfoList = [];

    public static string updateLogCallbackUrl
    {
        get
        {
            var address = "";
            GetCustomInfoValue(bDebugModel ? UPDATELOGCALLBACK_DEBUG_KEY : UPDATELOGCALLBACK_KEY, ref address);
            return address;
        }
    }

    public static void SetCustomInfoList(string xmlString)
    {
        try
        {
            if (!Config.ReadCustomInfo(Config.Parse(xmlString), mDictCustomInfoList))
                Log.Warning("SetCustomInfo is null");
        }
        catch (Exception fault)
        {
            Log.Error(fault, "LaunchInfo::SetCustomInfoList --> ");
        }
    }

    /// <summary>Reads a setting. If it doesn't exist, returns false and keeps the caller's value.</summary>
    public static bool GetCustomInfoValue(string strKey, ref string strResult)
    {
        if (!mDictCustomInfoList.TryGetValue(strKey, out var info))
        {
            Log.Warning("Config::not found key " + strKey);
            return false;
        }
        strResult = info.strCustomInfoVaule;
        return true;
    }
}
