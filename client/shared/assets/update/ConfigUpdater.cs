namespace Ordovan.GameLogic.Guide;

/// <summary>
/// The download of the game's settings from the update server: platform, channel, server list, notices and shop list.
/// <c>server/WebFiles.cs</c> answers these requests. The log shows normal progress as warnings, too.
/// </summary>
public sealed class ConfigUpdater : Component
{
    /// <summary>The parts of the configuration that the client loads before the login.</summary>
    public enum ConfigEnum
    {
        /// <summary>The list of products that are sold for money.</summary>
        ShopData,

        /// <summary>The settings of the platform and the sales channel.</summary>
        ConfigData,

        /// <summary>
        /// The list of game servers. If it can't be loaded, the client uses the list that it saved last time.
        /// </summary>
        ServerData,

        /// <summary>The notices that the login shows.</summary>
        NoticeData,
    }

    /// <summary>The number of retries before the player sees an error message.</summary>
    const int MAXCOUNT = 1;

    /// <summary>
    /// Seconds to wait for the server list when one was saved earlier. New players have none and get more time,
    /// otherwise a slow server would lock them out.
    /// </summary>
    const float UPDATEMAX = 1.5f;

    readonly bool[] ConfigStateLoaded = new bool[Enum.GetValues<ConfigEnum>().Length];
    Action? gameConfigLoadCallback;
    WebStreamLoader webStreamLoader = null!;
    bool mIsServerComplete = true;
    bool hasServerAnswered;
    float requestTime;
    float timeout;

    public bool bConfigLoaded => Array.TrueForAll(ConfigStateLoaded, loaded => loaded);

    /// <summary>Downloads the settings that are needed to start the game.</summary>
    /// <param name="callback">Runs once, when everything is loaded. If a part fails, the player is asked whether to
    /// retry.</param>
    public void LoadUpadaterConfigFile(Action callback)
    {
        gameConfigLoadCallback = callback;
        if (Config.bSettedChannelConfig)
            LoadCustomInfo();
        else
            Load("RemoteResDownloadFailed", GetConfigAddress, text =>
            {
                Config.SetUpdateGuideInfo(text);
                LoadCustomInfo();
            });
    }

    /// <summary>Returns the address of the platform configuration.</summary>
    /// <param name="bDomain">Whether to use the server's domain name instead of its IP address.</param>
    public static string GetConfigAddress(bool bDomain) => Config.GetPlatformConfig(bDomain);

    /// <summary>Returns the address of the file with the custom information.</summary>
    /// <param name="bDomain">Whether to use the server's domain name instead of its IP address.</param>
    public static string GetCustomInfoXMLPath(bool bDomain) =>
        $"{Config.GetResServerPath(bDomain)}/Config/{SettingsFiles.CustomInfo}";

    static string GetNoticePath(bool bDomain) =>
        $"{Config.GetResServerPath(bDomain)}/{Config.strNoticeName}{Language.LanguageVersion}.xml";

    static string GetShopPath(bool bDomain) => $"{Config.GetResServerPath(bDomain)}/Config/{SettingsFiles.ShopList}";

    /// <summary>
    /// Reloads the notices for a player who returns to the login. The old notices stay if the server doesn't answer.
    /// </summary>
    public static void RefreshNotices(Action<string> back) =>
        WebStreamLoader.Instance.ReadStream(GetNoticePath(bDomain: true), (_, status, content, _) =>
        {
            if (status == WebLoadStatus.WLS_SUCCESS)
                back(content);
        });

    protected override void WhenCreated() => webStreamLoader = WebStreamLoader.Instance;

    protected override void WhenFrame()
    {
        if (mIsServerComplete)
            return;
        if (Time.RealNow - requestTime >= timeout)
        {
            LogHelper.LogWarning("The server status waiting too long... start http load.");
            ServerStateListner();
        }
        else if (hasServerAnswered)
        {
            var servers = ServerStateManager.GetInstance();
            LogHelper.LogWarning(
                servers.dataIsReady ? "The list of servers has come." : "The list of servers did not come."
            );
            if (servers.dataIsReady)
                servers.SaveLocalServerList();
            ServerStateListner();
        }
    }

    void LoadCustomInfo() => Load("CustomInfoError", GetCustomInfoXMLPath, text =>
        {
            Config.SetCustomInfoList(text);
            API.GameTime.InitFpsInfo();
            Config.mbEnableCatcher = Config.IsOn("EnableCatcher");
            Config.bisOpenCommentValue = Config.IsOn("AppStoreCommentModel");
            ConfigDownLoadOk(ConfigEnum.ConfigData);
            RequestServerState(ServerStateManager.HasLocalServerList ? UPDATEMAX : WebStreamLoader.Timeout);
            LoadNotices();
        });

    void LoadNotices() => Load("CustomInfoError", GetNoticePath, text =>
        {
            Config.SetServerNotice(text);
            ConfigDownLoadOk(ConfigEnum.NoticeData);
            LoadShopList();
        });

    void LoadShopList() => Load("CustomInfoError", GetShopPath, text =>
        {
            Helper.shopHelper.InitShopData(text);
            ConfigDownLoadOk(ConfigEnum.ShopData);
        });

    /// <summary>
    /// Asks for the list of game servers. Without an answer after <paramref name="timeout"/> seconds, the saved list is
    /// used.
    /// </summary>
    void RequestServerState(float timeout)
    {
        mIsServerComplete = false;
        hasServerAnswered = false;
        requestTime = Time.RealNow;
        this.timeout = timeout;
        ServerStateManager.GetInstance().RequestServerState(() => hasServerAnswered = true);
    }

    /// <summary>
    /// Ends the wait for the list of game servers. If it hasn't arrived, the saved list is used. Without one, the
    /// player can retry or quit.
    /// </summary>
    void ServerStateListner()
    {
        mIsServerComplete = true;
        var servers = ServerStateManager.GetInstance();
        if (servers.dataIsReady || servers.ReadLocalServerList())
            ConfigDownLoadOk(ConfigEnum.ServerData);
        else
            GuideUI.Instance.ShowMBox(
                GuideUI.RetryExitBox,
                LaunchInfo.GetUdpateLangage("sdf"), // "The list of game servers could not be read. Please…"
                () => RequestServerState(WebStreamLoader.Timeout),
                API.Quit
            );
    }

    /// <summary>Marks a part of the configuration as loaded. Continues the start when all parts are.</summary>
    void ConfigDownLoadOk(ConfigEnum part)
    {
        LogHelper.LogWarning("SetConfigLoaded : ", part);
        ConfigStateLoaded[(int)part] = true;
        if (bConfigLoaded)
            gameConfigLoadCallback?.Invoke();
    }

    /// <summary>Downloads a text. If that fails, players can retry or quit.</summary>
    /// <param name="errorKey">The text key of the message for unknown errors.</param>
    /// <param name="getAddress">Returns the address with the server's domain name for true, and the one with its IP
    /// address for false.</param>
    void Load(string errorKey, Func<bool, string> getAddress, Action<string> onLoaded)
    {
        var domainAddress = getAddress(true);
        LogHelper.LogWarning("ConfigUpdater::Load ", domainAddress);
        new LoadUnNecessaryConfig(webStreamLoader, LaunchInfo.GetUdpateLangage(errorKey), MAXCOUNT).Load(
            domainAddress,
            getAddress(false),
            (_, _, text, _) => onLoaded(text)
        );
    }
}
