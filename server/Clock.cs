using Common;

namespace Server;

/// <summary>The world's time: real, or set by a test.</summary>
public sealed class Clock
{
    /// <summary>
    /// The most days that the computer's clock may have moved on since the last run. If there are more, the clock is
    /// taken for wrong.
    /// </summary>
    const int MaxDaysAbsent = 30;

    long moved;
    long corrected;

    /// <summary>Seconds since 1970, UTC.</summary>
    public long Now => Milliseconds / 1000;

    /// <summary>Milliseconds since 1970, UTC. A stopped clock only has whole seconds.</summary>
    public long Milliseconds =>
        Stopped * 1000 ?? DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + (moved + corrected) * 1000;

    /// <summary>
    /// Corrects the computer's clock if it is years off, which can happen for an evening. If the world's time went
    /// back, everything in it would wait for years, so it never does, and it never moves ahead by more than the longest
    /// absence. The correction is made of whole days, which keeps the time of day, and ends as soon as the clock is
    /// right again.
    /// </summary>
    /// <param name="last">The last day that began in the world.</param>
    /// <param name="isStart">Whether the server is starting. A stopped clock is only checked then, because tests move
    /// it on purpose.</param>
    /// <returns>The number of days by which the clock was corrected now.</returns>
    public long ContinueFrom(long last, bool isStart = false)
    {
        // A difference of one day is normal, because just before midnight it can be a single second.
        if (Day - last is >= -1 and <= 1 || Stopped is not null && !isStart)
            return 0;
        var days = Day - last - corrected / ServerDays.Seconds;
        var off =
            days < -1 ? -days
            : days > MaxDaysAbsent ? MaxDaysAbsent - days
            : 0;
        if (Stopped is { } now)
            Stopped = now + off * ServerDays.Seconds;
        else
            corrected = off * ServerDays.Seconds;
        return off;
    }

    /// <summary>The number of today, as the game counts days.</summary>
    public long Day => DayOf(Now);

    public static long DayOf(long moment) =>
        ServerDays.Of(
            moment,
            (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(moment)).TotalSeconds
        );

    /// <summary>The number of this week. Weeks begin on Monday.</summary>
    public long Week => WeekOf(Day);

    public static long WeekOf(long day) => (day + DaysBeforeMonday) / 7;

    /// <summary>Days between the first day that is counted, a Thursday, and the Monday before it.</summary>
    const int DaysBeforeMonday = 3;

    public static long FirstDayOf(long week) => week * 7 - DaysBeforeMonday;

    /// <summary>The server's local date and time.</summary>
    public DateTime LocalTime => DateTimeOffset.FromUnixTimeSeconds(Now).ToLocalTime().DateTime;

    /// <summary>Returns when a day began or will begin, in seconds since 1970.</summary>
    public static long StartOf(long day) =>
        ServerDays.Began(
            day,
            (long)
                TimeZoneInfo
                    .Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(day * ServerDays.Seconds))
                    .TotalSeconds
        );

    /// <summary>
    /// The time at which the clock is stopped, or null while it runs. A stopped clock only moves by <see
    /// cref="Advance"/> and <see cref="Run"/>.
    /// </summary>
    public long? Stopped { get; set; }

    /// <summary>Raised after a jump, so that everything that became due in between is finished.</summary>
    public event Action? Advanced;

    public void Advance(long seconds)
    {
        if (Stopped is { } now)
            Stopped = now + seconds;
        else
            moved += seconds;
        Advanced?.Invoke();
    }

    /// <summary>
    /// Lets a stopped clock run on by the duration of a frame. The world's time moves by whole seconds.
    /// </summary>
    public void Run(double seconds)
    {
        for (part += seconds; part >= 1; part--)
        {
            Stopped++;
            Advanced?.Invoke();
        }
    }

    double part;
}
