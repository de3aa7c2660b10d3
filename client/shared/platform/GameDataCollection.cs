namespace Ordovan.Core.Helpers;

/// <summary>Steps whose duration is measured.</summary>
public enum DataCollectionEvent
{
    /// <summary>
    /// The time in the background, until the player returns to the game. It is also reported once at the start.
    /// </summary>
    enter_forward,

    /// <summary>The time in the foreground, until the player leaves the game for a while.</summary>
    enter_back,
    activation,
    game_launch,
    resource_update,

    /// <summary>The loading of the game's resources at the start.</summary>
    resource_load,

    /// <summary>The creation of the player. Its time counts from the start of the program.</summary>
    create_role,
    login,

    /// <summary>The way from the login into the game.</summary>
    enter_game,
    quit_game,
    offline,
    play_movie,

    /// <summary>The way to the login, despite the name. Its time counts from the start of the program.</summary>
    register,
}

/// <summary>The events that are reported to advertisers if the sales channel requires it.</summary>
public static class MediaCollectType
{
    public const string CREATE_ROLE = "1";

    /// <summary>The program has been started. Reported at each start, not only at the first one.</summary>
    public const string ACTIVATION = "2";

    /// <summary>Not in use: the opening film has been played.</summary>
    public const string PLAY_MOVIE = "3";

    /// <summary>
    /// The game's files are up to date and loaded. Reported at each start, even without an update.
    /// </summary>
    public const string RESOURCE_UPDATE = "4";

    /// <summary>
    /// The player has pressed the button to log in, or has returned to the game from the background.
    /// </summary>
    public const string REGISTER = "5";
}

/// <summary>
/// The measurement of how long the player's way into the game takes. The steps are reported to the platform's SDK.
/// </summary>
public sealed class GameDataCollection : Singleton<GameDataCollection>
{
    const string ActivationKey = "Activation";

    readonly Dictionary<DataCollectionEvent, DateTime> mdicCollectDataTimes = [];
    int serverId;
    string serverIp = "";
    string account = "";
    string roleName = "";
    bool bLaunch;
    bool bEnterGame;
    bool bLogin;

    /// <summary>
    /// Sets the server and the role for later reports. Despite its name, it collects and sends nothing.
    /// </summary>
    public void DataCollect(int serverId, string serverIp, string account, string roleName)
    {
        LogHelper.Log(
            "============DataCollect:serverId :",
            serverId,
            "serverIp :",
            serverIp,
            "account :",
            account,
            "roleName :",
            roleName
        );
        this.serverId = serverId;
        this.serverIp = serverIp;
        this.account = account ?? "";
        this.roleName = roleName ?? "";
    }

    /// <summary>Starts to measure the duration of a step.</summary>
    public void StartCollect(DataCollectionEvent type) => mdicCollectDataTimes[type] = DateTime.Now;

    /// <summary>
    /// Reports the time since the last start of a step. A step can end several times without being started again.
    /// </summary>
    public void EndCollect(DataCollectionEvent type, bool result)
    {
        if (mdicCollectDataTimes.TryGetValue(type, out var start))
            SubmitToServer(type, (int)(DateTime.Now - start).TotalMilliseconds, result);
    }

    /// <summary>
    /// Reports a step to the platform's SDK, to its advertising statistics if these are switched on, or to both.
    /// </summary>
    /// <param name="intervalTime">The duration of the step in milliseconds.</param>
    public void SubmitToServer(DataCollectionEvent type, int intervalTime, bool result)
    {
        var track = Helper.Sdk.Track;
        // The lines in the log name the step in Chinese, after the words for "data collection".
        switch (type)
        {
            case DataCollectionEvent.enter_forward:
                track.MobileTrackActionOnStart();
                if (Config.bNeedDataCollect)
                    track.AdsTrackOnStart(Media, account, Config.gameId);
                LogHelper.LogWarning("数据采集-->进入前台", Config.bNeedDataCollect, Media, account, Config.gameId);
                break;
            case DataCollectionEvent.enter_back:
                track.MobileTrackActionOnStop();
                if (Config.bNeedDataCollect)
                    track.AdsTrackOnStop(Media, account, Config.gameId);
                LogHelper.LogWarning("数据采集-->进入后台", Config.bNeedDataCollect, Media, account, Config.gameId);
                break;
            case DataCollectionEvent.activation:
                ReportActivation();
                break;
            case DataCollectionEvent.game_launch when !bLaunch:
                LogHelper.LogWarning("数据采集-->启动0");
                bLaunch = true;
                track.MobileTrackActionLaunch();
                LogHelper.LogWarning("数据采集-->启动1");
                break;
            case DataCollectionEvent.resource_update when result:
                TrackAdEvent(MediaCollectType.RESOURCE_UPDATE);
                track.MobileTrackUpdateResSuccess();
                LogHelper.LogWarning("数据采集-->资源更新");
                break;
            case DataCollectionEvent.resource_load:
                track.MobileTrackActionLoadResource(result, intervalTime);
                LogHelper.LogWarning("数据采集-->资源加载完成");
                break;
            case DataCollectionEvent.create_role:
                TrackAdEvent(MediaCollectType.CREATE_ROLE);
                track.MobileTrackActionCreateRole(roleName, result, intervalTime);
                LogHelper.LogWarning("数据采集-->创建角色");
                break;
            case DataCollectionEvent.login when !result || !bLogin:
                bLogin = result;
                track.MobileTrackActionLogin(account, roleName, serverId, serverIp, result, intervalTime);
                LogHelper.LogWarning(result ? "数据采集-->登录成功" : "数据采集-->登录失败");
                break;
            case DataCollectionEvent.enter_game when !bEnterGame:
                bEnterGame = true;
                track.MobileTrackEnterGame();
                LogHelper.LogWarning("数据采集-->进入游戏");
                break;
            case DataCollectionEvent.quit_game:
                bEnterGame = false;
                track.MobileTrackActionExit(intervalTime);
                LogHelper.LogWarning("数据采集-->退出游戏");
                break;
            case DataCollectionEvent.offline:
                track.MobileTrackActionOffLine(intervalTime);
                mdicCollectDataTimes.Remove(type);
                LogHelper.LogWarning("数据采集-->离线采集");
                break;
            case DataCollectionEvent.play_movie:
                TrackAdEvent(MediaCollectType.PLAY_MOVIE);
                LogHelper.LogWarning("数据采集-->播放开头CG");
                break;
            case DataCollectionEvent.register:
                TrackAdEvent(MediaCollectType.REGISTER);
                LogHelper.LogWarning("数据采集-->广告采集，打开注册面板");
                break;
        }
    }

    void ReportActivation()
    {
        Helper.Sdk.Track.MobileTrackActionActivate();
        LogHelper.LogWarning("数据采集-->中心激活事件");
        if (!Config.bNeedDataCollect)
            return;
        const string message = "数据采集-->广告采集激活事件";
        LogHelper.LogWarning(message, MediaCollectType.ACTIVATION, Media, account, Config.gameId);
        TrackAdEvent(MediaCollectType.ACTIVATION);
        LogHelper.LogWarning(message);
        Prefs.Set(ActivationKey, 1);
    }

    static string Media => Config.mediaId ?? "";

    void TrackAdEvent(string eventid)
    {
        if (Config.bNeedDataCollect)
            Helper.Sdk.Track.AdsTrackEvent(eventid, Media, account, Config.gameId);
    }
}
