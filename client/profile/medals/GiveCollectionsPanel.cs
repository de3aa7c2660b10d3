/*
 * Shows one medal with its price and the list of friends, and raises Give once a friend is chosen
 * and the player can pay. OnStart connects the buttons once, while OnShow loads the medal and
 * price and then calls ShowFriends, which ends in UpdateSelUI. The window's service calls
 * ShowFriends again when the friends change and UpdateSelUI when the money or gift count changes,
 * and it turns Give into the request to the server. A row reports its click to the panel, which
 * holds the selection.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window in which the player gives a medal to a friend, which costs money.</summary>
[Layout("GiveCollectionsPanel")]
public sealed class GiveCollectionsPanel : FFBasePanel
{
    /// <summary>
    /// Raised when the player gives the medal away. Values: the uid of the friend, and the ID of the medal.
    /// </summary>
    public const int Give = 1001;

    [Child("shade")]
    CButton mShade = null!;

    [Child("Frame/Close")]
    CButton mClose = null!;

    [Child("Frame/Card")]
    SceneObject mCardPlace = null!;

    [Child("Frame/Cost")]
    CText mGive_Cost_Amount = null!;

    [Child("Frame/CostIcon")]
    CStateImage mCostStateImg = null!;

    [Child("Frame/Count")]
    CText mSendCountTxt = null!;

    [Child("Frame/Friends")]
    LoopVerticalScrollRect mGive_Frien_FriendsScrollRect = null!;

    [Child("Frame/None")]
    SceneObject mNone = null!;

    [Child("Frame/BtnGive")]
    CButton mGive_Give_BtnGive = null!;

    /// <summary>
    /// Taken with PopHeroItem in OnStart, and handed back with PushHeroItem in OnDestroy.
    /// </summary>
    HeroItem? mGive_Give_CollectionsItem;
    /// <summary>
    /// Null if the medal has no card or no price entry. CanPay is then false, although the price is
    /// displayed as 0.
    /// </summary>
    DMedalGiftCostInfo? mGiftCostInfo;
    FriendsData? mSelfriendData;
    string sendItemID = "";

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mGive_Give_CollectionsItem = API.CommonUI.PopHeroItem(mCardPlace.Transform);
        mGive_Frien_FriendsScrollRect.SetCellClass<GiftFriendCell>();
        // The selected index has to be set before the cells are refreshed, because a cell reads
        // Selected when it draws its mark.
        mGive_Frien_FriendsScrollRect.On<FriendsData, int>(GiftFriendCell.ON_CLICK_ITEM, (friend, index) =>
        {
            mSelfriendData = friend;
            mGive_Frien_FriendsScrollRect.SelectedIndex = index;
            mGive_Frien_FriendsScrollRect.RefreshCells();
            UpdateSelUI();
        });
        mGive_Give_BtnGive.Clicked.Add(() =>
        {
            // The button only looks disabled when something is missing, so a click still gets here
            // and is answered with the reason. A missing friend is reported before a lack of
            // money.
            if (mSelfriendData is not { } friend)
            {
                API.CommonUI.ShowSystemText(API.Text.GetSysString("sys_please_select_one_friend"));
                return;
            }
            if (!CanPay)
            {
                API.CommonUI.ShowSystemText(API.Text.GetUIString(MedalRules.TooExpensive));
                return;
            }
            Raise(Give, friend.uID, sendItemID);
            Close();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        sendItemID = varStore?.Get<GiveCollectionsPanelService.Arguments>()?.Medal ?? "";
        // Forget the friend chosen at an earlier showing, otherwise ShowFriends would find and
        // select them again.
        mSelfriendData = null;
        var card = API.DataService.Running<GeneralInfoService>()?.GetCard(sendItemID);
        mGiftCostInfo = card is null ? null : Tables.Get<DMedalGiftCostSer>()?.GetByColor(card.nColor);
        if (card is not null)
            mGive_Give_CollectionsItem?.SetData(card, showPhotoByGained: false);
        mCostStateImg.SetState(KindOfMoney);
        ShowFriends();
    }

    /// <summary>Updates the list of friends, and keeps the selected one if possible.</summary>
    public void ShowFriends()
    {
        var friends = API.DataService.Running<FriendsDataService>()?.FriendsData ?? [];
        mNone.SetActive(friends.Count == 0);
        // The friend is looked up by uid, since their position can change: a friend who moves from
        // row 3 to row 1 stays selected, now with index 1.
        var selectedIndex = friends.FindIndex(friend => friend.uID == mSelfriendData?.uID);
        // The chosen friend is no longer in the list, so drop them. The medal then can't be given
        // until another one is chosen.
        if (selectedIndex < 0)
            mSelfriendData = null;
        mGive_Frien_FriendsScrollRect.SelectedIndex = selectedIndex;
        mGive_Frien_FriendsScrollRect.Fill(friends);
        UpdateSelUI();
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mGive_Give_CollectionsItem);
        base.OnDestroy();
    }

    int KindOfMoney => mGiftCostInfo?.GiftCostTYPE ?? MedalRules.PaidInSilver;
    long OwnedMoney => CapitalService.Count((int)MedalRules.MoneyOf(KindOfMoney));
    /// <summary>
    /// Having exactly the price is enough: 500 owned pays a cost of 500, but 499 doesn't.
    /// </summary>
    bool CanPay => mGiftCostInfo is not null && OwnedMoney >= mGiftCostInfo.GiftCost;

    /// <summary>Shows the price beside the player's money, and how many medals they have given away today.</summary>
    public void UpdateSelUI()
    {
        mGive_Cost_Amount.text = Wording.Cost(OwnedMoney, mGiftCostInfo?.GiftCost ?? 0);
        mSendCountTxt.text = API.Text.GetUIString("UI_NumberOfSendCollections") + API.Role.MedalGiftCount;
        mGive_Give_BtnGive.LooksDisabled = mSelfriendData is null || !CanPay;
    }
}

/// <summary>A friend in the list.</summary>
[Layout("GiftFriendCell")]
public sealed class GiftFriendCell : ScrollCellBase
{
    /// <summary>Raised when a friend is clicked. Values: the friend and the row's index.</summary>
    public const int ON_CLICK_ITEM = 12345;

    [Child("Button")]
    CButton mItemBtn = null!;

    [Child("Head")]
    CImage mHead_HeadM_Head = null!;

    [Child("Name")]
    CText mItem_Commo_txtPlayerName = null!;

    [Child("Chosen")]
    SceneObject mSelImg = null!;

    public override void Init()
    {
        base.Init();
        // The friend and index are read at the click, not here, so the handler stays right when
        // the cell is given another row.
        mItemBtn.Clicked.Add(() => Raise(ON_CLICK_ITEM, m_data, index));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FriendsData friend)
            return;
        mItem_Commo_txtPlayerName.text = friend.playerName;
        API.UITools.SetPortrait(mHead_HeadM_Head, friend.headID);
        mSelImg.SetActive(Selected);
    }
}
