namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that finishes work for free. The caller checks that the work is in its last, free minutes.
/// </summary>
public sealed class FreeSpeedUpService : BaseService
{
    /// <summary>Finishes the work. Arguments: the kind of building, and its plot.</summary>
    public void OnClickFreeSpeedUp(VarStore? store)
    {
        if (store is null || store.GetCount() < 2)
            return;
        BuildingWindows.Send(
            BuildOperteType.CS_BUILD_QUICK,
            store.GetInt(0),
            store.GetInt(1),
            QuickWork.ForFree,
            BuildingWindows.CityUID
        );
    }
}
