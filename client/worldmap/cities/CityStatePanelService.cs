namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that shows the effects on a place of the map. Its arguments: the tile's x and y, and what the place is to
/// the player.
/// </summary>
public sealed class CityStatePanelService : WindowService<CityStatePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() is not > 2)
            return;
        var x = varStore.GetInt(0);
        var y = varStore.GetInt(1);
        if (!IsOwn())
            return;
        // Close the window when the player loses the city.
        foreach (var change in (EventDefine[])[EventDefine.CityRecord_Change, EventDefine.ExtraCityRecord_Change])
            Listen(change, e =>
            {
                if ((RecordMode)e.data!.GetInt(0) == RecordMode.REMOVE && !IsOwn())
                    Dismiss();
            });

        bool IsOwn() =>
            API.DataService.Running<CityInfoService>() is { } cities
            && (cities.GetCityByPos(x, y) is not null || cities.GetExtraCityByPos(x, y) is not null);
    }
}
