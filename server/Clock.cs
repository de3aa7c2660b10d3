using Common;

namespace Server;

/// <summary>The world's time: real, or set by a test.</summary>
public sealed class Clock
{
    /// <summary>
    /// The largest number of days that can have passed since the last run. If the computer's clock shows more, it
    /// counts as wrong.
    /// </summary>
    const int MaxDaysAbsent = 30;

    /// <summary>Days between the first day that is counted, a Thursday, and the Monday before it.</summary>
    const int DaysBeforeMonday = 3;

    /// <summary>Seconds by which <see cref="Advance"/> has moved the running clock.</summary>
    long advanced;

    /// <summary>Seconds by which the world's time differs from a computer's clock that is wrong.</summary>
    long correction;

    /// <summary>The part of the present second that has passed, for <see cref="Run"/>.</summary>
    double secondPart;

    /// <summary>
    /// The time at which the clock is stopped, or null while it runs. A stopped clock doesn't follow the computer's
    /// clock, but is moved by <see cref="Advance"/> and <see cref="Run"/>.
    /// </summary>
    public long? Stopped { get; set; }

    /// <summary>
    /// Raised after <see cref="Advance"/> or <see cref="Run"/> has moved the clock, to finish what is due by now.
    /// </summary>
    public event Action? Advanced;

    // ---------- reading the time

    /// <summary>The world's time in seconds since 1970, UTC.</summary>
    public long Now => Milliseconds / 1000;

    /// <summary>The world's time in milliseconds since 1970, UTC. A stopped clock only has whole seconds.</summary>
    public long Milliseconds =>
        Stopped * 1000 ?? DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + (advanced + correction) * 1000;

    /// <summary>The server's local date and time.</summary>
    public DateTime LocalTime => DateTimeOffset.FromUnixTimeSeconds(Now).ToLocalTime().DateTime;

    /// <summary>The number of today, as the game counts days.</summary>
    public long Day => DayOf(Now);

    public static long DayOf(long moment) => ServerDays.Of(moment, UtcOffsetAt(moment));

    /// <summary>Returns when a day began or will begin, in seconds since 1970.</summary>
    public static long StartOf(long day)
    {
        var start = ServerDays.Began(day, UtcOffsetAt(day * ServerDays.Seconds));
        // Summer time can begin or end between midnight UTC and this moment.
        var correctedStart = ServerDays.Began(day, UtcOffsetAt(start));
        return DayOf(correctedStart) == day ? correctedStart : start;
    }

    public static long WeekOf(long day) => (day + DaysBeforeMonday) / 7;

    public static long FirstDayOf(long week) => week * 7 - DaysBeforeMonday;

    /// <summary>Returns by how many seconds the server's local time is ahead of UTC.</summary>
    static long UtcOffsetAt(long moment) =>
        (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(moment)).TotalSeconds;

    // ---------- moving the clock

    public void Advance(long seconds)
    {
        if (Stopped is { } now)
            Stopped = now + seconds;
        else
            advanced += seconds;
        Advanced?.Invoke();
    }

    /// <summary>
    /// Lets a stopped clock run on by the duration of a frame. The world's time moves by whole seconds.
    /// </summary>
    public void Run(double seconds)
    {
        for (secondPart += seconds; secondPart >= 1; secondPart--)
        {
            Stopped++;
            Advanced?.Invoke();
        }
    }

    /// <summary>
    /// Corrects the world's time while the computer's clock is wrong. If that clock is behind, the world stays at its
    /// last day, because everything in it would otherwise wait until that day comes again. If it is far ahead, the
    /// world only moves on by the longest absence. The correction is made of whole days, which keeps the time of day,
    /// and ends as soon as the computer's clock is right again.
    /// </summary>
    /// <param name="lastDay">The last day that began in the world.</param>
    /// <param name="isStart">Whether the server is starting. A stopped clock is only checked then, because tests move
    /// it on purpose.</param>
    /// <returns>The number of days by which the clock was corrected now.</returns>
    public long ContinueFrom(long lastDay, bool isStart = false)
    {
        // A difference of one day is normal, because a new day can begin between two checks.
        if (Day - lastDay is >= -1 and <= 1 || Stopped is not null && !isStart)
            return 0;
        var daysByComputer = Day - lastDay - correction / ServerDays.Seconds;
        var correctedDays = 0L;
        if (daysByComputer < -1)
            correctedDays = -daysByComputer;
        else if (daysByComputer > MaxDaysAbsent)
            correctedDays = MaxDaysAbsent - daysByComputer;
        if (Stopped is { } now)
            Stopped = now + correctedDays * ServerDays.Seconds;
        else
            correction = correctedDays * ServerDays.Seconds;
        return correctedDays;
    }
}
