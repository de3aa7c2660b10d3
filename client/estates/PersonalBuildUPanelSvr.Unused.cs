namespace Ordovan.GameLogic.Service;

public sealed partial class PersonalBuildUPanelSvr
{
    /// <summary>Whether the window builds or upgrades, and from where the player opened it.</summary>
    public enum UIType
    {
        NewBuild,
        UpgradeBuild,
        UpgradeBuildFromResPanel,
    }
}
