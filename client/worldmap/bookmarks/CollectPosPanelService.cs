namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window of the places that the player has saved. They can be shown on the map, shared or deleted.
/// </summary>
public sealed class CollectPosPanelService : WindowService<CollectPosPanel>
{
    const int Sub = 2;

    readonly CollectPosRecord places = new();

    /// <summary>The owner of each place, in the order of the record.</summary>
    public List<string> BelongList { get; } = [];

    protected override void OnStart(VarStore? varStore)
    {
        Receive(BookmarkAnswers.SC_SUB_MSG_REGION_OWNER, OnReciveWorldRegion);
        Keep(places, () =>
        {
            OnQueryWorldBelong();
            ShowPlaces();
        });
        Request(OnQueryWorldBelong);
    }

    protected override void OnPanel(CollectPosPanel panel)
    {
        panel.On(CollectPosPanel.CLICK_GOTO, static place =>
            API.GoToTools.GoToTile(place.GetInt(0), place.GetInt(1), touch: true)
        );
        panel.On(CollectPosPanel.CLICK_DELETE, static place =>
            CollectPosService.Remove(place.GetInt(0), place.GetInt(1))
        );
    }

    protected override void OnShown(CollectPosPanel panel) => ShowPlaces();

    static void OnQueryWorldBelong() => Helper.Net.Send(BookmarkOrders.CS_SUB_MSG_REGION_OWNER);

    void OnReciveWorldRegion(VarStore args)
    {
        BelongList.Clear();
        for (var i = Sub + 1; i < args.GetCount(); i++)
            BelongList.Add(args.GetWideStr(i));
        ShowPlaces();
    }

    void ShowPlaces()
    {
        for (var i = 0; i < places.Data.Count; i++)
            places.Data[i].strBelong = BelongList.ElementAtOrDefault(i) ?? "";
        Shown?.ShowPlaces(places.Data);
    }
}
