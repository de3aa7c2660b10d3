namespace Common;

/// <summary>
/// The days of the week on which players can send scouts to the west or to the south for treasure, once a day.
/// </summary>
public static class ScoutHuntDays
{
    // The settings with the days for each direction. The players' properties for the hunts, TWW_Count and TTP_Count,
    // abbreviate the west as WW and the south as TP.
    public const string WestSetting = "AmericaBattleTime";
    public const string SouthSetting = "OceaniaBattleTime";

    /// <summary>Returns whether a player can send scouts in a direction now.</summary>
    /// <param name="days">The value of the direction's setting: days from 1 (Sunday) to 7. Each lasts until the game's
    /// next day begins and not until midnight, otherwise scouts could leave twice.</param>
    /// <param name="remainingHunts">How often the player can still send scouts in this direction today.</param>
    /// <param name="now">The server's local time.</param>
    public static bool CanSendScouts(string? days, int remainingHunts, DateTime now) =>
        remainingHunts > 0
        && days?.Split(';').Contains($"{(int)now.AddSeconds(-ServerDays.Begins).DayOfWeek + 1}") == true;
}
