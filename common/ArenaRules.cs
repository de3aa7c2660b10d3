namespace Common;

/// <summary>The hours of a day in the arena.</summary>
public enum BattleTimeState
{
    /// <summary>Nobody has set them.</summary>
    None,
    /// <summary>Its gates are still closed.</summary>
    State1,
    /// <summary>Armies fight.</summary>
    State2,
    /// <summary>The judges reckon.</summary>
    State3,
    /// <summary>It is over for the day.</summary>
    State4,
}

/// <summary>What a player is in the arena, today or tomorrow.</summary>
public enum BattleState
{
    None, State1,
    /// <summary>He has signed up.</summary>
    State2,
    /// <summary>His fights of the day are over.</summary>
    State3,
}

/// <summary>When the arena is open, in seconds after midnight.</summary>
public sealed record ArenaHours(int Opens, int Closes, int Rests)
{
    public const string Setting = "ArenaBattleTime";
    const int Day = 86400;

    /// <param name="text">Three times, as "08:00:00;20:00:00;20:30:00".</param>
    public static ArenaHours? Read(string text) =>
        text.Split(';').Select(DayTime.Seconds).ToList() is [{ } opens, { } closes, { } rests] ? new(opens, closes, rests) : null;

    /// <param name="second">Of the day.</param>
    /// <param name="left">Seconds until it changes.</param>
    public BattleTimeState At(int second, out int left)
    {
        var (state, end) = second < Opens ? (BattleTimeState.State1, Opens)
            : second < Closes ? (BattleTimeState.State2, Closes)
            : second < Rests ? (BattleTimeState.State3, Rests)
            : (BattleTimeState.State4, Opens + Day);
        left = end - second;
        return state;
    }

    /// <summary>Seconds until the gates open the next time.</summary>
    public int ToOpening(int second) => second < Opens ? Opens - second : Opens + Day - second;
}

/// <summary>What a fight in the arena is worth.</summary>
public static class ArenaRules
{
    /// <summary>Whoever beats a stronger army than his own wins so many points more.</summary>
    public static int BonusOf(int own, int enemy)
    {
        const float least = 0.2f, most = 0.6f;
        return own <= 0 || enemy <= own ? 0 : (int)(Math.Min(most, (float)(enemy - own) / own + least) * enemy);
    }
}
