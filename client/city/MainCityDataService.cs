namespace Ordovan.GameLogic.Service;

public sealed class MainCityDataService : ShellService
{
    public InnercityLevelupInfo? GetInnercityLevelupInfo(int mType, int mlevel) => null;
    /// <summary>The building on a plot.</summary>
    public SBuildingInfo? GetSBuildingInfo(int mBlankID) => null;
    public VirtualCityObject? GetVirtualCityObject() => null;
}
