namespace Common;

/// <summary>Whether the ruins are open. Twice a day they are, and each time is announced before.</summary>
public enum RuinsPhase { Closed, Soon, Open, Over }

/// <summary>When lords may fight for the ruins, by the server's clock on the wall.</summary>
public static class RuinsHours
{
    public const string Setting = "RuinsBattleTime";
    /// <summary>The first era that has some.</summary>
    public const int FirstEra = 2;
    /// <summary>So long a city stays there, and no longer than they are open.</summary>
    public const int StaySeconds = 1800;
    const int AnnouncedBefore = 600;

    /// <summary>Whether a city can move in there, while the ruins are open and nobody lives there.</summary>
    public static bool TakesIn(int town) => town is AreaKind.SmallestCity + 2 or AreaKind.SmallestCity + 3;

    /// <param name="setting">Start and end of both openings.</param>
    /// <param name="time">In seconds since midnight.</param>
    /// <param name="left">Until they open or close.</param>
    public static RuinsPhase At(string setting, long time, out long left)
    {
        left = 0;
        if (setting.Split(';') is not { Length: 4 } times) return RuinsPhase.Closed;
        for (var i = 0; i < times.Length; i += 2)
        {
            if (DayTime.Seconds(times[i]) is not { } start || DayTime.Seconds(times[i + 1]) is not { } end) return RuinsPhase.Closed;
            if (time < start - AnnouncedBefore) return RuinsPhase.Closed;
            if (time >= end) continue;
            left = time < start ? start - time : end - time;
            return time < start ? RuinsPhase.Soon : RuinsPhase.Open;
        }
        return RuinsPhase.Over;
    }
}
