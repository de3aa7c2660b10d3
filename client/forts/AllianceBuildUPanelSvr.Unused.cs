namespace Ordovan.GameLogic.Service;

public sealed partial class AllianceBuildUPanelSvr
{
    /// <summary>Whether the window starts a new building or upgrades one.</summary>
    public enum UIType
    {
        NewBuild,
        UpgradeBuild,
    }
}
