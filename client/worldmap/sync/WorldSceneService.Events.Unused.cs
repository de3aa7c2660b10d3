namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class WorldSceneService
{
    /// <summary>Shows a tile, and its card if the third value is true. Nothing raises the event for it yet.</summary>
    void OnWorldMapGotoPosHandler(ObjectEvent e)
    {
        const int showCard = 2;
        if (e.data is { } place)
            Map.MoveTo(
                place.GetInt(0),
                place.GetInt(1),
                openCard: place.GetCount() > showCard && place.GetBool(showCard)
            );
    }

    public static void RefreshWorldSceneItem(IEnumerable<uint> normalTileCoordList) =>
        ShowCountdowns(normalTileCoordList);

    void OnExtraCityRecordChange(RecordMode change, ExtraCity? city) => OnCityRecordChange(change, city);

    /// <summary>Does nothing, because other players' estates arrive together with the tiles.</summary>
    void OnUpdateOtherPersonalBuild(ObjectEvent e) { }
}
