namespace Common;

/// <summary>
/// On some days of the week people tell of treasures in the west, on others of some in the south. A lord can send scouts there once on such a day.
/// </summary>
public static class HuntDays
{
    public const string West = "AmericaBattleTime", South = "OceaniaBattleTime";

    /// <param name="setting">Days from 1, Sunday, to 7. Each lasts until the realm's next one begins, or scouts could leave twice.</param>
    /// <param name="now">On the server's wall.</param>
    public static bool IsOne(string? setting, DateTime now) =>
        setting?.Split(';').Contains($"{(int)now.AddSeconds(-ServerDays.Begins).DayOfWeek + 1}") == true;
}
