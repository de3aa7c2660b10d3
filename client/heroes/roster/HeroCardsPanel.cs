namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with everything that the player has collected. Its five tabs are heroes, the cards that improve them, the
/// books of all heroes and soldiers, and items.
/// </summary>
[Layout("HeroCardsPanel")]
public sealed partial class HeroCardsPanel : FFBasePanel
{
    /// <summary>The tabs of the window.</summary>
    public enum TabType
    {
        None = -1,

        /// <summary>The player's heroes.</summary>
        GENERALTAB = 0,

        /// <summary>The player's cards that improve heroes or soldiers.</summary>
        MATERIALTAB = 1,

        /// <summary>The book of all heroes.</summary>
        HANDBOOKTAB = 2,

        /// <summary>The book of cards that improve soldiers.</summary>
        MaterialBook = 3,
        ITEM = 4,
    }

    /// <summary>Raised when the player clicks a hero. Value: the arguments of the hero's page.</summary>
    public const int OPEN_HERO_CARD_INFO = 1001;

    // The events for a click on soldiers, on an item, and on a card for heroes or soldiers in the bag. The data is the
    // card.
    public const int OPEN_SOLDIER_INFO = 1002;
    public const int ON_CLICK_MATITEM = 1003;
    public const int OPEN_MATERIAL = 1004;

    /// <summary>The largest number of heroes that leaves room for the button to the pub below them.</summary>
    const int MaxHeroesAboveButton = 12;

    [Child("Top/Title")]
    CText mTxtTitle = null!;

    [Child("Top/Close")]
    CButton mbtnClose = null!;

    [Child("BtnToggles")]
    CToggleGroup mSubPageToggles = null!;

    [Child("None")]
    CText mTipsText = null!;

    [Child("General")]
    SceneObject mGeneralPage = null!;

    [Child("General/Toggles")]
    SceneObject mGeneralFilterBar = null!;

    [Child("General/Scroll")]
    LoopVerticalScrollRect mGeneralRect = null!;

    [Child("General/More")]
    SceneObject mMore = null!;

    [Child("General/More/BtnPub")]
    CButton mBtnPub = null!;

    [Child("Material")]
    SceneObject mMaterialPage = null!;

    [Child("Material/Toggles")]
    CToggleGroup mMaterialToggles = null!;

    [Child("Material/Scroll")]
    LoopVerticalScrollRect mMaterialRect = null!;

    [Child("HandBook")]
    SceneObject mHandBookPage = null!;

    [Child("HandBook/Toggles")]
    SceneObject mHandBookFilterBar = null!;

    [Child("HandBook/Scroll")]
    LoopVerticalScrollRect mHandBookRect = null!;

    [Child("MaterialBook")]
    SceneObject mMaterialBookPage = null!;

    [Child("MaterialBook/Toggles")]
    CToggleGroup mMaterialBookToggles = null!;

    [Child("MaterialBook/Scroll")]
    LoopVerticalScrollRect mMaterialBookRect = null!;

    [Child("Item")]
    SceneObject mItemPage = null!;

    [Child("Item/Toggles")]
    LoopHorizontalScrollRect ItemTogglesScroll = null!;

    [Child("Item/Scroll")]
    LoopVerticalScrollRect mItemRect = null!;

    HeroFilterSubPanel mHavingGeneralHeroFilterSubPanel = null!;
    HeroFilterSubPanel mHandBookHeroFilterSubPanel = null!;
    TabType mTabState = TabType.None;
    int materialFilterType = DItemFilterRelationSer.AllItems;
    List<General> shownCards = [];

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();
    static MaterialInfoService? Cards => API.DataService.Running<MaterialInfoService>();

    LoopScrollRect[] Lists => [mGeneralRect, mMaterialRect, mHandBookRect, mMaterialBookRect, mItemRect];

    public TabType TabState
    {
        get => mTabState;
        set
        {
            if (value == mTabState)
                return;
            mTabState = value;
            mGeneralPage.SetActive(value == TabType.GENERALTAB);
            mMaterialPage.SetActive(value == TabType.MATERIALTAB);
            mHandBookPage.SetActive(value == TabType.HANDBOOKTAB);
            mMaterialBookPage.SetActive(value == TabType.MaterialBook);
            mItemPage.SetActive(value == TabType.ITEM);
            mTxtTitle.text = API.Text.GetUIString(
                value switch
                {
                    TabType.MATERIALTAB => "UICard002", // "Materials"
                    TabType.HANDBOOKTAB => "UICard_YingXiongTuJian",
                    TabType.MaterialBook => "UICard_BingCaiLiaoTuJian",
                    TabType.ITEM => "UICard_Item",
                    _ => "UICard001", // "Heroes"
                }
            );
            if (value == TabType.ITEM)
                OnShowMaterialItem(DItemFilterRelationSer.AllItems);
            else
                ShowCards();
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mBtnPub.Clicked.Add(PubRecruitPanelService.GoThere);
        foreach (var list in Lists)
        {
            list.SetCellClass<HeroCell>();
            list.On<General>(HeroCell.ON_CLICK, OnRecivedEvent);
        }
        ItemTogglesScroll.SetCellClass<HeroCardsFilterCell>();
        ItemTogglesScroll.On<int>(HeroCardsFilterCell.ON_CLICK, OnShowMaterialItem);
        mHavingGeneralHeroFilterSubPanel = new(mGeneralFilterBar, deep: 0);
        mHandBookHeroFilterSubPanel = new(mHandBookFilterBar, deep: 0);
        mHavingGeneralHeroFilterSubPanel.On(HeroFilterSubPanel.ON_CLICK_FILTER, () => ShowCards());
        mHandBookHeroFilterSubPanel.On(HeroFilterSubPanel.ON_CLICK_FILTER, () => ShowCards());
        mMaterialToggles.OnNotifyToggleOnEvent.Add(_ => ShowCards());
        mMaterialBookToggles.OnNotifyToggleOnEvent.Add(_ => ShowCards());
        mSubPageToggles.OnNotifyToggleOnEvent.Add(toggle => TabState = (TabType)toggle.ToggleIndex);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        TabState = varStore?.Get<HeroCardsPanelService.Arguments>()?.Tab ?? TabType.GENERALTAB;
        mSubPageToggles.SelectedIndex((int)mTabState);
    }

    public override void OnDestroy()
    {
        mHavingGeneralHeroFilterSubPanel.OnDestroy();
        mHandBookHeroFilterSubPanel.OnDestroy();
        base.OnDestroy();
        API.UITools.ReleaseUnusedPictures();
    }

    /// <summary>Updates the list after the player's cards have changed. The scroll position stays the same.</summary>
    public void Refresh()
    {
        if (mTabState is TabType.HANDBOOKTAB or TabType.MaterialBook)
            return;
        ShowCards(fromTheTop: false);
    }

    void ShowCards(bool fromTheTop = true)
    {
        var (list, cards, emptyTextKey) = mTabState switch
        {
            TabType.GENERALTAB => (
                mGeneralRect,
                Heroes?.GetHerosByFilter(mHavingGeneralHeroFilterSubPanel.GetFilter()),
                "UICard_NoHeroes"
            ),
            TabType.MATERIALTAB => (mMaterialRect, GetMaterials(), "UICard_NoMaterials"),
            TabType.HANDBOOKTAB => (
                mHandBookRect,
                Heroes?.GetHerosByFilter(CardBooks.Heroes, mHandBookHeroFilterSubPanel.GetFilter()),
                "UICard_NoHeroes"
            ),
            TabType.MaterialBook => (mMaterialBookRect, GetMetrialBooks(), "UICard_NoMaterials"),
            _ => (mItemRect, GetMaterialsByFilterType(materialFilterType), "UICard_NoItems"),
        };
        shownCards = cards ?? [];
        mTipsText.text = API.Text.GetUIString(emptyTextKey);
        mTipsText.Owner.SetActive(shownCards.Count == 0);
        mMore.SetActive(shownCards.Count <= MaxHeroesAboveButton);
        list.SetObjectsToFill(shownCards);
        if (fromTheTop)
            list.RefillCells();
        else
            list.RefreshCells();
    }

    static int GetSelectedIndex(CToggleGroup toggles) => toggles.GetSelectedIndex() is [var index, ..] ? index : 0;

    List<General>? GetMaterials() =>
        Cards
            ?.GetMaterialCardsByCardType(
                (GeneralInfoService.Material_Filter)GetSelectedIndex(mMaterialToggles) switch
                {
                    GeneralInfoService.Material_Filter.ADV => [Card_Type.HeroUp],
                    GeneralInfoService.Material_Filter.SOLDIER => [Card_Type.SoldierUp],
                    _ => [Card_Type.HeroUp, Card_Type.SoldierUp],
                }
            )
            .ConvertAll<General>(static card => card);

    /// <summary>Returns the cards of the selected soldier type. The first toggle stands for all of them.</summary>
    List<General> GetMetrialBooks()
    {
        var toggle = GetSelectedIndex(mMaterialBookToggles);
        return CardBooks.Soldiers.FindAll(card => toggle == 0 || card.nColSoldierType == toggle - 1);
    }

    static List<General>? GetMaterialsByFilterType(int showType) =>
        Cards
            ?.GetMaterialCardsByFilterType(showType)
            .OrderByDescending(GetMatrialTypeWeight)
            .ThenByDescending(static card => card.nColor)
            .ToList<General>();

    /// <summary>Returns a number for sorting. Cards with a higher one come first.</summary>
    static int GetMatrialTypeWeight(General card) =>
        card.nCardType switch
        {
            Card_Type.HeroUp => 4,
            Card_Type.SoldierUp => 3,
            Card_Type.SkillUp => 2,
            Card_Type.HeroExpUp => 1,
            _ => 4 - (int)card.nCardType,
        };

    void OnShowMaterialItem(int filter)
    {
        materialFilterType = filter;
        if (Tables.Get<DItemFilterRelationSer>() is { } table && table.GetFilterTypeArr() is { } filters)
        {
            ItemTogglesScroll.SelectedIndex = filters.IndexOf(filter);
            ItemTogglesScroll.Fill(filters.ConvertAll(id => new HeroCardsFilterCellData(table.GetFilterName(id), id)));
        }
        ShowCards();
    }

    /// <summary>Opens the card that the player has clicked.</summary>
    void OnRecivedEvent(General card)
    {
        // Cards for heroes and soldiers can't be used from the bag, so they are only shown large.
        if (card.nCardType is not (Card_Type.HeroCard or Card_Type.HeroUp or Card_Type.SoldierUp))
            Raise(ON_CLICK_MATITEM, card);
        else if (card is MaterialCard)
            Raise(OPEN_MATERIAL, card);
        else if (card.nCardType == Card_Type.SoldierUp)
            Raise(OPEN_SOLDIER_INFO, card);
        else
        {
            var source =
                mTabState == TabType.HANDBOOKTAB ? HeroCardPhoto.Type.ILLUSTRATED : HeroCardPhoto.Type.HERO_CARD_INFO;
            // Pass on the list, so that the arrows on the hero's page step through the same heroes.
            Raise(OPEN_HERO_CARD_INFO, new NewHeroCardInfoPanelSvr.Arguments(card, source, shownCards));
        }
    }
}
