namespace Ordovan.GameLogic.Service;

/// <summary>Knows up to which level the player has collected the rewards for each kind of building.</summary>
public sealed class InnerBuildUpgradeRewardDataSvr : RecordService<InnerBuildUpgradeRewardRecord, InnerBuildUpgradeRewardData>
{
    public InnerBuildUpgradeRewardRecord? mRewardRecord => Kept;
    public List<InnerBuildUpgradeRewardData>? RewardData => mRewardRecord?.Data;

    /// <summary>Returns the highest level whose reward was collected, or 0 if there is none yet.</summary>
    public int GetObtainedLv(int buildType) => RewardData?.Find(reward => reward.BuildType == buildType)?.ObtainedLv ?? 0;
}
