namespace Ordovan.GameLogic.Service;

/// <summary>Ends work for free; whoever offers that checks that it is in its free last minutes.</summary>
public sealed class FreeSpeedUpService : BaseService
{
    const int ForFree = -2;

    /// <summary>The kind of building, and its plot.</summary>
    public void OnClickFreeSpeedUp(VarStore? store)
    {
        if (store is null || store.GetCount() < 2) return;
        BuildingWindows.Send(BuildOperteType.CS_BUILD_QUICK, store.GetInt(0), store.GetInt(1), ForFree, BuildingWindows.CityUID);
    }
}
