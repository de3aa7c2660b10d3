namespace Common;

/// <summary>
/// The reasons why a hero can't be used at the moment, as keys of the texts that explain them. The server checks them
/// before it uses a hero, and windows show them. Training in a camp is no reason, because it is over immediately.
/// Neither is the arena, because armies can do something else while they are signed up for it.
/// </summary>
public static class HeroHolds
{
    /// <summary>
    /// Returns the text key of the reason why a hero is busy, or null if they are free. Only a free hero can join an
    /// army, hold a post, learn a profession or leave the player.
    /// </summary>
    /// <param name="army">State of the hero's army, or null without one.</param>
    /// <param name="state">State of the hero.</param>
    /// <param name="work">State of the hero's work as an officer.</param>
    public static string? ReasonOfHero(ARMY_DYNAMIC_STATUS? army, HeroAssistDef.SumState state, AJStateEnum work)
    {
        const string inArmy = "UIFormation3"; // "In an army"
        if (army is { } armyState)
            return ReasonOfArmy(armyState) ?? inArmy;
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
    public static string? ReasonOfArmy(ARMY_DYNAMIC_STATUS army) =>
        army == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL ? null : $"ArmyDynamicStatus{(int)army}";
}
