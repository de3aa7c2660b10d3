namespace Ordovan.GameLogic.Service;

/// <summary>
/// Requests the server time every 20 seconds, and again after 2 seconds if the answer was slow. Also sends an event
/// when a new day begins.
/// </summary>
public sealed class GameTimeService : BaseService
{
    const string GameTimeKey = "GameTimeService::ServerTime";
    const string GemeTimeAgainKey = "GameTimeService::ServerTimeAgain";
    const float SyncInterval = 20;
    const float RetryDelay = 2;
    static readonly TimeSpan slowAnswer = TimeSpan.FromSeconds(0.5);

    /// <summary>The number of seconds that the server can take to start a new day.</summary>
    const long DayStartSeconds = 2;

    long sendServerTicks;
    long? day;

    protected override void OnStart(VarStore? varStore)
    {
        Receive<ServerTime>(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME, On_Server_Time);
        // Request the time again after the computer has slept, because some clocks stop during that time.
        Listen(EventDefine.ApplicationPause_Change, e =>
        {
            if (e.data?.GetBool(0) == false)
                OnTimerSynchHeart();
        });
        OnTimerSynchHeart();
        Helper.Timer.CreateRepeatTimer(GameTimeKey, SyncInterval, OnTimerSynchHeart);
    }

    protected override void OnStop()
    {
        Helper.Timer.DestroyTimer(GameTimeKey);
        day = null;
    }

    /// <summary>Requests the server time.</summary>
    void OnTimerSynchHeart(VarStore? varStore = null)
    {
        sendServerTicks = GameTime.WallClock().Ticks;
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME);
    }

    void On_Server_Time(ServerTime time)
    {
        API.GameTime.CorrectLocalTime(time.Seconds, time.Milliseconds, time.LocalMilliseconds);
        if (GameTime.WallClock().Ticks - sendServerTicks > slowAnswer.Ticks)
            Helper.Timer.CreateNormalTimer(GemeTimeAgainKey, RetryDelay, OnTimerSynchHeart);
        var previousDay = day;
        day = ServerDays.Of(GameTime.GetServerTimestamp - DayStartSeconds, GameTime.GetServerTimeZoneOffset());
        if (previousDay is not null && previousDay != day)
            API.Event.Send(EventDefine.Day_Begun);
    }
}
