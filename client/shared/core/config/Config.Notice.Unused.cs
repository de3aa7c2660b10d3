namespace Ordovan.Launch.Utils;

// Texts and lists from the update server that nothing reads.
public static partial class Config
{
    /// <summary>The text of the notices.</summary>
    public static string mstrServerNotice { get; private set; } = "";

    /// <summary>The text of the shop list.</summary>
    public static string mstrShopData { get; private set; } = "";

    /// <summary>The attributes of each server in the server list.</summary>
    public static List<Dictionary<string, string>> mDictServerList { get; } = [];

    /// <summary>The attributes of each server in the list of all servers.</summary>
    public static List<Dictionary<string, string>> mDictAllServerList { get; } = [];

    public static void SetShopList(string text) => mstrShopData = text;

    static void ResetUnusedLists()
    {
        mDictServerList.Clear();
        mDictAllServerList.Clear();
        mstrServerNotice = mstrShopData = "";
    }

    /// <summary>Adds the servers in this text to <see cref="mDictServerList"/>.</summary>
    public static void SetServerList(string text) => AddServers(text, mDictServerList);

    public static void SetAllServerList(string text) => AddServers(text, mDictAllServerList);

    static void AddServers(string text, List<Dictionary<string, string>> servers)
    {
        try
        {
            foreach (var server in Nodes(Parse(text), "Servers").SelectMany(group => Nodes(group, "Server")))
            {
                var values = new Dictionary<string, string>();
                foreach (var key in server.Keys)
                    if (key.StartsWith('@') && server[key] is string value)
                        values[key[1..]] = value;
                servers.Add(values);
            }
        }
        catch (Exception fault)
        {
            LogHelper.LogError("Config::SetServerList --> ", fault);
        }
    }
}
