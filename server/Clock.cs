namespace Server;

/// <summary>The world's time: real, or moved by a test.</summary>
public sealed class Clock
{
    long moved;

    /// <summary>Seconds since 1970, UTC.</summary>
    public long Now => Stopped ?? DateTimeOffset.UtcNow.ToUnixTimeSeconds() + moved;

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
