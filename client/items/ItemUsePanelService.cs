namespace Ordovan.GameLogic.Service;

/// <summary>
/// Offers what the player can do with a thing that he holds. Started with its card, and with the hero who wears it. Things that
/// let him choose go on to the window for that.
/// </summary>
public sealed class ItemUsePanelService : WindowService<ItemUsePanel>
{
    public override bool Start(VarStore? varStore)
    {
        var card = varStore?.GetCount() > 0 ? varStore.GetObject(0) as MaterialCard : null;
        if (card is null || DSerMgr.Ins.HeroSer?.GetHeroInfoByHeroId(card.strID) is not { } row) return base.Start(varStore);
        if (row.CanSelect != 1 && !API.Setting.GM_CanSelect) return base.Start(varStore);
        API.UIService.Open<ItemChoicePanelService>(VarStores.Of(card.strID));
        return false;
    }

    protected override void OnStart(VarStore? varStore) => Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowHeld());

    protected override void OnPanel(ItemUsePanel panel) => panel.On(ItemUsePanel.ON_USE_ITEM, use =>
    {
        API.DataService.Get<MaterialInfoService>()?.SendUseItem(use.GetString(0), use.GetInt(1), "");
        API.UIService.Close(this);
    });

    /// <summary>Whether there is more to do with it than to read what it is.</summary>
    public static bool CanUse(MaterialCard card) =>
        card.nCardType is HeroManager.Card_Type.ITEMTYPE_MEDAL || ItemUsePanel.UseOf(card, null) is not ItemUsePanel.UseType.CantUse;

    /// <summary>A line below the description of what has its use elsewhere.</summary>
    public static string UsedWhere(MaterialCard card) => ItemPlaces.Of(card) is { } place ? "\n" + API.Text.GetUIString(place.Says) : "";
}
