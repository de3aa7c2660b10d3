namespace Common;

/// <summary>
/// The reasons that keep a hero from being used. Each is the key of the text that explains it, or null if nothing does.
/// The server asks here before it uses a hero, and windows show the answer. Training doesn't count, because it is over
/// at once. Neither does the arena, because armies can do something else while they are signed up there.
/// </summary>
public static class HeroHolds
{
    /// <summary>
    /// Returns what holds a hero. Only a free hero can join an army, take an office, learn a profession or leave the
    /// player.
    /// </summary>
    /// <param name="army">State of the hero's army, or null without one.</param>
    /// <param name="state">State of the hero.</param>
    /// <param name="work">State of the hero's work in an office.</param>
    public static string? Of(ARMY_DYNAMIC_STATUS? army, HeroAssistDef.SumState state, AJStateEnum work)
    {
        const string inArmy = "UIFormation3";
        if (army is { } armyState)
            return Away(armyState) ?? inArmy;
        if (state == HeroAssistDef.SumState.SS_TEAM)
            return inArmy;
        if (state != HeroAssistDef.SumState.SS_TAKEOFFICE)
            return null;
        return work == AJStateEnum.AJS_ACCEPT ? "GeneralSumStatus3" : "GeneralSumStatus2";
    }

    /// <summary>
    /// Returns why an army can't be changed, or null. While it is away, it keeps its soldiers and formation, whatever
    /// its heroes learn.
    /// </summary>
    public static string? Away(ARMY_DYNAMIC_STATUS army) =>
        army == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL ? null : $"ArmyDynamicStatus{(int)army}";
}
