using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>The tavern: five guests behind a table, and the letters that invite others.</summary>
[Layout("PubRecruitPanel")]
public sealed class PubRecruitPanel : IPanel, IFollowsPurse
{
    public const int ON_CLICK_CARD = 1004;
    public const int ON_CARDPACK_RECRUIT = 2001;
    public const int ON_CARDPACK_CHECK = 2002;
    public const int ON_REFRESH = 1001;
    public const int CardPackNumber = 5;
    public const int CardPoolNumber = 5;

    [Child("Bg")]
    CRawImage mBg = null!;

    [Child("UIFrame/btnClose")]
    CButton mBtnClose = null!;

    [Child("UIFrame/Title/Text")]
    CText mTitle = null!;

    [Child("BtnInviteHero")]
    CButton mBtnInviteHero = null!;

    [Child("BtnInviteHero/Icon")]
    TweenScale mInviteHeroPulse = null!;

    [Child("BtnRefresh")]
    CButton mBtnRefresh = null!;

    [Child("BtnRefresh/Text")]
    CText mRefreshText = null!;

    [Child("BtnRefresh/Cost")]
    CStateImage mRefreshCost = null!;

    [Child("BtnRefresh/Cost/Amount")]
    CText mRefreshAmount = null!;

    [Child("txtDes")]
    CText mGuide = null!;

    [Child("Capital")]
    SceneObject mCapital = null!;

    [Child("CardPacks")]
    SceneObject mCardPacksRoot = null!;

    [Child("Unbuilt")]
    SceneObject mUnbuilt = null!;

    [Child("Unbuilt/BtnBuild")]
    CButton mBtnBuild = null!;

    [Child("CardPacks/Pack0{0}", From = 1, To = CardPackNumber)]
    SceneObject[] mPackRoots = null!;

    [Child("CardsPool/Card{0}", From = 0, To = CardPoolNumber - 1)]
    SceneObject[] mCardRoots = null!;

    readonly List<CardRecuitSubUI> mCardsPool = [];
    readonly List<CardPackSubUI> mCardPacks = [];
    PurseSubUI purse = null!;
    PubRecuitRecord? guests;
    PubFavorRecord? favors;
    PubCardPackRecord? packs;

    /// <summary>The parent of all buttons that spend something on new guests.</summary>
    public SceneObject CardPacks => mCardPacksRoot;
    public SceneObject RefreshButton => mBtnRefresh.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnInviteHero.Clicked.Add(static () => API.UIService.Open<PubInviteHeroPanelService>());
        mBtnRefresh.Clicked.Add(() => Raise(ON_REFRESH));
        mBtnBuild.Clicked.Add(() =>
        {
            const int site = 1004;
            Close();
            API.GoToTools.GoTo(site);
        });
        purse = new(mCapital);
        mTitle.text = API.Text.GetUIString("UIRecruit001");
        API.UITools.SetRawImage(
            mBg,
            ResourceDefine.BackgroundPath,
            API.Role.InnerCityStyle != 0 ? "Han_lvguan" : "Luo_lvguan",
            "default"
        );
        foreach (var root in mCardRoots)
        {
            var card = new CardRecuitSubUI(root);
            Forward(card, ON_CLICK_CARD);
            mCardsPool.Add(card);
        }
        foreach (var (source, root) in mPackRoots.Index())
        {
            var pack = new CardPackSubUI(root, (CARD_PACK_SOURCE)source);
            Forward(pack, ON_CARDPACK_RECRUIT);
            Forward(pack, ON_CARDPACK_CHECK);
            mCardPacks.Add(pack);
        }
    }

    public void Fill(PubRecuitRecord guests, PubFavorRecord favors, PubCardPackRecord packs)
    {
        this.guests = guests;
        this.favors = favors;
        this.packs = packs;
        Refresh();
        RefreshCardsPool();
    }

    public override void OnDestroy()
    {
        foreach (var part in mCardsPool)
            part.OnDestroy();
        foreach (var part in mCardPacks)
            part.OnDestroy();
        purse?.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>Shows what it costs now to replace the guests.</summary>
    public void ShowRefresh()
    {
        var seated = guests?.Data.FindAll(static guest => guest.cardStatus == CARD_STATUS.CARD_STATUS_NORMAL) ?? [];
        mBtnRefresh.Owner.SetActive(
            seated.Count > 0 && seated.TrueForAll(static guest => PubRules.MayChange(guest.strInterAct))
        );
        var (text, state, cost) = RefreshPayment switch
        {
            PubRules.FreshForNothing => ("UIRecruit010", 0, ""),
            PubRules.FreshForCopper => ("UIRecruit011", 1, "CopperCost"),
            _ => ("UIRecruit012", 2, "FreshSilver"),
        };
        mRefreshText.text = API.Text.GetUIString(text);
        mRefreshCost.Enabled = state > 0;
        if (state > 0)
            mRefreshCost.SetState(state);
        mRefreshAmount.text =
            state > 0
                ? Wording.Amount(Tolerant.Int(API.Text.GetGameConfigString(cost)))
                : API.Text.GetUIString("UIRecruit043");
    }

    /// <summary>Shows the player's letters and their prices.</summary>
    public void Refresh()
    {
        if (packs is null)
            return;
        // The player gets letters with the tavern and keeps them, so letters mean that it has been built.
        var built = packs.Data.Count > 0 || guests?.Data.Count > 0;
        mUnbuilt.SetActive(!built);
        mCardPacksRoot.SetActive(built);
        mGuide.Owner.SetActive(built);
        foreach (var pack in mCardPacks)
            pack.Show(packs.GetCardBySource((int)pack.Source));
    }

    /// <summary>Shows the guests who are at the table now.</summary>
    public void RefreshCardsPool()
    {
        if (guests is null || favors is null)
            return;
        foreach (var (place, seat) in mCardsPool.Index())
        {
            var guest = guests.GetCardByIndex(place);
            var row =
                guest?.cardStatus == CARD_STATUS.CARD_STATUS_NORMAL
                    ? Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(guest.strConfig)
                    : null;
            seat.Show(row is null ? null : new(place, row, favors.GetRecruitFavor(row.ID), guest!.strInterAct));
        }
        ShowRefresh();
        var friends = PubInviteHeroPanelService.Candidates(favors);
        mBtnInviteHero.Owner.SetActive(friends.Count > 0);
        mInviteHeroPulse.RunWhile(
            API.Role.LastSpecialRecruitTime + PubRules.Pause < GameTime.GetServerTimestamp
                && friends.Exists(static friend => !friend.IsOwned)
        );
        mGuide.text = API.Text.GetUIString(
            mCardsPool.Exists(static seat => seat.Taken) ? "UI_PubInter_1" : "UI_PubInter_2"
        );
    }
}
