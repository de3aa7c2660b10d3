using Phase = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurviveState;

namespace Common;

/// <summary>
/// The hours in which the island is open. Once a week players sail there and fight until only one is left or the time
/// is over, without knowing who the others are.
/// </summary>
public static class IslandHours
{
    /// <summary>The text key of the message that something isn't possible until the island's battle is over.</summary>
    public const string Forbidden = "UI_IslandForbidden";

    /// <summary>
    /// The setting with a day from 1 (Sunday) and three times: when players can sail there, when the fight begins, and
    /// when it ends.
    /// </summary>
    public const string Setting = "IslandBattleTime";

    /// <summary>The setting with the reward of the players who are still on the island at the end.</summary>
    public const string RewardSetting = "IslandReward";

    /// <summary>The era from which the island opens.</summary>
    public const int FirstEra = 2;

    /// <summary>The number of the island's province.</summary>
    public const int Province = 9012;

    const int SecondsOfAnnouncement = 600;
    const int SecondsShownAfterwards = 300;

    /// <summary>Returns the phase of the battle on the island.</summary>
    /// <param name="now">The server's local time.</param>
    /// <param name="remainingSeconds">Receives the seconds until the next phase.</param>
    public static Phase At(string? setting, DateTime now, out long remainingSeconds)
    {
        remainingSeconds = 0;
        if (setting?.Split(';') is not [var day, var sail, var begin, var end] || day != $"{(int)now.DayOfWeek + 1}")
            return Phase.IS_NONE;
        if (
            DayTime.Seconds(sail) is not { } sailTime
            || DayTime.Seconds(begin) is not { } beginTime
            || DayTime.Seconds(end) is not { } endTime
        )
            return Phase.IS_NONE;
        var time = (long)now.TimeOfDay.TotalSeconds;
        if (time < sailTime - SecondsOfAnnouncement || time >= endTime + SecondsShownAfterwards)
            return Phase.IS_NONE;
        var (phase, phaseEnd) = PhaseAt(time, sailTime, beginTime, endTime);
        remainingSeconds = phaseEnd - time;
        return phase;
    }

    static (Phase Phase, int End) PhaseAt(long time, int sailTime, int beginTime, int endTime)
    {
        if (time < sailTime)
            return (Phase.IS_PREPARE, sailTime);
        if (time < beginTime)
            return (Phase.IS_ENTER, beginTime);
        if (time < endTime)
            return (Phase.IS_BEGIN, endTime);
        return (Phase.IS_END, endTime + SecondsShownAfterwards);
    }
}
