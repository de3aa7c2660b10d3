namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that finishes work for free. The caller checks that the work is in its last, free minutes.
/// </summary>
public sealed class FreeSpeedUpService : BaseService
{
    /// <summary>Asks the server to finish the work on a building for free.</summary>
    public void OnClickFreeSpeedUp(BuildingOnPlot building) =>
        Helper.Net.Send(
            BuildOperteType.CS_BUILD_QUICK,
            new HurryBuilding
            {
                Kind = (BuildType)building.Kind,
                Plot = building.Plot,
                Option = QuickWork.ForFree,
                City = BuildingWindows.CityUID,
            }
        );
}
