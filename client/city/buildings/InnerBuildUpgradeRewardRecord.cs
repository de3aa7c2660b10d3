namespace Ordovan.GameLogic.Net;

/// <summary>The level up to which the player has taken the rewards for a kind of building.</summary>
public sealed class InnerBuildUpgradeRewardData : IRecordRow
{
    public int BuildType { get; set; }

    /// <summary>The highest level that the taken rewards cover. The building may still be below it.</summary>
    public int ObtainedLv { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        BuildType = vStore.GetInt();
        ObtainedLv = vStore.GetInt();
    }
}

/// <summary>The record of the rewards that the player has taken for upgrading buildings.</summary>
public sealed class InnerBuildUpgradeRewardRecord()
    : Record<InnerBuildUpgradeRewardData>(RecordNameDefine.BUILD_UPDATE_GET_REWARD_REC);
