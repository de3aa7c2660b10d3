namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service of the window that saves a place under a name. The window stays open until the place is in the list, so
/// that a refusal doesn't lose the typed name.
/// </summary>
public sealed class CollectPosSubPanelService : WindowService<CollectPosSubPanel>
{
    readonly CollectPosRecord places = new();
    (int X, int Y)? asked;

    protected override void OnStart(VarStore? varStore) => Keep(places, () =>
        {
            if (asked is var (x, y) && places.Collected(x, y))
                API.UIService.Close(this);
        });

    protected override void OnPanel(CollectPosSubPanel panel) => panel.On(CollectPosSubPanel.CLICK_COLLECT, place =>
        {
            asked = (place.GetInt(1), place.GetInt(2));
            Spending.Send(
                panel.Sure,
                () => places.Data.Count,
                () => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_REGION, place.Clone())
            );
        });
}
