namespace Common;

/// <summary>Whether the ruins are open. They open twice a day, and each time is announced in advance.</summary>
public enum RuinsPhase
{
    /// <summary>The ruins are closed, and open later today.</summary>
    Closed,

    /// <summary>The ruins open within ten minutes.</summary>
    Soon,
    Open,

    /// <summary>The ruins have closed for today.</summary>
    Over,
}

/// <summary>The hours in which players can fight for the ruins, in the server's local time.</summary>
public static class RuinsHours
{
    /// <summary>The name of the game setting with the hours in which the ruins are open.</summary>
    public const string Setting = "RuinsBattleTime";

    /// <summary>The era from which the ruins open.</summary>
    public const int FirstEra = 2;

    /// <summary>
    /// The time between the end of a player's stay and the city's return, in which the client tells the player that the
    /// stay is over.
    /// </summary>
    public const int FarewellSeconds = 2;

    /// <summary>How long a city can stay in the ruins, unless they close earlier.</summary>
    const int StaySeconds = 1800;

    const int AnnouncedBefore = 600;

    /// <summary>
    /// Returns whether a player's city can move into this kind of town, while the ruins are open and no other player
    /// lives there.
    /// </summary>
    public static bool CanCityMoveTo(int town) =>
        (CityType)town is CityType.CONF_CITY_TYPE_C_2 or CityType.CONF_CITY_TYPE_C_3;

    /// <summary>
    /// Returns the time from which the stay of a player counts who moves to the ruins now. For late players it is
    /// earlier, so that their stay ends when the ruins close.
    /// </summary>
    public static long StartOfStay(long now, long closingTime) => Math.Min(now, closingTime - StaySeconds);

    public static long EndOfStay(long start) => start + StaySeconds;

    /// <summary>
    /// Returns whether a player has already taken part in the present battle. A player can't join it twice.
    /// </summary>
    /// <param name="closingTime">When the ruins close or closed that the player joined last.</param>
    public static bool HasFought(long closingTime, long now) => closingTime >= now;

    /// <summary>Returns whether the ruins are open at a time of the day.</summary>
    /// <param name="setting">Start and end of both openings, between semicolons.</param>
    /// <param name="time">Seconds since midnight.</param>
    /// <param name="remainingSeconds">Receives the seconds until the ruins open or close. 0 while they are closed and
    /// don't open soon.</param>
    public static RuinsPhase At(string setting, long time, out long remainingSeconds)
    {
        remainingSeconds = 0;
        if (setting.Split(';') is not { Length: 4 } times)
            return RuinsPhase.Closed;
        for (var i = 0; i < times.Length; i += 2)
        {
            if (DayTime.Seconds(times[i]) is not { } opens || DayTime.Seconds(times[i + 1]) is not { } closes)
                return RuinsPhase.Closed;
            if (time < opens - AnnouncedBefore)
                return RuinsPhase.Closed;
            if (time >= closes)
                continue;
            remainingSeconds = time < opens ? opens - time : closes - time;
            return time < opens ? RuinsPhase.Soon : RuinsPhase.Open;
        }
        return RuinsPhase.Over;
    }
}
