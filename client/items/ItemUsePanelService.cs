namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which players use an item. Items with a choice open <see cref="ItemChoicePanelService"/> instead.
/// </summary>
public sealed class ItemUsePanelService : WindowService<ItemUsePanel>
{
    /// <summary>The item to use.</summary>
    /// <param name="Wearer">The hero who wears the item, if it is equipment.</param>
    public sealed record Arguments(MaterialCard Item, General? Wearer = null);

    public override bool Start(VarStore? varStore)
    {
        var card = varStore?.Get<Arguments>()?.Item;
        if (card is null || Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(card.strID) is not { } row)
            return base.Start(varStore);
        if (!row.HasChoice && !API.Setting.GM_CanSelect)
            return base.Start(varStore);
        API.UIService.Open<ItemChoicePanelService>(new ItemChoicePanelService.Arguments(card.strID));
        return false;
    }

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwnedAmount());

    protected override void OnPanel(ItemUsePanel panel) =>
        panel.On<string, int>(ItemUsePanel.ON_USE_ITEM, (item, amount) =>
        {
            API.DataService.Running<MaterialInfoService>()?.SendUseItem(item, amount, targetID: "");
            API.UIService.Close(this);
        });

    /// <summary>Returns whether the player can use the item in this window, and not only look at it.</summary>
    public static bool CanUse(MaterialCard card) =>
        card.nCardType is Card_Type.ITEMTYPE_MEDAL
        || ItemUsePanel.GetUseType(card, wearer: null) is not ItemUsePanel.UseType.CantUse;

    /// <summary>Returns an extra line for the description that says where the item is used, or an empty text.</summary>
    public static string DescribePlace(MaterialCard card) =>
        ItemPlaces.FindPlace(card) is { } place ? "\n" + API.Text.GetUIString(place.TextKey) : "";
}
