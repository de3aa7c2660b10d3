namespace Ordovan.Launch.Utils;

// Members that nothing calls yet.
public static partial class Config
{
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
