namespace Ordovan.GameLogic.Service;

public sealed class MainCityDataService : ShellService
{
    public InnercityLevelupInfo? GetInnercityLevelupInfo(int mType, int mlevel) => null;
}
