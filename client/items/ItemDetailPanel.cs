/*
 * Shows one item, given in any of the forms that Describe knows, with its name, its description
 * and the amount that the player owns. OnShow fills the whole window, while ItemDetailPanelService
 * calls ShowOwnedAmount again when the player's items change, which updates only the amount and
 * the button. ShowOwnedAmount looks up ownedCard by itemId, so OnShow has to set itemId first.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// An item with its description. If the player has one, a button uses it, or leads to the place where it is used.
/// </summary>
[Layout("ItemDetailPanel")]
public sealed class ItemDetailPanel : IPanel
{
    [Child("Mask")]
    CButton mBtnCancel = null!;

    [Child("UI/Close")]
    CButton mBtnClose = null!;

    [Child("UI/Title")]
    CText mTitle = null!;

    [Child("UI/Text/Words/txtDesc")]
    CText mDescText = null!;

    [Child("UI/Text/Words/Owned")]
    CText mOwned = null!;

    [Child("UI/Item")]
    PropItemBase mPropItem = null!;

    [Child("UI/btnShowDrop")]
    CButton mDropBtn = null!;

    [Child("UI/BtnUse")]
    CButton mBtnUse = null!;

    [Child("UI/BtnUse/Text")]
    CText mBtnUseText = null!;

    [Child("UI/PropScroll")]
    LoopVerticalScrollRect mPropScroll = null!;

    MaterialCard? ownedCard;
    string itemId = "";

    public override void OnStart()
    {
        base.OnStart();
        mBtnCancel.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnUse.Clicked.Add(OnClickUse);
        mPropScroll.SetCellClass<Coll_Detai_PropScrollCellClass>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // Without arguments the item is null, so Describe returns empty texts and the window
        // closes below.
        var (item, amount) = varStore?.Get<ItemDetailPanelService.Arguments>() ?? new(Shown: null);
        var (id, description) = Describe(item);
        if (description.Length == 0)
        {
            Close();
            return;
        }
        mPropItem.Init();
        // A talent row is passed to the icon as its id, other forms as they are.
        mPropItem.SetData(item is DFreeTalentItemInfo ? id : item, amount, bShowFrame: true, bShowHeroLv: true);
        mPropItem.SetOnlyShowIcon(true);
        // Read after SetData, so that it is the name of the new item.
        mTitle.text = mPropItem.ShownName;
        mDescText.text = description;
        itemId = id;
        ShowOwnedAmount();
        // Added here and not in ShowOwnedAmount, which can run repeatedly and would append the
        // place each time.
        if (ownedCard is not null)
            mDescText.text += ItemUsePanelService.DescribePlace(ownedCard);
        ContentsPreview.Offer(mDropBtn, id);
        var effect = HeroManager.GetMedalEffect(id);
        mPropScroll.Owner.SetActive(effect.Length > 0);
        mPropScroll.Fill((List<CollectionsPropData>)[new(id, TextLine.Type.Desc, effect)]);
    }

    /// <summary>Shows how many of these items the player has now.</summary>
    public void ShowOwnedAmount()
    {
        ownedCard = API.DataService.Running<MaterialInfoService>()?.GetMaterialCard(itemId);
        mOwned.text = ownedCard is null ? "" : API.Text.GetUIString("UI_ItemOwned", ownedCard.nAmount);
        // Direct use wins over a place: if both are possible, the button offers use, and
        // OnClickUse checks in the same order. If neither is, or the player owns none, the button
        // is hidden.
        var canUse = ownedCard is not null && ItemUsePanelService.CanUse(ownedCard);
        var isUsedElsewhere = ownedCard is not null && ItemPlaces.FindPlace(ownedCard) is not null;
        mBtnUse.Owner.SetActive(canUse || isUsedElsewhere);
        mBtnUseText.text = API.Text.GetUIString(canUse ? "UI_ItemUse" : "UIGoto");
    }

    public override void OnDestroy()
    {
        mPropItem.Destroy();
        base.OnDestroy();
    }

    void OnClickUse()
    {
        Close();
        if (ownedCard is null)
            return;
        if (ItemUsePanelService.CanUse(ownedCard))
            API.UIService.Open<ItemUsePanelService>(new ItemUsePanelService.Arguments(ownedCard));
        else
            ItemPlaces.FindPlace(ownedCard)?.GoThere();
    }

    /// <summary>
    /// Turns each supported form into the id for later lookups and its description. Null or an
    /// unknown type gives two empty texts, which make OnShow close the window.
    /// </summary>
    static (string Id, string Description) Describe(object? item)
    {
        var rules = HeroManager.Instance;
        return item switch
        {
            General card => (card.strID, rules.GetDesc(card)),
            AwardItemCellData cell => (cell.Id, rules.GetDesc(cell)),
            AwardItemData row => (row.ItemID, rules.GetDesc(row)),
            IItemRow row => (row.ItemID, rules.GetDesc(row.ItemID)),
            HeroInfo row => (row.ID, rules.GetDesc(row)),
            DSuperItemInfo row => (row.ID, rules.GetDesc(row)),
            DItemPropInfo row => (row.ID, rules.GetDesc(row)),
            DDrawRollsMainInfo row => (row.Name, rules.GetDesc(row)),
            DFreeTalentItemInfo row => (row.ID, rules.GetDesc(row)),
            _ => ("", ""),
        };
    }
}
