/*
 * Lets the player pick one of the cards that an item can become, and how many times to use the
 * item for it. UpdateUI looks up the source item, gets its cards from ItemContents and fills one
 * of two lists. A click in a cell comes back through OnClickItemHandler to UpdateTargetItem, which
 * fills the right side and limits the amount. OnClickOK only raises ON_CHOOSE;
 * ItemChoicePanelService sends the request and closes the window. OnShow must store the item id
 * before UpdateUI runs, and the service calls UpdateUI again when the player's items change.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A list of choices on the left, and the selected one with its description and amount on the right.</summary>
[Layout("ItemChoicePanel")]
public sealed class ItemChoicePanel : IPanel
{
    /// <summary>
    /// Raised when the player confirms a choice. Values: the id of the item that is used up, how many times, and the id
    /// of the chosen item.
    /// </summary>
    public const int ON_CHOOSE = 1000;

    /// <summary>Raised when the player clicks one of the choices. Values: its card and its index.</summary>
    public const int ON_CLICK_ITEM = 15346;

    // Parts of the ids of books. There are so many that they are shown as small icons.
    const string GiftBook = "GiftBook";
    const string TalentBook = "TalentBook";

    [Child("Mask")]
    CButton mMask = null!;

    [Child("BG/BtnClose")]
    CButton mCloseBtn = null!;

    [Child("BG/Title")]
    CText mTitle = null!;

    [Child("ToEquip/ItemScroll")]
    LoopVerticalScrollRect mItemScroll = null!;

    [Child("ToEquip/SmallItemScroll")]
    LoopVerticalScrollRect mSmallItemScroll = null!;

    [Child("ToEquip/Tips")]
    CText mTipsText = null!;

    [Child("Detail")]
    SceneObject mRightDetailObj = null!;

    [Child("Detail/Target")]
    SceneObject mTargetHeroItemGo = null!;

    [Child("Detail/Book")]
    PropItemBase mTargetBook = null!;

    [Child("Detail/stars")]
    Transform mStars = null!;

    [Child("Detail/Name")]
    CText mTargetName = null!;

    [Child("Detail/ItemDesc")]
    CText mTargetDescTxt = null!;

    [Child("Detail/Choice")]
    SceneObject mChoiceRectTrans = null!;

    [Child("Detail/Choice/Multi")]
    SceneObject mRectMulti = null!;

    [Child("Detail/Choice/BtnOK")]
    CButton mOKBtn = null!;

    [Child("Detail/CantChoice")]
    CText mCantChoiceTxt = null!;

    /// <summary>
    /// Borrowed from CommonUI in OnStart and handed back in OnDestroy.
    /// </summary>
    HeroItem? mTargetHeroItem;
    AmountChooser? mTargetNum;
    /// <summary>
    /// Null until the first choice is shown. UpdateUI picks the first card only while it is null,
    /// so a refresh keeps what the player selected.
    /// </summary>
    MaterialCard? mTargetMatCard;
    HeroInfo? mSourceHeroInfo;
    string mSourceItemID = "";
    int mSourceItemAmount;

    /// <summary>
    /// How many source items one choice uses up. It falls back to 1 while there is no row for the
    /// item.
    /// </summary>
    int mCompoundCount => mSourceHeroInfo?.UsedEachTime ?? 1;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mOKBtn.Clicked.Add(OnClickOK);
        mItemScroll.SetCellClass<ChoiceItemCell>();
        mSmallItemScroll.SetCellClass<ChoiceSmallItemCell>();
        mItemScroll.On<MaterialCard, int>(ON_CLICK_ITEM, OnClickItemHandler);
        mSmallItemScroll.On<MaterialCard, int>(ON_CLICK_ITEM, OnClickItemHandler);
        mTargetHeroItem = API.CommonUI.PopHeroItem(mTargetHeroItemGo.Transform);
        mTargetNum = new(mRectMulti);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mSourceItemID = varStore?.Get<ItemChoicePanelService.Arguments>()?.Item ?? "";
        mRightDetailObj.SetActive(false);
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (UIPrefab is null || API.DataService.Running<MaterialInfoService>() is not { } materials)
            return;
        mSourceHeroInfo = Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(mSourceItemID);
        if (mSourceHeroInfo is null)
            return;
        mSourceItemAmount = materials.GetMaterialCardCount(mSourceItemID);
        mTitle.text = API.Text.GetNameString(mSourceHeroInfo.Name);
        // Owned heroes are replaced before sorting, so that the order fits the cards that are
        // really shown.
        var cards = ItemContents.Find(mSourceItemID, out var notice).ConvertAll(ReplaceOwnedHero);
        cards.Sort(HeroManager.Instance.SortHeroAndStage);
        // A notice wins if there is one. Without it, three cards give an empty tip, and no cards
        // give the general text that nothing can be selected.
        mTipsText.text = notice.Length > 0 || cards.Count > 0 ? notice : API.Text.GetStringPlus("UI_CannotSelectItem");

        // A single book among the cards is enough to move the whole list to small icons.
        var showsBooks = cards.Exists(static card =>
            card.strID.Contains(GiftBook, StringComparison.Ordinal)
            || card.strID.Contains(TalentBook, StringComparison.Ordinal)
        );
        var list = showsBooks ? mSmallItemScroll : mItemScroll;
        mSmallItemScroll.Owner.SetActive(showsBooks);
        mItemScroll.Owner.SetActive(!showsBooks);
        if (cards.Count > 0 && mTargetMatCard is null)
        {
            // Set before Fill, because the cells read Selected when they receive their data.
            list.SelectedIndex = 0;
            UpdateTargetItem(cards[0]);
        }
        list.Fill(cards);
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mTargetHeroItem);
        mTargetBook.Destroy();
        base.OnDestroy();
        API.UITools.ReleaseUnusedPictures();
    }

    /// <summary>Replaces a hero that the player already has with the star that they get instead.</summary>
    static MaterialCard ReplaceOwnedHero(MaterialCard card) =>
        HeroManager.Instance.GetHeroCardOrUpCard(card.strID) is { } star && star.ID != card.strID
            ? new(star, amount: 1, bHandBook: false, nLevel: 1, soldierLvType: 0)
            : card;

    void OnClickItemHandler(MaterialCard card, int index)
    {
        // The index belongs to the visible list, and UpdateUI keeps exactly one of the two active.
        var list = mItemScroll.Owner.ActiveSelf ? mItemScroll : mSmallItemScroll;
        list.SelectedIndex = index;
        list.RefreshCells();
        UpdateTargetItem(card);
    }

    void UpdateTargetItem(MaterialCard card)
    {
        mTargetMatCard = card;
        mRightDetailObj.SetActive(true);
        // Here the card's type decides, not its id as in UpdateUI. Books use a plain icon with
        // separate stars, other cards the borrowed hero card.
        var isBook = card.nCardType == Card_Type.TalentBook;
        mTargetHeroItemGo.SetActive(!isBook);
        mTargetBook.Owner.SetActive(isBook);
        mStars.Owner.SetActive(isBook);
        if (isBook)
        {
            mTargetBook.Init();
            mTargetBook.SetData(card.strID, amount: 0);
            mTargetBook.SetOnlyShowIcon(true);
            HeroManager.Instance.SetHereStar(mStars, card.nColor, stageLv: 0, card.nCardType);
        }
        else
            ShowCard(mTargetHeroItem, card);
        mTargetName.text = isBook
            ? API.Text.GetUIString("UI_FreeTalent_13", API.Text.GetNameString(card.strID)) // "Talent: {0}"
            : HeroManager.GetName(card.strID);
        mTargetDescTxt.text = Describe(card);

        // With 0 choices, the explanation replaces the choice area. With 1, the OK button shows
        // without the amount chooser, and from 2 on both show. The tests are ranges, because
        // GetMaxChoices subtracts and can return less than 0.
        var maxChoices = GetMaxChoices(card);
        mTargetNum?.SetMaximum(maxChoices);
        mRectMulti.SetActive(maxChoices > 1);
        mChoiceRectTrans.SetActive(maxChoices > 0);
        mCantChoiceTxt.Owner.SetActive(maxChoices < 1);
        // "You have {0}, but need {1}."
        mCantChoiceTxt.text = API.Text.GetUIString("UI_SelectItem_Error1", mSourceItemAmount, mCompoundCount);
    }

    /// <summary>Shows a card, without a number if there is only one.</summary>
    public static void ShowCard(HeroItem? item, MaterialCard card)
    {
        // SetData receives the card with its amount, so a single card's number is cleared
        // afterwards.
        item?.SetData(card, showPhotoByGained: false);
        if (card.nAmount <= 1)
            item?.SetAmount("");
    }

    static string Describe(MaterialCard card) =>
        card.nCardType switch
        {
            Card_Type.HeroUp => API.Text.GetUIString(
                "UI_HeroUpgrade_des",
                API.Text.GetNameString("HeroSuit_" + card.nCharacterSuitID)
            ),
            Card_Type.SoldierUp when Tables.Get<DSoldierEvoSer>()?.GetByUpConsumeItem1(card.strID) is { } soldiers =>
                API.Text.GetUIString(
                    "UI_SelectItem_Soldier",
                    HeroSoldierInfoPanel.GetName(soldiers.TargetSoldierLvType)
                ),
            Card_Type.HeroCard when HeroManager.Instance.GetDesc(card).Length == 0 => API.Text.GetUIString(
                "UI_SelectItem_Hero",
                API.Text.GetNameString("HeroSuit_" + card.nCharacterSuitID)
            ),
            _ => HeroManager.Instance.GetDesc(card),
        };

    /// <summary>Returns how many of this card the player can choose.</summary>
    int GetMaxChoices(MaterialCard card)
    {
        // Starts from what the source items can pay for; the cases below can only lower it.
        var maxChoices = ItemRules.CountUses(mSourceItemAmount, mCompoundCount);
        var cards = HeroManager.Instance;
        var owned = API.DataService.Running<GeneralInfoService>();
        var info = cards.GetHeroInfoByHeroId(card.strID);
        switch (card.nCardType)
        {
            case Card_Type.EvolveCard:
                maxChoices = Math.Min(maxChoices, 1);
                break;
            // The star's id leads to its hero. If the player doesn't have that hero, this case
            // fails, and the last one excludes HeroUp, so no limit for stars applies.
            case Card_Type.HeroUp when owned?.GetGeneralByID(cards.GetHeroInfoByMatId(card.strID)?.ID) is { } hero:
                maxChoices = Math.Min(maxChoices, CountMissingStars(hero));
                break;
            // The card itself stands for the hero here. If its colour allows 5 stars and 3 are
            // already counted, 2 remain, so 7 possible uses become 2.
            case Card_Type.HeroCard:
                maxChoices = Math.Min(maxChoices, CountMissingStars(card));
                break;
            // Not in use: no item has a largest amount.
            case not Card_Type.HeroUp when info?.MaxAmount >= 1:
                maxChoices = Math.Min(maxChoices, info.MaxAmount - MaterialInfoService.Count(info.ID));
                break;
        }
        // Applied last, so it also caps the result of the cases: 4 becomes 1, but 0 stays 0.
        return mSourceHeroInfo?.IsUsedSingly == true ? Math.Min(maxChoices, 1) : maxChoices;

        // Returns how many more star cards the hero needs, besides those in the bag.
        int CountMissingStars(General hero) =>
            HeroLevels.MaxStars(hero.nColor) - cards.GetHeroUpAndStageCount(hero.strID);
    }

    void OnClickOK()
    {
        // The order of the values must match the service's handler. Without a selected card,
        // nothing is raised.
        if (mTargetMatCard is { } target && mTargetNum is { } chooser)
            Raise(ON_CHOOSE, mSourceItemID, chooser.Amount, target.strID);
    }
}

/// <summary>A choice, shown as a card.</summary>
[Layout("ChoiceItemCell")]
public sealed class ChoiceItemCell : ScrollCellBase
{
    [Child("Chosen")]
    SceneObject mChosenGo = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("Place")]
    SceneObject mPlace = null!;

    HeroItem? mTargetHeroItem1;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not MaterialCard card)
            return;
        mChosenGo.SetActive(Selected);
        // With an amount, the card has no room for its name.
        mName.text = card.nAmount > 1 ? HeroManager.GetName(card.strID) : "";
        // The cell borrows one hero card and keeps it when the list gives it other data; Destroy
        // hands it back.
        mTargetHeroItem1 ??= API.CommonUI.PopHeroItem(mPlace.Transform);
        // The lambda reads m_data and index when the click comes, so it reports the row that the
        // cell holds then.
        mTargetHeroItem1?.Init(() => Raise(ItemChoicePanel.ON_CLICK_ITEM, m_data, index));
        ItemChoicePanel.ShowCard(mTargetHeroItem1, card);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mTargetHeroItem1);
        base.Destroy();
    }
}

/// <summary>A choice, shown as a small icon.</summary>
[Layout("ItemCell")]
public sealed class ChoiceSmallItemCell : ItemIconCell
{
    /// <summary>
    /// Replaces the default click of ItemIconCell, which would show the item's details.
    /// </summary>
    protected override Action Click => () => Raise(ItemChoicePanel.ON_CLICK_ITEM, m_data, index);

    public override void SetData(object? value)
    {
        base.SetData(value);
        // The base class sets up the icon first; then the mark is put on it.
        mPropItem.SetSelStatus(Selected);
    }
}
