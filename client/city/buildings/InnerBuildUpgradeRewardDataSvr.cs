namespace Ordovan.GameLogic.Service;

/// <summary>Up to which level the player has taken the rewards of each kind of building.</summary>
public sealed class InnerBuildUpgradeRewardDataSvr : RecordService<InnerBuildUpgradeRewardRecord, InnerBuildUpgradeRewardData>
{
    public InnerBuildUpgradeRewardRecord? mRewardRecord => Kept;
    public List<InnerBuildUpgradeRewardData>? RewardData => mRewardRecord?.Data;

    /// <summary>0 when nothing was taken yet.</summary>
    public int GetObtainedLv(int buildType) => RewardData?.Find(reward => reward.BuildType == buildType)?.ObtainedLv ?? 0;
}

/// <summary>What the server is asked to do with a building.</summary>
public enum BuildOperteType { CS_BUILD_UPGRADE = 1, CS_BUILD_CANCEL = 2, CS_BUILD_QUICK = 3, CS_BUILD_CARD = 4, CS_BUILD_UPDATE_REWARD = 5 }
