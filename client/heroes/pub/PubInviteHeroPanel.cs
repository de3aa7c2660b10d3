/*
 * Splits the heroes from FindFriends into two lists by IsOwned and offers the selected one for an
 * invitation. OnStart must have wired the controls before Fill hands over the trust record; after
 * that, selections and the end of a waiting time go through Refresh, which rebuilds both lists and
 * then the price, button and countdown. The selection is kept as a hero id rather than a row, so
 * it survives each rebuild. The panel itself spends nothing: it only raises Invite.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The great heroes that the player has met in the pub, those still to be won and those that the player has. An
/// invitation immediately brings the hero, or a star for a hero that the player has.
/// </summary>
[Layout("PubInviteHeroPanel")]
public sealed class PubInviteHeroPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player invites a hero. Value: the hero.</summary>
    public const int Invite = 1001;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Capital")]
    SceneObject mCapital = null!;

    [Child("UI/btnClose")]
    CButton mBtnClose = null!;

    [Child("UI/NewTitle")]
    SceneObject mNewTitle = null!;

    [Child("UI/NewHero")]
    LoopHorizontalScrollRect mNewHeroScroll = null!;

    [Child("UI/HasTitle")]
    SceneObject mHasTitle = null!;

    [Child("UI/HasHero")]
    LoopHorizontalScrollRect mHasHeroScroll = null!;

    [Child("UI/None")]
    CText mNone = null!;

    [Child("UI/BtnInvite")]
    CButton mBtnInvite = null!;

    [Child("UI/Cost")]
    CText mCost = null!;

    [Child("UI/CDTip")]
    CText mCDTipTxt = null!;

    PurseSubUI purse = null!;
    /// <summary>
    /// Null until Fill has run; until then Refresh returns early and there is no selected friend.
    /// </summary>
    PubFavorRecord? trust;

    /// <summary>The id of the selected hero, or empty.</summary>
    string selectedId = "";

    public override void OnStart()
    {
        base.OnStart();
        purse = new(mCapital);
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnInvite.Clicked.Add(() =>
        {
            // The missing selection is checked first because the button also looks disabled in
            // that case, and the message about silver would be misleading.
            if (SelectedFriend is not { } friend)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("PubFriend_Choose"));
            else if (mBtnInvite.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetSysString(Currencies.TooLittleSilver));
            else
                Raise(Invite, friend.Hero);
        });
        foreach (var list in new LoopScrollRect[] { mNewHeroScroll, mHasHeroScroll })
        {
            list.SetCellClass<PubInviteHeroCell>();
            list.On<OldFriend>(PubInviteHeroCell.OnClickHeroCell, Select);
        }
    }

    public void Fill(PubFavorRecord trust)
    {
        this.trust = trust;
        Refresh();
    }

    public override void OnDestroy()
    {
        purse?.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>
    /// Searches a new list on each access, so the result is null if nothing is selected or the
    /// selected hero is no longer listed.
    /// </summary>
    OldFriend? SelectedFriend =>
        trust is null
            ? null
            : PubInviteHeroPanelService.FindFriends(trust).Find(friend => friend.Hero.strID == selectedId);

    /// <summary>Selects a hero. A second click opens the hero's page.</summary>
    void Select(OldFriend friend)
    {
        // Compare before the id is overwritten below, or the first click would already open the
        // page.
        if (friend.Hero.strID == selectedId)
            NewHeroCardInfoPanelSvr.OpenPreview(friend.Hero);
        selectedId = friend.Hero.strID;
        Refresh();
    }

    public void Refresh()
    {
        if (trust is null)
            return;
        var friends = PubInviteHeroPanelService.FindFriends(trust);
        FillList(mNewHeroScroll, mNewTitle, friends.FindAll(static friend => !friend.IsOwned));
        FillList(mHasHeroScroll, mHasTitle, friends.FindAll(static friend => friend.IsOwned));
        // Must come before ShowInvitation, which reads this label's active state to hide the
        // button when there are no heroes.
        mNone.Owner.SetActive(friends.Count == 0);
        ShowInvitation(SelectedFriend);
    }

    void FillList(LoopScrollRect list, SceneObject title, List<OldFriend> friends)
    {
        title.SetActive(friends.Count > 0);
        list.Owner.SetActive(friends.Count > 0);
        // A hero is in only one of the two lists, so the other gets -1 and shows no selection. Set
        // this before Fill, as the cells read their Selected state when they receive data.
        list.SelectedIndex = friends.FindIndex(friend => friend.Hero.strID == selectedId);
        list.Fill(friends);
    }

    /// <summary>Shows what the invitation brings and costs, or the time until the next one is possible.</summary>
    void ShowInvitation(OldFriend? friend)
    {
        var maps = MaterialInfoService.Count(PubRules.FreshMap);
        // The price depends on the hero's colour and falls back to 0 if no hero is selected or the
        // table has no matching row.
        var price = friend is null
            ? 0
            : Tables.Get<PubStarLevelSerializer>()?.GetPubStarInfoByStar(friend.Hero.nColor)?.BuyCost ?? 0;
        var nextInvitation = PubRules.NextInvitation(API.Role.LastSpecialRecruitTime);
        var isWaiting = GameTime.GetServerTimestamp < nextInvitation;
        if (friend is null)
            mCost.text = API.Text.GetUIString("PubFriend_Pause");
        else
        {
            var gain = API.Text.GetUIString(friend.IsOwned ? "PubGain_Star" : "PubGain_Joins");
            // A map takes precedence over silver: with one or more, the cost shown is 1 map and
            // the silver price is ignored.
            var cost =
                maps > 0
                    ? API.Text.GetNameString(PubRules.FreshMap) + "  " + Wording.Cost(maps, 1)
                    // "Silver"
                    : API.Text.GetUIString("MailPanel21") + "  " + Wording.Cost(CapitalService.OwnSilver, price);
            mCost.text = API.Text.GetUIString("PubFriend_Gain", gain) + "\n" + cost;
        }
        mCost.Owner.SetActive(!isWaiting);
        mBtnInvite.Owner.SetActive(!isWaiting && !mNone.Owner.ActiveSelf);
        // With 0 maps, 400 silver and a price of 500 the button looks disabled; a single map
        // enables it. It still accepts clicks, so that the handler can explain what is missing.
        mBtnInvite.LooksDisabled = friend is null || maps == 0 && CapitalService.OwnSilver < price;
        mCDTipTxt.Owner.SetActive(isWaiting);
        // Once nextInvitation has passed, a Refresh finds isWaiting false and brings back the cost
        // and the button.
        if (isWaiting)
            Countdown.Start(mCDTipTxt, nextInvitation, Refresh, remainingSeconds =>
                mCDTipTxt.text = API.Text.GetUIString("UIRedeployCD", Countdown.Write(remainingSeconds))
            );
    }
}
