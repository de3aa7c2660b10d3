namespace Common;

/// <summary>
/// What keeps heroes busy, as keys of the texts that say so. The server checks it before it uses a hero, and windows
/// show it. Training in a camp doesn't keep heroes busy, because it is over immediately. Neither does the arena,
/// because armies can do something else while they are signed up for it.
/// </summary>
public static class HeroDuties
{
    /// <summary>The text key of the refusal if a hero is busy.</summary>
    public const string Busy = "aj_hero_busy2"; // "This hero is busy."

    /// <summary>
    /// Returns the text key of the reason why a hero is busy, or null if they are free. Only a free hero can join an
    /// army, hold a post, learn a profession or leave the player.
    /// </summary>
    /// <param name="army">State of the hero's army, or null without one.</param>
    /// <param name="state">State of the hero.</param>
    /// <param name="work">State of the hero's work as an officer.</param>
    public static string? WhyBusy(ARMY_DYNAMIC_STATUS? army, HeroAssistDef.SumState state, AJStateEnum work)
    {
        const string inArmy = "UIFormation3"; // "In an army"
        if (army is { } armyState)
            return WhyAway(armyState) ?? inArmy;
        if (state == HeroAssistDef.SumState.SS_TEAM)
            return inArmy;
        if (state != HeroAssistDef.SumState.SS_TAKEOFFICE)
            return null;
        return work == AJStateEnum.AJS_ACCEPT
            ? "GeneralSumStatus3" // "At work"
            : "GeneralSumStatus2"; // "Holds an office"
    }

    /// <summary>
    /// Returns the text key of the reason why an army can't be changed, or null. While it is away, it keeps its
    /// soldiers and formation, whatever its heroes learn.
    /// </summary>
    public static string? WhyAway(ARMY_DYNAMIC_STATUS army) =>
        army == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL ? null : $"ArmyDynamicStatus{(int)army}";
}
