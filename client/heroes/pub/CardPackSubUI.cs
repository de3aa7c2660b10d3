namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part of the pub's window for letters to one place, such as the region. Letters invite new guests. It shows the
/// price of a letter, or the time until it is free. If there are several letters, the player chooses one.
/// </summary>
public sealed partial class CardPackSubUI(SceneObject root, CARD_PACK_SOURCE place) : ISubUI(root)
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

    PubCardPack? shownLetter;

    /// <summary>
    /// The letters among which the player can choose here. All of them go to the same place.
    /// </summary>
    List<PubCardPack> letters = [];

    /// <summary>
    /// The reason why no letter can be sent now, or empty. The text appears when the player taps the grey button.
    /// </summary>
    string obstacle = "";

    /// <summary>The settings key for the letter that the player has chosen last.</summary>
    static string LastLetterKey => API.Role.Name + "LOCAL_AREA_PACK_ID";

    public CARD_PACK_SOURCE Place { get; } = place;

    public override void OnStart()
    {
        base.OnStart();
        mBtnRecuit.Clicked.Add(() =>
        {
            if (mBtnRecuit.LooksDisabled)
                API.CommonUI.ShowSystemText(obstacle);
            else if (shownLetter is not null)
                Raise(PubRecruitPanel.ON_CARDPACK_RECRUIT, shownLetter);
        });
        mBtnSwitch.Clicked.Add(OpenChoice);
        mBtnPreview.Clicked.Add(() =>
        {
            if (shownLetter is not null)
                Raise(PubRecruitPanel.ON_CARDPACK_CHECK, shownLetter);
        });
    }

    public void Show(List<PubCardPack> newLetters)
    {
        var lastLetter = Prefs.Get(LastLetterKey, 0);
        letters = newLetters;
        shownLetter = letters.Find(offered => offered.nCardPackId == lastLetter) ?? letters.FirstOrDefault();
        ShowLetter();
    }

    void ShowLetter()
    {
        mBtnSwitch.Owner.SetActive(letters.Count > 1);
        mOtherFree.SetActive(letters.Exists(other => other != shownLetter && IsFree(other)));
        var terms = shownLetter is null
            ? null
            : Tables.Get<PubCardPackConfSerializer>()?.GetPubCardPackConfInfoById(shownLetter.nCardPackId);
        Active = shownLetter is not null || Place != CARD_PACK_SOURCE.CARD_PACK_NEW_HAND;
        mTitle.text = API.Text.GetUIString(
            Place switch
            {
                CARD_PACK_SOURCE.CARD_PACK_NEW_HAND => "UIRecruit041", // "Welcome round"
                CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE => "UIRecruit022", // "City"
                CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE => "UIRecruit023", // "Region"
                CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => "UIRecruit024", // "Realm"
                _ => "UIRecruit025", // "Alliance"
            }
        );
        if (terms is not null && letters.Count > 1)
            mTitle.text = Wording.Labelled(mTitle.text, GetName(shownLetter!));
        mBtnRecuit.Owner.SetActive(terms is not null);
        mFreeText.Owner.SetActive(terms is not null);
        mUnlockTips.Owner.SetActive(terms is null);
        mBtnPreview.Owner.SetActive(terms is not null);
        mRedPoint.SetActive(shownLetter is not null && IsFree(shownLetter));
        if (terms is null)
            ShowLocked();
        else
            ShowTerms(shownLetter!, terms);
    }

    static bool IsFree(PubCardPack letter) => letter.nCardState == CardState.CARD_PACK_STATUS_FREE_TIP;

    static string GetName(PubCardPack letter) => API.Text.GetUIString($"UIRecruitCard{letter.nCardPackId:00}_Name");

    /// <summary>Lets the player choose one of several letters to the same place.</summary>
    void OpenChoice() =>
        API.CommonUI.UISelPanelSvr?.ShowSelPanel(
            letters.Select(letter => new UISelCellData(GetName(letter), () => Choose(letter), IsFree(letter)))
        );

    void Choose(PubCardPack chosenLetter)
    {
        Prefs.Set(LastLetterKey, chosenLetter.nCardPackId);
        Show(letters);
    }

    void ShowLocked() =>
        mUnlockTips.text = Place switch
        {
            CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE => API.Text.GetUIString("UI_PubNoTavern"),
            CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE => API.Text.GetUIString(
                "UI_RecruitPanel_Tips1", // "Opens at castle level {0}"
                API.Text.GetGameConfigInt("RecruitCastelLevel")
            ),
            _ => API.Text.GetUIString("UI_RecruitPanel_Tips2"), // "Opens when your alliance holds a city"
        };

    void ShowTerms(PubCardPack letter, PubCardPackConfInfo terms)
    {
        var canSend = PubRules.CanSendLetter(terms.DailyMaxCount, letter.nRefreshCount, LimitOfPlace);
        ShowRemainingLetters(letter, terms, canSend);

        var maps = MaterialInfoService.Count(PubRules.FreshMap);
        var payment = PubRules.PaymentFor(
            Place,
            maps,
            isFree: IsFree(letter),
            canBuy: terms.CanMoneyRefresh == TableFlag.Yes
        );
        var isPaid = payment == LetterPayment.Money;
        mUpdateCard.SetActive(payment == LetterPayment.Map);
        mCards.text = Wording.Cost(maps, 1);
        mCost.Owner.SetActive(isPaid);
        mBesidePrice.SetActive(isPaid || payment == LetterPayment.Map);
        mAlone.SetActive(payment is LetterPayment.Free or LetterPayment.None);
        if (terms.MoneyConsume is { } price)
        {
            mCost.SetState(price.ItemName);
            mAmount.text = Wording.FullAmount(price.ItemVaule);
        }
        obstacle = "";
        if (!canSend)
            obstacle = API.Text.GetUIString(PubRules.LettersLeft, 0);
        else if (isPaid && !HeroCosts.CanPay(terms.MoneyConsume))
            obstacle = API.Text.GetSysString(
                terms.MoneyConsume!.ItemName == (int)CapitalType.CAPITAL_COPPRE
                    ? Currencies.TooLittleCopper
                    : "UIRecruit016" // "Not enough silver."
            );
        mBtnRecuit.LooksDisabled = obstacle.Length > 0;
    }

    /// <summary>
    /// Shows how many letters the player can still send today and how many of them are free, or the time until the next
    /// free one.
    /// </summary>
    void ShowRemainingLetters(PubCardPack letter, PubCardPackConfInfo terms, bool canSend)
    {
        var freeLetters = PubRules.FreeLetters(
            terms.DailyFreeCount,
            letter.nDailyFreeUse,
            terms.DailyMaxCount,
            letter.nRefreshCount
        );
        var isCoolingDown = freeLetters > 0 && letter.nCoolDownStartTime > 0;
        var lettersLeft = terms.DailyMaxCount - letter.nRefreshCount;
        var limit = terms.DailyMaxCount > 0 ? API.Text.GetUIString(PubRules.LettersLeft, lettersLeft) : "";
        var limitBelow = limit.Length > 0 ? "\n" + limit : "";
        Countdown.End(mFreeText);
        if (!canSend)
            mFreeText.text = API.Text.GetUIString(PubRules.LettersLeft, 0);
        else if (isCoolingDown)
            Countdown.Start(mFreeText, letter.nCoolDownStartTime + letter.CoolTimeInterval, onChange: seconds =>
                mFreeText.text = DescribeCooldown(seconds) + limitBelow
            );
        else if (freeLetters > 0)
            mFreeText.text =
                // "Free rounds: {0}"
                API.Text.GetUIString("UIRecruit030", freeLetters) + (lettersLeft > freeLetters ? limitBelow : "");
        else if (limit.Length > 0)
            mFreeText.text = limit;
        else
            mFreeText.text = GetRemainingText()
                ?? API.Text.GetUIString(terms.DailyFreeCount > 0 ? PubRules.NoFreeLetter : "UIRecruit_Paid");
    }

    (int Max, int Sent) LimitOfPlace => PubRules.LimitOfPlace(Place, API.Role.DailyWorldCount, API.Role.DailyAreaCount);

    /// <summary>
    /// Returns a text about the daily limit for letters to this place. Returns null if there is no limit, and in the
    /// international edition, which doesn't show it.
    /// </summary>
    string? GetRemainingText() =>
        !LaunchInfo.bInternet && LimitOfPlace is { Max: > 0 } limit
            ? API.Text.GetUIString("UI_RemainingAmount", limit.Max - limit.Sent, limit.Max)
            : null;

    static string DescribeCooldown(long seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        return API.Text.GetUIString(
            "UIRecruit027", // "Free in {0}:{1}:{2}"
            $"{(long)time.TotalHours:00}",
            $"{time.Minutes:00}",
            $"{time.Seconds:00}"
        );
    }
}
