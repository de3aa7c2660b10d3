namespace Common;

/// <summary>
/// The phases of a day in the arena. The game's design only numbers them, so each has a second name, which the code
/// uses.
/// </summary>
public enum BattleTimeState
{
    /// <summary>No opening hours are set.</summary>
    None,
    State1,
    State2,
    State3,
    State4,

    /// <summary>The arena has not opened yet.</summary>
    BeforeOpening = State1,

    /// <summary>Armies can fight.</summary>
    Open = State2,

    /// <summary>The fights are over, and the results of the day are being computed.</summary>
    Judging = State3,

    /// <summary>The arena is closed until the next day.</summary>
    Closed = State4,
}

/// <summary>
/// Whether a player has signed up for a day in the arena, and whether their fights are over. The game's design only
/// numbers these states, so the code uses their second names.
/// </summary>
public enum BattleState
{
    /// <summary>The player hasn't signed up.</summary>
    None,

    /// <summary>Not in use.</summary>
    State1,
    State2,
    State3,

    /// <summary>The player has signed up.</summary>
    SignedUp = State2,

    /// <summary>The player's fights of the day are over.</summary>
    Finished = State3,
}

/// <summary>The step that the player can take in the arena at the moment.</summary>
public enum ArenaStep
{
    /// <summary>The player can take no step in the arena at the moment.</summary>
    None,

    /// <summary>The player can sign up.</summary>
    SignUp,

    /// <summary>The arena is open, and the player can fight.</summary>
    Fight,

    /// <summary>The player has signed up, but the arena isn't open yet.</summary>
    WaitForOpening,

    /// <summary>The arena is closed while the server works out the results.</summary>
    WaitForResults,
}

/// <summary>The opening hours of the arena, in seconds after midnight.</summary>
/// <param name="ResultsReady">The time from which the results of the day are ready.</param>
public sealed record ArenaHours(int Opens, int Closes, int ResultsReady)
{
    /// <summary>
    /// The setting with the times at which the arena opens and closes, and at which results are ready.
    /// </summary>
    public const string Setting = "ArenaBattleTime";

    /// <summary>Reads the opening hours from the game's setting. Returns null if it is invalid.</summary>
    /// <param name="text">Three times of the day, such as "08:00:00;20:00:00;20:30:00".</param>
    public static ArenaHours? Read(string text) =>
        text.Split(';').Select(DayTime.Seconds).ToList() is [{ } opens, { } closes, { } resultsReady]
            ? new(opens, closes, resultsReady)
            : null;

    /// <summary>Returns the phase of the arena's day at a time.</summary>
    /// <param name="secondOfDay">Seconds after midnight.</param>
    /// <param name="remainingSeconds">Receives the seconds until the phase changes.</param>
    public BattleTimeState At(int secondOfDay, out int remainingSeconds)
    {
        var (state, phaseEnd) = PhaseAt(secondOfDay);
        remainingSeconds = phaseEnd - secondOfDay;
        return state;
    }

    (BattleTimeState State, int End) PhaseAt(int secondOfDay)
    {
        if (secondOfDay < Opens)
            return (BattleTimeState.BeforeOpening, Opens);
        if (secondOfDay < Closes)
            return (BattleTimeState.Open, Closes);
        if (secondOfDay < ResultsReady)
            return (BattleTimeState.Judging, ResultsReady);
        return (BattleTimeState.Closed, Opens + ServerDays.Seconds);
    }

    /// <summary>Returns the seconds until the arena opens next.</summary>
    public int SecondsToOpening(int secondOfDay) =>
        secondOfDay < Opens ? Opens - secondOfDay : Opens + ServerDays.Seconds - secondOfDay;
}

/// <summary>What a player can do in the arena, and the points for a fight there.</summary>
public static class ArenaRules
{
    // The text keys of refusals.
    public const string ArmyNotReady = "BattleArenaPanel010"; // "This army can't fight now."
    public const string NoMoreSoldiers = "BattleArenaPanel020"; // "No more soldiers can join today."

    /// <summary>Returns the step that a player can take in this phase of the arena's day.</summary>
    /// <param name="today">Whether the player has signed up for today.</param>
    /// <param name="tomorrow">Whether the player has signed up for tomorrow.</param>
    public static ArenaStep StepAt(BattleTimeState phase, BattleState today, BattleState tomorrow) =>
        phase switch
        {
            BattleTimeState.None => ArenaStep.None,
            BattleTimeState.Judging => ArenaStep.WaitForResults,
            BattleTimeState.Open => today == BattleState.SignedUp ? ArenaStep.Fight : ArenaStep.SignUp,
            _ when today == BattleState.SignedUp || tomorrow == BattleState.SignedUp => ArenaStep.WaitForOpening,
            _ => ArenaStep.SignUp,
        };

    /// <summary>The largest number of reports that the server stores for each player.</summary>
    public const int MaxReports = 50;

    /// <summary>Returns the extra points for beating an army that is worth more than the player's own.</summary>
    /// <param name="ownPoints">The points that the player's army is worth.</param>
    /// <param name="enemyPoints">The points that the beaten army is worth.</param>
    public static int BonusOf(int ownPoints, int enemyPoints)
    {
        const float minShare = 0.2f;
        const float maxShare = 0.6f;
        if (ownPoints <= 0 || enemyPoints <= ownPoints)
            return 0;
        var share = Math.Min(maxShare, (float)(enemyPoints - ownPoints) / ownPoints + minShare);
        return (int)(share * enemyPoints);
    }
}
