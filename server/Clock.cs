using Common;

namespace Server;

/// <summary>The world's time: real, or moved by a test.</summary>
public sealed class Clock
{
    /// <summary>The longest absence of which the world believes the computer's clock, in days.</summary>
    const int LongestAbsence = 30;

    long moved, corrected;

    /// <summary>Seconds since 1970, UTC.</summary>
    public long Now => Milliseconds / 1000;

    /// <summary>The same moment more exactly. A clock that stands, stands at full seconds.</summary>
    public long Milliseconds => Stopped * 1000 ?? DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + (moved + corrected) * 1000;

    /// <summary>
    /// A computer's clock can be years off for an evening. Behind its own time the world would wait for years, so it never goes back, and
    /// ahead only as far as an absence lasts. It is moved by whole days, which leaves each hour where it was, and only as long as
    /// the clock is wrong.
    /// </summary>
    /// <param name="last">The last day that began in the world.</param>
    /// <param name="isStart">A clock that stands is looked at then alone: whoever moves it knows what he does.</param>
    /// <returns>By how many days the computer's clock was corrected anew.</returns>
    public long GoOnFrom(long last, bool isStart = false)
    {
        // Just before midnight, a second more or less is a day.
        if (Day - last is >= -1 and <= 1 || Stopped is not null && !isStart) return 0;
        var days = Day - last - corrected / ServerDays.Seconds;
        var off = days < -1 ? -days : days > LongestAbsence ? LongestAbsence - days : 0;
        if (Stopped is { } now) Stopped = now + off * ServerDays.Seconds;
        else corrected = off * ServerDays.Seconds;
        return off;
    }

    /// <summary>The number of today, as players count days.</summary>
    public long Day => DayOf(Now);
    public static long DayOf(long moment) =>
        ServerDays.Of(moment, (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(moment)).TotalSeconds);

    /// <summary>The number of this week, which began on Monday.</summary>
    public long Week => WeekOf(Day);
    public static long WeekOf(long day) => (day + DaysBeforeMonday) / 7;
    /// <summary>Days are counted from a Thursday on.</summary>
    const int DaysBeforeMonday = 3;
    public static long FirstDayOf(long week) => week * 7 - DaysBeforeMonday;

    /// <summary>The date and time of the realm.</summary>
    public DateTime OnTheWall => DateTimeOffset.FromUnixTimeSeconds(Now).ToLocalTime().DateTime;

    /// <summary>When a day began, or will begin.</summary>
    public static long Began(long day) =>
        ServerDays.Began(day, (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(day * ServerDays.Seconds)).TotalSeconds);

    /// <summary>Set: time stands still but for <see cref="Advance"/>.</summary>
    public long? Stopped { get; set; }

    /// <summary>Raised after a jump, so that what fell due in between is finished.</summary>
    public event Action? Advanced;

    public void Advance(long seconds)
    {
        if (Stopped is { } now) Stopped = now + seconds;
        else moved += seconds;
        Advanced?.Invoke();
    }

    /// <summary>Lets a clock that stands run on for as long as a frame lasts: each full second is a second of the world.</summary>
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
