namespace Common;

/// <summary>The activities of armies at the goals of their marches.</summary>
public static class MarchGoals
{
    /// <summary>
    /// Returns the state of an army that stays at the goal of a march for this purpose, or GRID_STATUS_NULL if the
    /// purpose doesn't decide it.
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
