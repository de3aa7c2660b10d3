namespace Server;

/// <summary>The world's time: real, or moved by a test.</summary>
public sealed class Clock
{
    /// <summary>20 minutes past two the day changes.</summary>
    const int DayBegins = 8400, SecondsOfDay = 86400;

    long moved;

    /// <summary>Seconds since 1970, UTC.</summary>
    public long Now => Stopped ?? DateTimeOffset.UtcNow.ToUnixTimeSeconds() + moved;

    /// <summary>The number of today, as players count days.</summary>
    public long Day => (Now + (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(Now)).TotalSeconds - DayBegins) / SecondsOfDay;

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
}
