namespace Ordovan.GameLogic.Service;

/// <summary>Not in use: the service for the window about one formation of a hero.</summary>
public sealed class HeroFormationInfoPanelService : HeroFormationInfoService<HeroFormationInfoPanel>
{
    /// <summary>The formation that the window is about, and its hero.</summary>
    public sealed record Arguments(DFormationInfo Formation, General Hero);
}
