namespace Common;

/// <summary>
/// On some days of the week people tell of treasures in the west, on others of some in the south. A lord can send scouts there once on such a day.
/// </summary>
public static class HuntDays
{
    public const string West = "AmericaBattleTime", South = "OceaniaBattleTime";

    /// <param name="setting">Days from 1, Sunday, to 7.</param>
    public static bool IsOne(string? setting, DayOfWeek day) => setting?.Split(';').Contains($"{(int)day + 1}") == true;
}
