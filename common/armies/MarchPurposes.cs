namespace Common;

/// <summary>
/// The kinds of marches, by their purposes. <see cref="StandingOrderKind"/> and <see cref="ArmyWork"/> describe those
/// for standing orders and for work.
/// </summary>
public static class MarchPurposes
{
    /// <summary>
    /// Returns whether the army attacks the place where it arrives. Fights against guards who have returned to a place
    /// don't count.
    /// </summary>
    public static bool IsAttack(this MarchType purpose) =>
        purpose is MarchType.PURPOSE_TYPE_FIGHT or MarchType.PURPOSE_TYPE_STORM;

    /// <summary>Returns whether the army sails for a trade house, to trade or on an errand.</summary>
    public static bool IsVoyage(this MarchType purpose) =>
        purpose.GetStateAtGoal() is ArmyStateOnGrid.GRID_STATUS_TRADE or ArmyStateOnGrid.GRID_STATUS_TRADE_TALK_TASK;

    /// <summary>Returns whether the army needs explorers, to study a singularity or to search.</summary>
    public static bool IsExplorerMarch(this MarchType purpose) =>
        purpose == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY || purpose.IsExplorerSearch();

    /// <summary>
    /// Returns whether explorers go out to search. Unlike studies, such marches are limited to <see
    /// cref="Explorers.SearchesPerDay"/>.
    /// </summary>
    public static bool IsExplorerSearch(this MarchType purpose) =>
        purpose is >= MarchType.PURPOSE_TYPE_SINGULARITY_HUNT and <= MarchType.PURPOSE_TYPE_SINGULARITY_PROBE;

    /// <summary>Returns the work that the army does at its goal, or CT_INVALID if it does none.</summary>
    public static CollectType GetWork(this MarchType purpose) => ArmyWork.Of(purpose)?.Kind ?? CollectType.CT_INVALID;

    /// <summary>
    /// Returns the state of an army that stays at its goal, or GRID_STATUS_NULL if the purpose doesn't decide it.
    /// </summary>
    public static ArmyStateOnGrid GetStateAtGoal(this MarchType purpose) =>
        purpose switch
        {
            MarchType.PURPOSE_TYPE_FIGHT => ArmyStateOnGrid.GRID_STATUS_BATTLE,
            MarchType.PURPOSE_TYPE_Defend or MarchType.PURPOSE_TYPE_AUTO_DEFEND => ArmyStateOnGrid.GRID_STATUS_DEFEND,
            MarchType.PURPOSE_TYPE_COLLECT => ArmyStateOnGrid.GRID_STATUS_COLLECT,
            MarchType.PURPOSE_TYPE_SEARCH => ArmyStateOnGrid.GRID_STATUS_SEARCH,
            MarchType.PURPOSE_TYPE_TRAIN => ArmyStateOnGrid.GRID_STATUS_TRAIN,
            MarchType.PURPOSE_TYPE_SALVAGE => ArmyStateOnGrid.GRID_STATUS_SALVAGE,
            >= MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC and <= MarchType.PURPOSE_TYPE_TRADE_DST_TO_SRC =>
                ArmyStateOnGrid.GRID_STATUS_TRADE,
            MarchType.PURPOSE_TYPE_SEA_DEFEND => ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND,
            MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY => ArmyStateOnGrid.GRID_STATUS_SEC_SINGULARITY,
            MarchType.PURPOSE_TYPE_SINGULARITY_HUNT => ArmyStateOnGrid.GRID_STATUS_SINGULARITY_HUNT,
            MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS => ArmyStateOnGrid.GRID_STATUS_SINGULARITY_SECRETS,
            MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING => ArmyStateOnGrid.GRID_STATUS_SINGULARITY_ADDRESSING,
            MarchType.PURPOSE_TYPE_SINGULARITY_PROBE => ArmyStateOnGrid.GRID_STATUS_SINGULARITY_PROBE,
            MarchType.PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE or MarchType.PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE =>
                ArmyStateOnGrid.GRID_STATUS_TRADE_TALK_TASK,
            _ => ArmyStateOnGrid.GRID_STATUS_NULL,
        };
}
