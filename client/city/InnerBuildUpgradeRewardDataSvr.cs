namespace Ordovan.GameLogic.Service;

public sealed class InnerBuildUpgradeRewardDataSvr : ShellService;
