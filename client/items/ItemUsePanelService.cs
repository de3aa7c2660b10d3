namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which players use an item. Its arguments are the item's card and, for worn equipment, the hero. Items
/// with a choice open <see cref="ItemChoicePanelService"/> instead.
/// </summary>
public sealed class ItemUsePanelService : WindowService<ItemUsePanel>
{
    public override bool Start(VarStore? varStore)
    {
        var card = varStore?.GetCount() > 0 ? varStore.GetObject(0) as MaterialCard : null;
        if (card is null || Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(card.strID) is not { } row)
            return base.Start(varStore);
        if (row.CanSelect != 1 && !API.Setting.GM_CanSelect)
            return base.Start(varStore);
        API.UIService.Open<ItemChoicePanelService>(VarStores.Of(card.strID));
        return false;
    }

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwnedAmount());

    protected override void OnPanel(ItemUsePanel panel) => panel.On(ItemUsePanel.ON_USE_ITEM, use =>
        {
            API.DataService.Get<MaterialInfoService>()?.SendUseItem(use.GetString(0), use.GetInt(1), "");
            API.UIService.Close(this);
        });

    /// <summary>Returns whether the item can be used here, and not only looked at.</summary>
    public static bool CanUse(MaterialCard card) =>
        card.nCardType is Card_Type.ITEMTYPE_MEDAL
        || ItemUsePanel.UseOf(card, null) is not ItemUsePanel.UseType.CantUse;

    /// <summary>Returns an extra line for the description that says where the item is used, or an empty text.</summary>
    public static string UsedWhere(MaterialCard card) =>
        ItemPlaces.Of(card) is { } place ? "\n" + API.Text.GetUIString(place.Says) : "";
}
