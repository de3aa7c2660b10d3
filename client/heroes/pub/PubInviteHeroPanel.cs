using Common;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The great heroes that the player has met in the pub, those still to be won and those that the player has. Each of
/// them comes when invited.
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
    PubFavorRecord? trust;

    /// <summary>The id of the selected hero, or empty.</summary>
    string chosenId = "";

    public override void OnStart()
    {
        base.OnStart();
        purse = new(mCapital);
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnInvite.Clicked.Add(() =>
        {
            if (Chosen is not { } friend)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("PubFriend_Choose"));
            else if (mBtnInvite.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetSysString("UISpeedUpLessMoney"));
            else
                Raise(Invite, friend.Hero);
        });
        foreach (var list in new LoopScrollRect[] { mNewHeroScroll, mHasHeroScroll })
        {
            list.SetCellClass<PubInviteHeroCell>();
            list.On<OldFriend>(PubInviteHeroCell.OnClickHeroCell, Choose);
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

    OldFriend? Chosen =>
        trust is null
            ? null
            : PubInviteHeroPanelService.FindFriends(trust).Find(friend => friend.Hero.strID == chosenId);

    /// <summary>Selects a hero. A second tap opens the hero's page.</summary>
    void Choose(OldFriend friend)
    {
        if (friend.Hero.strID == chosenId)
            API.UIService.Open<NewHeroCardInfoPanelSvr>(
                new NewHeroCardInfoPanelSvr.Arguments(friend.Hero, HeroCardPhoto.Type.ILLUSTRATED)
            );
        chosenId = friend.Hero.strID;
        Refresh();
    }

    public void Refresh()
    {
        if (trust is null)
            return;
        var friends = PubInviteHeroPanelService.FindFriends(trust);
        Fill(mNewHeroScroll, mNewTitle, friends.FindAll(static friend => !friend.IsOwned));
        Fill(mHasHeroScroll, mHasTitle, friends.FindAll(static friend => friend.IsOwned));
        mNone.Owner.SetActive(friends.Count == 0);
        ShowInvitation(Chosen);
    }

    void Fill(LoopScrollRect list, SceneObject title, List<OldFriend> friends)
    {
        title.SetActive(friends.Count > 0);
        list.Owner.SetActive(friends.Count > 0);
        list.SelectedIndex = friends.FindIndex(friend => friend.Hero.strID == chosenId);
        list.SetObjectsToFill(friends);
        list.RefillCells();
    }

    /// <summary>Shows what the invitation brings and costs, or the time until the next one is possible.</summary>
    void ShowInvitation(OldFriend? friend)
    {
        var maps = API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(PubRules.FreshMap) ?? 0;
        var silver = API.DataService.Running<CapitalService>()?.Silver ?? 0;
        var price = friend is null
            ? 0
            : Tables.Get<PubStarLevelSerializer>()?.GetPubStarInfoByStar(friend.Hero.nColor)?.BuyCost ?? 0;
        var pauseEnd = API.Role.LastSpecialRecruitTime + PubRules.InvitationPause;
        var isWaiting = pauseEnd >= GameTime.GetServerTimestamp;
        if (friend is null)
            mCost.text = API.Text.GetUIString("PubFriend_Pause");
        else
        {
            var gain = API.Text.GetUIString(friend.IsOwned ? "PubGain_Star" : "PubGain_Joins");
            var cost =
                maps > 0
                    ? API.Text.GetNameString(PubRules.FreshMap) + "  " + Wording.Cost(maps, 1)
                    : API.Text.GetUIString("MailPanel21") + "  " + Wording.Cost(silver, price);
            mCost.text = API.Text.GetUIString("PubFriend_Gain", gain) + "\n" + cost;
        }
        mCost.Owner.SetActive(!isWaiting);
        mBtnInvite.Owner.SetActive(!isWaiting && !mNone.Owner.ActiveSelf);
        mBtnInvite.LooksDisabled = friend is null || maps == 0 && silver < price;
        mCDTipTxt.Owner.SetActive(isWaiting);
        if (isWaiting)
            Countdown.Start(mCDTipTxt, pauseEnd + 1, Refresh, left =>
                mCDTipTxt.text = API.Text.GetUIString("UIRedeployCD", Countdown.Write(left))
            );
    }
}

/// <summary>A great hero that the player has met, and how much the hero trusts the player.</summary>
public sealed record OldFriend(General Hero, int Favor, int MostFavor, bool IsOwned) : IRowAbout
{
    object IRowAbout.About => Hero.strID;
}

/// <summary>A hero in the list of those that can be invited.</summary>
[Layout("PubInviteHeroCell")]
public sealed class PubInviteHeroCell : ScrollCellBase
{
    /// <summary>Raised when the player taps the hero. Value: the <see cref="OldFriend"/>.</summary>
    public const int OnClickHeroCell = 12323;

    [Child("HeroItem")]
    SceneObject place = null!;

    [Child("Chosen")]
    SceneObject chosen = null!;

    [Child("Favor")]
    Slider mFavor = null!;

    [Child("Favor/SliderText")]
    CText mFavorNum = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not OldFriend friend)
            return;
        mHeroItem ??= API.CommonUI.PopHeroItem(place.Transform);
        mHeroItem?.Init(() => Raise(OnClickHeroCell, m_data));
        // If the player already has the hero, show the hero's current state.
        mHeroItem?.SetData(
            API.DataService.Running<GeneralInfoService>()?.GetGeneralByID(friend.Hero.strID) ?? friend.Hero,
            showPhotoByGained: false
        );
        chosen.SetActive(Selected);
        mFavor.Value = friend.Favor / (float)Math.Max(1, friend.MostFavor);
        mFavorNum.text = $"{friend.Favor} / {friend.MostFavor}";
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.Destroy();
    }
}
