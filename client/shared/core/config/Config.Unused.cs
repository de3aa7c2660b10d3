namespace Ordovan.Launch.Utils;

/// <summary>Not in use: the parts of the world for which an edition is made.</summary>
public enum EnumArea
{
    None,
    Area_China,
    Area_Taiwan,
    Area_Europe,
    Area_Korea,
    Area_Japan,
    Area_SoutheastAsia,

    /// <summary>The whole world. All editions are made for it at the moment.</summary>
    Area_Internet,
}

/// <summary>Not in use: sales channels with rules of their own.</summary>
public enum EunmChannelType
{
    NONE,
    AppStore,

    /// <summary>The store of the phone maker Coolpad.</summary>
    COOLPAD,
}

// Members that nothing calls yet.
public static partial class Config
{
    public static EnumArea Area => EnumArea.Area_Internet;
    public static bool bInternational => true;
    public static bool bTaiWan => false;
    public static bool bChina => false;
    public static string GetPlatform => "_Android";
    public static EunmChannelType ChannelType { get; set; }
    public static string mstrVersionUseage { get; set; } = "";

    /// <summary>Finds the address id in the start arguments: ..., "AdressBegin", id, "AdressEnd".</summary>
    public static bool GetAdressId(string[]? args, out string id)
    {
        id = "";
        LogHelper.LogWarning("GetAdressId");
        if (args is null || args.Length == 0)
            return false;
        var all = string.Join(";", args);
        int start = all.IndexOf("AdressBegin", StringComparison.Ordinal);
        int end = all.LastIndexOf("AdressEnd", StringComparison.Ordinal);
        if (start < 0 || end <= start)
            return false;
        var found = all[start..end];
        LogHelper.LogWarning("Adress:", found);
        if (found.Split(';') is not [_, var first, _, ..])
            return false;
        id = first;
        return true;
    }

    public static void SavePlayerPrefs(
        string useraccount,
        string username,
        string serverid,
        string gameid,
        string appstoreUrl
    )
    {
        Prefs.Set("useraccount", useraccount);
        Prefs.Set("user_name", Uri.EscapeDataString(username));
        Prefs.Set("serverid", serverid);
        Prefs.Set("game_id", gameid);
        Prefs.Set("appstore_url", appstoreUrl);
    }

    public static void GetPlayerPrefs(
        out string useraccount,
        out string username,
        out string serverid,
        out string gameid,
        out string appstoreUrl
    )
    {
        useraccount = Prefs.Get("useraccount", "");
        username = Uri.UnescapeDataString(Prefs.Get("user_name", ""));
        serverid = Prefs.Get("serverid", "");
        gameid = Prefs.Get("game_id", "");
        appstoreUrl = Prefs.Get("appstore_url", "");
    }
}
