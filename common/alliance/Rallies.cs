namespace Common;

/// <summary>Rules for rallies. An officer starts one to call all members of the alliance to a province.</summary>
public static class Rallies
{
    /// <summary>The text key of the refusal if the alliance has to wait before its next rally.</summary>
    public const string TooEarly = "AllianceAssemblyCool";

    /// <summary>Returns how many seconds a rally lasts.</summary>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static long Duration(Func<string, int> setting) => setting("RallyHours") * TimeSpan.SecondsPerHour;

    /// <summary>
    /// Returns how many seconds after the start of a rally the alliance can start the next one, even if the first was
    /// ended early.
    /// </summary>
    /// <param name="setting">Reads a number from the game's settings.</param>
    public static long SecondsToNext(Func<string, int> setting) => setting("RallyPauseHours") * TimeSpan.SecondsPerHour;
}
