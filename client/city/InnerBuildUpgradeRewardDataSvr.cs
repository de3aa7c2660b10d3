namespace Ordovan.GameLogic.Service;

public sealed class InnerBuildUpgradeRewardDataSvr : ShellService
{
    /// <summary>The highest level of a building whose reward the player has taken.</summary>
    public int GetObtainedLv(int buildType) => 0;
}

/// <summary>What the server is asked to do with a building.</summary>
public enum BuildOperteType { CS_BUILD_QUICK = 3, CS_BUILD_UPDATE_REWARD = 5 }
