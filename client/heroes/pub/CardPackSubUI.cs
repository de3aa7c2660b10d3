using static Ordovan.GameLogic.Service.PubRecruitPanelService;

namespace Ordovan.GameLogic.UI;

/// <summary>A letter that invites new guests to the tavern, with its price or the time until it is free.</summary>
public sealed class CardPackSubUI(SceneObject root, CARD_PACK_SOURCE source) : ISubUI(root)
{
    [Child("Title")]
    CText mTitle = null!;

    [Child("FreeText")]
    CText mFreeText = null!;

    [Child("UnlockTips")]
    CText mUnlockTips = null!;

    [Child("BtnPreview")]
    CButton mBtnPreview = null!;

    [Child("BtnSwitch")]
    CButton mBtnSwitch = null!;

    [Child("BtnSwitch/RedPoint")]
    SceneObject mOtherFree = null!;

    [Child("BtnRecuit")]
    CButton mBtnRecuit = null!;

    [Child("BtnRecuit/Text")]
    SceneObject mBesidePrice = null!;

    [Child("BtnRecuit/Alone")]
    SceneObject mAlone = null!;

    [Child("BtnRecuit/Cost")]
    CStateImage mCost = null!;

    [Child("BtnRecuit/Cost/Amount")]
    CText mAmount = null!;

    [Child("BtnRecuit/UpdateCard")]
    SceneObject mUpdateCard = null!;

    [Child("BtnRecuit/UpdateCard/Amount")]
    CText mCards = null!;

    [Child("RedPoint")]
    SceneObject mRedPoint = null!;

    PubCardPack? pack;
    List<PubCardPack> offered = [];

    /// <summary>The reason why no letter can be sent now. It appears when the player taps the grey button.</summary>
    string obstacle = "";

    /// <summary>The settings key for the letter that the player last sent to the region.</summary>
    static string LastLetter => API.Role.Name + "LOCAL_AREA_PACK_ID";

    public CARD_PACK_SOURCE Source { get; } = source;

    public override void OnStart()
    {
        base.OnStart();
        mBtnRecuit.Clicked.Add(() =>
        {
            if (mBtnRecuit.LooksDisabled)
                API.CommonUI.ShowSystemText(obstacle);
            else if (pack is not null)
                Raise(PubRecruitPanel.ON_CARDPACK_RECRUIT, pack);
        });
        mBtnSwitch.Clicked.Add(Choose);
        mBtnPreview.Clicked.Add(() =>
        {
            if (pack is not null)
                Raise(PubRecruitPanel.ON_CARDPACK_CHECK, pack);
        });
    }

    public void Show(List<PubCardPack> packs)
    {
        offered = packs;
        pack = packs.Find(static one => one.nCardPackId == Prefs.Get(LastLetter, 0)) ?? packs.FirstOrDefault();
        ShowPack();
    }

    void ShowPack()
    {
        mBtnSwitch.Owner.SetActive(offered.Count > 1);
        mOtherFree.SetActive(
            offered.Exists(other => other != pack && other.nCardState == CardState.CARD_PACK_STATUS_FREE_TIP)
        );
        var terms = pack is null
            ? null
            : Tables.Get<PubCardPackConfSerializer>()?.GetPubCardPackConfInfoById(pack.nCardPackId);
        Active = pack is not null || Source != CARD_PACK_SOURCE.CARD_PACK_NEW_HAND;
        mTitle.text = API.Text.GetUIString(
            Source switch
            {
                CARD_PACK_SOURCE.CARD_PACK_NEW_HAND => "UIRecruit041",
                CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE => "UIRecruit022",
                CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE => "UIRecruit023",
                CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => "UIRecruit024",
                _ => "UIRecruit025",
            }
        );
        if (terms is not null && offered.Count > 1)
            mTitle.text = Wording.Said(mTitle.text, NameOf(pack!));
        mBtnRecuit.Owner.SetActive(terms is not null);
        mFreeText.Owner.SetActive(terms is not null);
        mUnlockTips.Owner.SetActive(terms is null);
        mBtnPreview.Owner.SetActive(terms is not null);
        mRedPoint.SetActive(pack?.nCardState == CardState.CARD_PACK_STATUS_FREE_TIP);
        if (terms is null)
            ShowLocked();
        else
            ShowTerms(pack!, terms);
    }

    static string NameOf(PubCardPack pack) => API.Text.GetUIString($"UIRecruitCard{pack.nCardPackId:00}_Name");

    /// <summary>Lets the player choose a letter. The region has one for each soldier type.</summary>
    void Choose() =>
        API.CommonUI.UISelPanelSvr?.ShowSelPanel(
            VarStores.Of([
                .. offered.SelectMany(other =>
                    (object[])
                        [
                            NameOf(other),
                            (Action)(
                                () =>
                                {
                                    Prefs.Set(LastLetter, other.nCardPackId);
                                    Show(offered);
                                }
                            ),
                            other.nCardState == CardState.CARD_PACK_STATUS_FREE_TIP,
                        ]
                ),
            ])
        );

    void ShowLocked() =>
        mUnlockTips.text = Source switch
        {
            CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE => API.Text.GetUIString("UI_PubNoTavern"),
            CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => API.Text.GetUIString(
                "UI_RecruitPanel_Tips1",
                Tolerant.Int(API.Text.GetGameConfigString("RecruitCastelLevel"))
            ),
            _ => API.Text.GetUIString("UI_RecruitPanel_Tips2"),
        };

    void ShowTerms(PubCardPack pack, PubCardPackConfInfo terms)
    {
        var free = PubRules.FreeLetters(
            terms.DailyFreeCount,
            pack.nDailyFreeUse,
            terms.DailyMaxCount,
            pack.nRefreshCount
        );
        var isWaiting = free > 0 && pack.nCoolDownStartTime > 0;
        var left = terms.DailyMaxCount - pack.nRefreshCount;
        var today = terms.DailyMaxCount > 0 ? API.Text.GetUIString("UIRecruit029", left) : "";
        var (dailyLimit, sentToday) = DailyLimit;
        var open = PubRules.MayWrite(terms.DailyMaxCount, pack.nRefreshCount, dailyLimit, sentToday);
        Countdown.End(mFreeText);
        if (!open)
            mFreeText.text = API.Text.GetUIString("UIRecruit029", 0);
        else if (isWaiting)
            Countdown.Start(mFreeText, pack.nCoolDownStartTime + pack.CoolTimeInterval, each: seconds =>
                mFreeText.text = Wait(seconds) + Below(today)
            );
        else if (free > 0)
            mFreeText.text = API.Text.GetUIString("UIRecruit030", free) + (left > free ? Below(today) : "");
        else if (today.Length > 0)
            mFreeText.text = today;
        else
            mFreeText.text = RemainingAmount()
                ?? API.Text.GetUIString(terms.DailyFreeCount > 0 ? "UIRecruit031" : "UIRecruit_Paid");

        var cards =
            Source == CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE
                ? API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(PubRules.FreshMap) ?? 0
                : 0;
        mUpdateCard.SetActive(cards > 0);
        mCards.text = Wording.Cost(cards, 1);
        mCost.Owner.SetActive(cards == 0 && (free <= 0 || isWaiting) && terms.MoneyConsume is not null);
        mBesidePrice.SetActive(cards > 0 || mCost.Owner.ActiveSelf);
        mAlone.SetActive(!mBesidePrice.ActiveSelf);
        obstacle =
            !open ? API.Text.GetUIString("UIRecruit029", 0)
            : mCost.Owner.ActiveSelf && !HeroCosts.CanPay(terms.MoneyConsume)
                ? API.Text.GetSysString(
                    terms.MoneyConsume!.ItemName == (int)CapitalType.CAPITAL_COPPRE ? "UIRecruit015" : "UIRecruit016"
                )
            : "";
        mBtnRecuit.LooksDisabled = obstacle.Length > 0;
        if (terms.MoneyConsume is not { } price)
            return;
        mCost.SetState(price.ItemName);
        mAmount.text = Wording.Whole(price.ItemVaule);
    }

    /// <summary>The daily limit for all letters of this kind, and how many have been sent today.</summary>
    (int Most, int Written) DailyLimit =>
        Source switch
        {
            CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => (PubRules.MostToRealm, API.Role.DailyWorldCount),
            CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE => (PubRules.MostToProvinces, API.Role.DailyAreaCount),
            _ => default,
        };

    string? RemainingAmount() =>
        !LaunchInfo.bInternet && DailyLimit is { Most: > 0 } all
            ? API.Text.GetUIString("UI_RemainingAmount", all.Most - all.Written, all.Most)
            : null;

    static string Wait(long seconds) =>
        API.Text.GetUIString("UIRecruit027", $"{seconds / 3600:00}", $"{seconds / 60 % 60:00}", $"{seconds % 60:00}");

    static string Below(string line) => line.Length > 0 ? "\n" + line : "";

    // ---------- not in use

    /// <summary>Not in use. Shows a letter that has changed, or another one in its place.</summary>
    public void OnRefreshCardPack(PubCardPack? other)
    {
        pack = other;
        if (pack is not null)
            ShowPack();
    }

    /// <summary>Not in use. Replaces the letters to choose from. The current one stays.</summary>
    public void OnRefreshArrayList(List<PubCardPack> packs) => offered = packs;
}
