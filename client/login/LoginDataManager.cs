namespace Ordovan.GameLogic.Service;

/// <summary>
/// The login data: the account, its password, the chosen server, and the servers that the account has used. In
/// names, "Cookie" means what is saved of it on the device.
/// </summary>
public sealed class LoginDataManager
{
    public const string KeyUserName = "UserName";

    /// <summary>
    /// The key in the protected store for the password, or for the session of a login through the platform SDK. The
    /// owner of a server can read what is sent to it. Therefore, a server that the player has entered by hand only gets
    /// the password that was typed for it.
    /// </summary>
    public static string KeyPassword =>
        NamedHost.Server is { Length: > 0 } server ? $"Password for {server}" : "Password";

    /// <summary>The key of the saved address of the server.</summary>
    public const string KeyServerIP = "ServerIP";

    /// <summary>
    /// The end of the key for the saved list of servers that an account has used. The key begins with the account's
    /// name. Older versions saved one list for all accounts, with only this text as its key.
    /// </summary>
    public const string KeyLastServerID = "LastServerID";

    /// <summary>The beginning of the key for the saved name of a server. The server's ID follows.</summary>
    public const string KeyLastServer = "LastServer";

    /// <summary>The key of the saved consent to the user agreement.</summary>
    public const string IsAgreeUserContractStr = "IsAgreeUserContractStr";

    const char Separator = ',';

    static LoginDataManager? instance;

    static LoginDataManager() => StaticState.OnReset(() => instance = null);

    public static LoginDataManager Instance => instance ??= new();

    /// <summary>The name of the chosen server, as in the list of servers.</summary>
    public string strLastLoginSvrName { get; set; } = "";

    public string strCurrentSvrIP { get; set; } = "";
    public string strCurrentSvrID { get; set; } = "";
    public int SvrPort { get; set; }

    /// <summary>The mark beside the name of the chosen server, for example that it is new.</summary>
    public ServerStyle newSvrStyle { get; set; }

    /// <summary>How full the chosen server is, or whether it is closed.</summary>
    public ServerState svrState { get; set; }

    /// <summary>The account's name. It and the password are empty if nothing is saved.</summary>
    public string strCurrentUserName { get; set; } = "";

    public string strCurrentPassword { get; set; } = "";

    /// <summary>The IDs of the used servers, latest first.</summary>
    public List<string> LastSvrIDList { get; } = [];

    /// <summary>The names that the used servers had at the player's last login there, by the server's ID.</summary>
    public Dictionary<string, string> LastSvrIDDic { get; } = [];

    /// <summary>
    /// Whether the player has agreed to the user agreement. On platforms whose own account includes it, this is always
    /// true.
    /// </summary>
    public bool IsAgreeUserContract
    {
        get =>
            LaunchInfo.bInternet || LaunchInfo.bQQ || LaunchInfo.bSteam || Prefs.Get(IsAgreeUserContractStr, "") == "1";
        set
        {
            Prefs.Set(IsAgreeUserContractStr, value ? "1" : "0");
            Prefs.Save();
        }
    }

    static IEnumerable<ServerInfo> Servers => ServerStateManager.GetInstance().serverList.Values;

    public void Clear()
    {
        LastSvrIDList.Clear();
        strLastLoginSvrName = strCurrentSvrIP = strCurrentSvrID = strCurrentUserName = strCurrentPassword = "";
        SvrPort = 0;
    }

    /// <summary>
    /// Loads the saved login data. If there is no known server, the best one for a new player is chosen.
    /// </summary>
    public void LoadCookieInfo()
    {
        if (LoadCookie())
            return;
        // Prefer recommended servers, and among them the newest. Servers are numbered in the order in which they open.
        var bestServer = Servers
            .OrderBy(static server => server.Recommend == ServerStyle.Recommend)
            .ThenBy(static server => server.No)
            .LastOrDefault();
        if (bestServer is not null)
            SetChooseServerInfo(bestServer);
    }

    /// <summary>
    /// Loads the saved login data. Returns true if one of the used servers still exists under the same name.
    /// </summary>
    public bool LoadCookie()
    {
        Clear();
        strCurrentUserName = Prefs.Get(KeyUserName, "");
        strCurrentPassword = Credentials.Get(KeyPassword) ?? "";
        LoadLastLoginSvrId();
        if (LastSvrIDList.Count == 0)
            return false;
        strCurrentSvrIP = Load(KeyServerIP);
        foreach (var id in LastSvrIDList)
        {
            var name = Load(KeyLastServer + id);
            foreach (var server in Servers)
            {
                if (server.ID != id || name.Length > 0 && name != server.Name)
                    continue;
                SetChooseServerInfo(server);
                return true;
            }
        }
        return false;
    }

    /// <summary>Loads the list of servers that the current account has used.</summary>
    public void LoadLastLoginSvrId()
    {
        LastSvrIDList.Clear();
        if (Load(strCurrentUserName + KeyLastServerID) is not { Length: > 0 } ids)
            return;
        LastSvrIDList.AddRange(ids.Split(Separator));
        foreach (var id in LastSvrIDList)
            if (Load(KeyLastServer + id) is { Length: > 0 } name)
                LastSvrIDDic[id] = name;
    }

    /// <summary>Puts a server first in the list of those that the account has used.</summary>
    public void InsertLastLoginSvrId(string id, string name)
    {
        LastSvrIDList.Remove(id);
        LastSvrIDList.Insert(0, id);
        LastSvrIDDic[id] = name;
    }

    /// <summary>Saves the account, its password and the servers that it has used on the device.</summary>
    public void SaveAccountInfoByCookie()
    {
        Prefs.Set(KeyUserName, strCurrentUserName);
        // Don't overwrite the saved password with an empty one, because the keyring may not have returned the password
        // yet.
        if (strCurrentPassword.Length > 0)
            Credentials.Set(KeyPassword, strCurrentPassword);
        Save(KeyServerIP, strCurrentSvrIP);
        foreach (var id in LastSvrIDList)
            if (LastSvrIDDic.TryGetValue(id, out var name))
                Save(KeyLastServer + id, name);
        Save(strCurrentUserName + KeyLastServerID, string.Join(Separator, LastSvrIDList));
        // Clear the list for all accounts that an older version may have saved.
        Save(KeyLastServerID, "");
        Prefs.Save();
    }

    /// <summary>Changes the account. An empty argument keeps the previous value.</summary>
    public void ChangeAccount(string userName, string password)
    {
        if (userName == strCurrentUserName && password == strCurrentPassword)
            return;
        if (userName.Length > 0)
            strCurrentUserName = userName;
        if (password.Length > 0)
            strCurrentPassword = password;
        LoadLastLoginSvrId();
    }

    /// <summary>Sets the server that the player has chosen.</summary>
    public void SetChooseServerInfo(ServerInfo server)
    {
        strCurrentSvrIP = server.IP;
        SvrPort = server.Port;
        strCurrentSvrID = server.ID;
        strLastLoginSvrName = server.Name;
        newSvrStyle = server.NewService;
        svrState = server.State;
    }

    /// <summary>Updates the state of the chosen server from the list of servers.</summary>
    public void UpdateServerState()
    {
        foreach (var server in Servers)
            if (server.ID == strCurrentSvrID)
                svrState = server.State;
    }

    static string Load(string key) => Helper.Sdk.Aided.GetDataFromDevice(key, "");

    static void Save(string key, string value) => Helper.Sdk.Aided.SaveDataToDevice(key, value, isUpdate: true);
}
