using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>The pub: up to five guests behind a table, and the letters that invite others.</summary>
[Layout("PubRecruitPanel")]
public sealed class PubRecruitPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player clicks a guest. Value: the <see cref="CardRecruitInfo"/>.</summary>
    public const int ON_CLICK_CARD = 1004;

    /// <summary>Raised when the player sends a letter. Value: the letter.</summary>
    public const int ON_CARDPACK_RECRUIT = 2001;

    /// <summary>Raised when the player wants to know whom a letter can bring. Value: the letter.</summary>
    public const int ON_CARDPACK_CHECK = 2002;

    /// <summary>Raised when the player wants other guests.</summary>
    public const int ON_CHANGE_GUESTS = 1001;

    /// <summary>The number of places for letters in the layout.</summary>
    public const int CardPackNumber = 5;

    /// <summary>The number of seats for guests in the layout.</summary>
    public const int CardPoolNumber = PubRules.Seats;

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
    PubFavorRecord? trust;
    PubCardPackRecord? letters;

    /// <summary>The parent of the letters, with the buttons that send them.</summary>
    public SceneObject CardPacks => mCardPacksRoot;

    /// <summary>The button that brings other guests to the table.</summary>
    public SceneObject ChangeGuestsButton => mBtnRefresh.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mBtnInviteHero.Clicked.Add(static () => API.UIService.Open<PubInviteHeroPanelService>());
        mBtnRefresh.Clicked.Add(() => Raise(ON_CHANGE_GUESTS));
        mBtnBuild.Clicked.Add(() =>
        {
            const int plotForPub = 1004; // an id of the table "GoTo"
            Close();
            API.GoToTools.GoTo(plotForPub);
        });
        purse = new(mCapital);
        mTitle.text = API.Text.GetUIString("UIRecruit001"); // "Tavern"
        API.UITools.SetRawImage(
            mBg,
            ResourceDefine.BackgroundPath,
            API.Role.HasEuropeanCity ? "Luo_lvguan" : "Han_lvguan"
        );
        foreach (var root in mCardRoots)
        {
            var seat = new CardRecuitSubUI(root);
            Forward(seat, ON_CLICK_CARD);
            mCardsPool.Add(seat);
        }
        foreach (var (place, root) in mPackRoots.Index())
        {
            var letter = new CardPackSubUI(root, (CARD_PACK_SOURCE)place);
            Forward(letter, ON_CARDPACK_RECRUIT);
            Forward(letter, ON_CARDPACK_CHECK);
            mCardPacks.Add(letter);
        }
    }

    public void Fill(PubRecuitRecord guests, PubFavorRecord trust, PubCardPackRecord letters)
    {
        this.guests = guests;
        this.trust = trust;
        this.letters = letters;
        Refresh();
        RefreshCardsPool();
    }

    public override void OnDestroy()
    {
        foreach (var seat in mCardsPool)
            seat.OnDestroy();
        foreach (var letter in mCardPacks)
            letter.OnDestroy();
        purse?.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>
    /// Shows the button for other guests and its price, or hides it if the guests can't be changed now.
    /// </summary>
    public void ShowChangeGuestsButton()
    {
        var seated = guests?.Seated ?? [];
        mBtnRefresh.Owner.SetActive(PubRules.CanChangeGuests(seated.ConvertAll(static guest => guest.strInterAct)));
        var price = PriceOfGuestChange;
        var isFree = price == GuestChangePrice.Free;
        mRefreshCost.Enabled = !isFree;
        if (isFree)
        {
            mRefreshText.text = API.Text.GetUIString("UIRecruit010"); // "New guests"
            mRefreshAmount.text = API.Text.GetUIString("UIRecruit043"); // "Free"
            return;
        }
        var isCopper = price == GuestChangePrice.Copper;
        // "New guests" / "New guests"
        mRefreshText.text = API.Text.GetUIString(isCopper ? "UIRecruit011" : "UIRecruit012");
        mRefreshCost.SetState((int)(isCopper ? CapitalType.CAPITAL_COPPRE : CapitalType.CAPITAL_SILVER));
        mRefreshAmount.text = Wording.Amount(GetAmount(price));
    }

    /// <summary>Shows the player's letters and their prices.</summary>
    public void Refresh()
    {
        if (letters is null)
            return;
        // The player gets letters with the pub and keeps them, so letters mean that it has been built.
        var isBuilt = letters.Data.Count > 0 || guests?.Data.Count > 0;
        mUnbuilt.SetActive(!isBuilt);
        mCardPacksRoot.SetActive(isBuilt);
        mGuide.Owner.SetActive(isBuilt);
        foreach (var letter in mCardPacks)
            letter.Show(letters.GetCardBySource(letter.Place));
    }

    /// <summary>Shows the guests who are at the table now.</summary>
    public void RefreshCardsPool()
    {
        if (guests is null || trust is null)
            return;
        foreach (var (index, seat) in mCardsPool.Index())
            seat.Show(FindGuest(index, guests, trust));
        ShowChangeGuestsButton();
        var friends = PubInviteHeroPanelService.FindFriends(trust);
        mBtnInviteHero.Owner.SetActive(friends.Count > 0);
        mInviteHeroPulse.RunWhile(
            GameTime.GetServerTimestamp >= PubRules.NextInvitation(API.Role.LastSpecialRecruitTime)
                && friends.Exists(static friend => !friend.IsOwned)
        );
        mGuide.text = API.Text.GetUIString(
            mCardsPool.Exists(static seat => seat.IsTaken)
                ? "UI_PubInter_1" // "Talk to somebody. Those who like you may stay."
                : "UI_PubInter_2" // "The tables are empty. Let new guests in."
        );
    }

    /// <summary>Returns the guest on a seat, or null if it is empty.</summary>
    static CardRecruitInfo? FindGuest(int seat, PubRecuitRecord guests, PubFavorRecord trust)
    {
        if (guests.GetCardByIndex(seat) is not { IsSeated: true } guest)
            return null;
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(guest.strConfig) is not { } hero)
            return null;
        return new(seat, hero, trust.GetRecruitFavor(hero.ID), guest.strInterAct);
    }
}
