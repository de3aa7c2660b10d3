namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The clocks of the game: seconds since the start, for delays, and the time of the game server, for everything that it
/// schedules. A new instance is created at each start and doesn't know the server time until the first answer.
/// </summary>
public sealed partial class GameTime
{
    /// <summary>
    /// The ticks to add to those of the device's clock for the server time. The result counts from 1970, while the
    /// device's clock counts from the year 1.
    /// </summary>
    static long compareTimeTicks;

    /// <summary>
    /// The server time at which the application started, in milliseconds since 1601. UTC, unlike
    /// <see cref="ServerComputerTime"/>.
    /// </summary>
    static long ServerMilliSecondOffset;

    /// <summary>
    /// The time in the server's time zone at which the application started, in milliseconds since 1601.
    /// </summary>
    static long ServerComputerTime;

    static GameTime() =>
        StaticState.OnReset(() =>
        {
            WallClock = () => DateTime.UtcNow;
            UseLocalTime();
        });

    public GameTime()
    {
        UseLocalTime();
        Reset();
    }

    /// <summary>The device's clock in UTC. Tests can replace it.</summary>
    public static Func<DateTime> WallClock { get; set; } = () => DateTime.UtcNow;

    /// <summary>Real seconds since the application started.</summary>
    public static float Time => Engine.Time.RealNow;

    // ---------- server time

    /// <summary>The server time in seconds since 1970. All end times and schedules of the game refer to it.</summary>
    public static long GetServerTimestamp => (long)GetDoubleServerTimestamp;

    /// <summary>The server time in seconds since 1970, with fractions.</summary>
    public static double GetDoubleServerTimestamp =>
        (WallClock().Ticks + compareTimeTicks) / (double)TimeSpan.TicksPerSecond;

    /// <summary>The present date and time in the server's time zone, not in that of the device.</summary>
    public static DateTime GetLocalDataTime => ServerTime.Epoch.AddMilliseconds(ServerComputerTime + Uptime);

    /// <summary>Seconds since midnight in the server's time zone.</summary>
    public static int PassedTodaySeconds => (int)GetLocalDataTime.TimeOfDay.TotalSeconds;

    /// <summary>Returns how many seconds the server's time zone is ahead of UTC.</summary>
    public static long GetServerTimeZoneOffset() =>
        (ServerComputerTime - ServerMilliSecondOffset) / TimeSpan.MillisecondsPerSecond;

    /// <summary>Returns the date and time in the server's time zone.</summary>
    /// <param name="timestamp">Seconds since 1970, UTC.</param>
    public static DateTime ConvertSecsToServerDataTime(long timestamp) =>
        DateTime.UnixEpoch.AddSeconds(timestamp + GetServerTimeZoneOffset());

    /// <summary>Sets the server time from the server's answer.</summary>
    /// <param name="ServerTime">Seconds since 1970, UTC.</param>
    /// <param name="ServerMilliSecond">Milliseconds since 1601, UTC.</param>
    /// <param name="ServerMilliSecondOverseas">Milliseconds since 1601 in the server's time zone.</param>
    public void CorrectLocalTime(long ServerTime, long ServerMilliSecond, long ServerMilliSecondOverseas)
    {
        // Keep the milliseconds: with whole seconds the clock, and every march, would jump by up to a second at each
        // sync.
        compareTimeTicks =
            ServerTime * TimeSpan.TicksPerSecond
            + ServerMilliSecond % TimeSpan.MillisecondsPerSecond * TimeSpan.TicksPerMillisecond
            - WallClock().Ticks;
        ServerMilliSecondOffset = ServerMilliSecond - Uptime;
        ServerComputerTime = ServerMilliSecondOverseas - Uptime;
        API.RedPoint?.Update();
    }

    static long Uptime => (long)(Time * TimeSpan.MillisecondsPerSecond);

    /// <summary>Uses the device's own time until the server has sent its time.</summary>
    static void UseLocalTime()
    {
        var now = WallClock();
        compareTimeTicks = -DateTime.UnixEpoch.Ticks;
        ServerMilliSecondOffset = (long)(now - ServerTime.Epoch).TotalMilliseconds - Uptime;
        ServerComputerTime = ServerMilliSecondOffset + (long)TimeZoneInfo.Local.GetUtcOffset(now).TotalMilliseconds;
    }

    // ---------- not in use

    /// <summary>The server time in milliseconds since 1601, UTC.</summary>
    public static long ServerUtcTime => ServerMilliSecondOffset + Uptime;

    /// <summary>Converts a server timestamp to the device's local date and time.</summary>
    public static DateTime ConvertSecsToDateTime(long timestamp) =>
        DateTime.UnixEpoch.AddSeconds(timestamp).ToLocalTime();
}
