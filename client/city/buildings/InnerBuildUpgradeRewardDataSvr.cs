namespace Ordovan.GameLogic.Service;

/// <summary>Up to which level the player has taken the rewards of each kind of building.</summary>
public sealed class InnerBuildUpgradeRewardDataSvr : RecordService<InnerBuildUpgradeRewardRecord, InnerBuildUpgradeRewardData>
{
    public InnerBuildUpgradeRewardRecord? mRewardRecord => Kept;
    public List<InnerBuildUpgradeRewardData>? RewardData => mRewardRecord?.Data;

    /// <summary>0 when nothing was taken yet.</summary>
    public int GetObtainedLv(int buildType) => RewardData?.Find(reward => reward.BuildType == buildType)?.ObtainedLv ?? 0;
}
