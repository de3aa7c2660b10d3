namespace Ordovan.GameLogic.UI;

/// <summary>Great heroes who like the player. One of them may be invited every fifteen days.</summary>
[Layout("PubInviteHeroPanel")]
public sealed class PubInviteHeroPanel() : IPanel("PubInviteHeroPanel"), IFollowsPurse
{
    /// <summary>Carries the hero.</summary>
    public const int Invite = 1001;

    const long PauseSeconds = 15 * 86400;
    const int Silver = 200;
    const string RefreshCard = "WorldRefreshCard";

    [Child("Mask")] CButton mMask = null!;
    [Child("UI/btnClose")] CButton mBtnClose = null!;
    [Child("UI/Scroll")] LoopVerticalScrollRect mScroll = null!;
    [Child("UI/None")] CText mNone = null!;
    [Child("UI/BtnInvite")] CButton mBtnInvite = null!;
    [Child("UI/Cost")] CText mCost = null!;
    [Child("UI/CDTip")] CText mCDTipTxt = null!;

    PubFavorRecord? favors;
    General? mChooseGen;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mBtnInvite.Clicked.Add(() => { if (mChooseGen is not null) DispatchEvent(new BubbleEvent(Invite, VarStores.Of(mChooseGen))); });
        mScroll.SetCellClass<PubInviteHeroCell>();
        mScroll.AddEventListener(PubInviteHeroCell.OnClickHeroCell, e =>
        {
            if ((e as BubbleEvent)?.data is not { } chosen) return;
            mChooseGen = chosen.GetObject(0) as General;
            mScroll.SelectedIndex = chosen.GetInt(1);
            mScroll.RefreshCells();
            Refresh();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        favors = varStore?.GetCount() > 0 ? varStore.GetObject(0) as PubFavorRecord : null;
        ShowHeroList();
    }

    public override void OnDestroy()
    {
        mScroll?.ClearCells(true);
        base.OnDestroy();
    }

    public void ShowHeroList()
    {
        if (favors is null) return;
        var heroes = PubInviteHeroPanelService.Candidates(favors);
        mScroll.SelectedIndex = heroes.FindIndex(hero => hero.strID == mChooseGen?.strID);
        if (mScroll.SelectedIndex < 0) mChooseGen = null;
        mNone.Owner.SetActive(heroes.Count == 0);
        mScroll.SetObjectsToFill(heroes);
        mScroll.RefillCells();
        Refresh();
    }

    public void Refresh()
    {
        var cards = API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(RefreshCard) ?? 0;
        var silver = API.DataService.Running<CapitalService>()?.Silver ?? 0;
        var free = API.Role.LastSpecialRecruitTime + PauseSeconds;
        var waits = free >= GameTime.GetServerTimestamp;
        mCost.text = cards > 0 ? API.Text.GetNameString(RefreshCard) + "  1/" + cards : API.Text.GetUIString("MailPanel21") + "  " + HeroCosts.Written(Silver, silver);
        mCost.Owner.SetActive(!waits);
        mBtnInvite.Owner.SetActive(!waits);
        mBtnInvite.Interactable = mChooseGen is not null && (cards > 0 || silver >= Silver);
        mCDTipTxt.Owner.SetActive(waits);
        if (waits) Countdown.Start(mCDTipTxt, free + 1, Refresh, left => mCDTipTxt.text = API.Text.GetUIString("UIRedeployCD", Countdown.Write(left)));
    }
}

/// <summary>A hero who can be chosen.</summary>
[Layout("PubInviteHeroCell")]
public sealed class PubInviteHeroCell : ScrollCellBase
{
    /// <summary>Carries the hero and his place.</summary>
    public const int OnClickHeroCell = 12323;

    [Child("HeroItem")] SceneObject place = null!;
    [Child("Chosen")] SceneObject chosen = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General hero) return;
        mHeroItem ??= API.CommonUI.PopHeroItem(place.Transform);
        mHeroItem?.Init(() => DispatchEvent(new BubbleEvent(OnClickHeroCell, VarStores.Of(m_data, index))));
        mHeroItem?.SetData(hero, false);
        chosen.SetActive(Selected);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.Destroy();
    }
}
