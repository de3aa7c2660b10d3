namespace Ordovan.GameLogic.UI;

/// <summary>
/// The player's money in a window that covers the usual display, and a button to the shop if there is one.
/// </summary>
[Layout("TrainGeneralPanel", "Capital")]
public sealed class PurseSubUI(SceneObject root) : ISubUI(root)
{
    [Child("Copper/Text")]
    CText copper = null!;

    [Child("Silver/Text")]
    CText silver = null!;

    [Child("Silver/Add (4)")]
    CButton add = null!;

    public override void OnStart()
    {
        base.OnStart();
        var hasStore = Helper.shopHelper.HasStore;
        add.Owner.SetActive(hasStore);
        if (hasStore)
            add.Clicked.Add(static () => API.UIService.Open<ShopPanelService>());
        Subscriptions.Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Refresh();
    }

    void Refresh()
    {
        copper.text = Wording.Amount(CapitalService.OwnCopper);
        silver.text = Wording.FullAmount(CapitalService.OwnSilver);
    }
}
