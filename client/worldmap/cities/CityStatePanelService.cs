namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows the effects on a city.</summary>
public sealed class CityStatePanelService : WindowService<CityStatePanel>
{
    /// <summary>The city whose effects are shown.</summary>
    public sealed record Arguments(int X, int Y, PlaceKind Kind);

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not { } place || !IsOwnCity())
            return;
        // Close the window when the player loses the city.
        foreach (
            var recordChange in new EventDefine[] { EventDefine.CityRecord_Change, EventDefine.ExtraCityRecord_Change }
        )
            Listen<RecordMode>(recordChange, mode =>
            {
                if (mode == RecordMode.REMOVE && !IsOwnCity())
                    RequestClose();
            });

        bool IsOwnCity() => API.DataService.Running<CityInfoService>()?.FindAt(place.X, place.Y) is not null;
    }
}
