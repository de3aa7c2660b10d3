namespace Ordovan.GameLogic.Service;

public sealed class MainCityDataService : ShellService
{
    public InnercityLevelupInfo? GetInnercityLevelupInfo(int mType, int mlevel) => null;
    /// <summary>The building on a plot.</summary>
    public SBuildingInfo? GetSBuildingInfo(int mBlankID) => null;
    /// <summary>The city whose buildings are shown.</summary>
    public string strCityUID => "";
    public VirtualCityObject? GetVirtualCityObject() => null;
}
