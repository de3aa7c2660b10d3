namespace Ordovan.GameLogic.Service;

/// <summary>The highest level of each kind of building for which the player has collected the reward.</summary>
public sealed class InnerBuildUpgradeRewardDataSvr
    : RecordService<InnerBuildUpgradeRewardRecord, InnerBuildUpgradeRewardData>
{
    public InnerBuildUpgradeRewardRecord? mRewardRecord => Record;
    public List<InnerBuildUpgradeRewardData>? RewardData => mRewardRecord?.Data;

    /// <summary>Returns the highest level whose reward was collected, or 0 if there is none yet.</summary>
    public int GetObtainedLv(int buildType) =>
        RewardData?.Find(reward => reward.BuildType == buildType)?.ObtainedLv ?? 0;
}
