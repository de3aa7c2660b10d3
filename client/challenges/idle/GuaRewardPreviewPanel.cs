/*
 * Shows the idle rewards and raises Take when the player collects them. UpdateUI redraws
 * everything from the items passed in and from the properties in API.Role, so it can be called
 * again after any change.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with the idle rewards that are waiting to be collected.</summary>
[Layout("GuaRewardPreviewPanel")]
public sealed class GuaRewardPreviewPanel : IPanel
{
    /// <summary>Raised when the player collects the rewards.</summary>
    public const int Take = 1;

    [Child("MonthCardBtn")]
    CButton mMonthCardBtn = null!;

    /// <summary>
    /// The same object as the button above, fetched as an image so that its sprite can be changed.
    /// </summary>
    [Child("MonthCardBtn")]
    CImage mMonthCard = null!;

    [Child("ReviewScroll")]
    LoopVerticalScrollRect mGuaRe_ReviewScroll = null!;

    [Child("Tip1")]
    CText mGuaRe_Tip1 = null!;

    [Child("Tip2")]
    CText mGuaRe_Tip2 = null!;

    [Child("Tip3")]
    CText mGuaRe_Tip3 = null!;

    [Child("btnClose")]
    CButton mGuaRe_btnClose = null!;

    [Child("BtnSure")]
    CButton mGuaRe_BtnSure = null!;

    public override void OnStart()
    {
        base.OnStart();
        mGuaRe_btnClose.Clicked.Add(Close);
        mMonthCardBtn.Clicked.Add(static () => API.UIService.Open<ShopPanelService>());
        mGuaRe_BtnSure.Clicked.Add(() =>
        {
            // Switched off before raising Take, so a second click can't collect again; the next
            // UpdateUI decides whether it comes back on.
            mGuaRe_BtnSure.Interactable = false;
            Raise(Take);
        });
        mGuaRe_ReviewScroll.SetCellClass<ChallengeAwardItem>();
    }

    public void UpdateUI(List<BattleFieldGuaData> items)
    {
        var role = API.Role;
        mGuaRe_Tip1.text = API.Text.GetUIString(
            "UI_GuaRewardPreviewTip1", // "In {0} your heroes gained {1} experience."
            Wording.Duration(role.BattleField_TotalOnlineTime),
            role.BattleField_TotalHeroExp
        );
        // Picks the text by the passes owned: with just the quarter card it is 3, so the key ends
        // in "RewardType3".
        var numberOfText = (role.HasMonthCard, role.HasQuarterCard) switch
        {
            (false, false) => 1,
            (true, false) => 2,
            (false, true) => 3,
            (true, true) => 4,
        };
        mGuaRe_Tip3.text = API.Text.GetUIString("UI_GuaRewardPreviewRewardType" + numberOfText);
        // Don't mention the passes if they aren't for sale and the player has none.
        var canBuy =
            (IsSold(PayCards.Month) || IsSold(PayCards.Quarter))
            && API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_MONTH_CARD);
        mGuaRe_Tip3.Owner.SetActive(canBuy || role.HasMonthCard || role.HasQuarterCard);
        // The shop button disappears once the player has both passes, and it also needs a running
        // NewGeneralChallengePanelService.
        mMonthCardBtn.Owner.SetActive(
            canBuy
                && !(role.HasMonthCard && role.HasQuarterCard)
                && API.UIService.StateRunning<NewGeneralChallengePanelService>()
        );
        mMonthCard.ChangeSprite(role.HasMonthCard ? "UI_Recharge_Card03" : "UI_Recharge_Card02");
        mGuaRe_ReviewScroll.Fill(items.ConvertAll(static item => new AwardItemCellData(item.strItemId, item.count)));
        mGuaRe_Tip2.Owner.SetActive(items.Count == 0);
        // Experience alone is enough to collect, even while the tip about missing items is
        // visible.
        mGuaRe_BtnSure.Interactable = items.Count > 0 || role.BattleField_TotalHeroExp > 0;

        static bool IsSold(string pass) =>
            Helper.shopHelper.HasStore && Helper.shopHelper.FindProduct(pass) is not null;
    }
}
