namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. The service that finishes work for free.</summary>
public sealed class FreeSpeedUpService : BaseService
{
    public void OnClickFreeSpeedUp(BuildingOnPlot building) =>
        BuildingWindows.FinishForFree(building.Kind, building.Plot);
}
