namespace Ordovan.GameLogic.UI;

/// <summary>The page for the offer that immediately raises one hero to a certain level.</summary>
[Layout("WelfarePanel", "FastUpgrade")]
public sealed class FastUpgradePanel(SceneObject go) : ISubUI(go)
{
    [Child("BtnGet")]
    CButton mBtnGet = null!;

    [Child("BtnGet/Text")]
    CText mPriceTxt = null!;

    [Child("Day")]
    CText mDayTxt = null!;

    [Child("Notice")]
    CText mDesTxt = null!;

    [Child("Ways")]
    ImageText mWays = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnGet.Interactable = false;
        mBtnGet.Clicked.Add(() => Raise(WelfarePanel.Buy, PayOffers.FastUpgrade));
        // Each link goes to the building on that plot.
        mWays.onHrefClick.Add(static (plot, _) => API.GoToTools.GoToBuilding(Tolerant.Int(plot)));
        Subscriptions.Receive<HeroToRaise>(FastUpgradeAnswers.SPEED_UPGRADE_SC_QUERY_BUY, ShowHero);
        Subscriptions.Receive<bool>(FastUpgradeAnswers.SPEED_UPGRADE_SC_UPDATE_HERO, static isRaised =>
        {
            if (isRaised)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_Welfare_54")); // "Your hero has risen!"
        });
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        Helper.Net.Send(FastUpgradeOrders.SPEED_UPGRADE_CS_QUERY_BUY);
        mPriceTxt.text = GamePay.PriceOf(PayOffers.FastUpgrade);
    }

    void ShowHero(HeroToRaise hero)
    {
        var hasHero = hero.Candidates > 0;
        mDesTxt.text = hasHero
            // "{1} rises to level {0} at once."
            ? API.Text.GetUIString("UI_Welfare_50", hero.NewLevel, API.Text.GetNameString(hero.Hero))
            : "";
        mBtnGet.Interactable = PayOffers.CanBuyFastUpgrade(API.Role.MainCityLevel, hero.Candidates);
        if (!hasHero)
            mDayTxt.text = API.Text.GetUIString("UI_Welfare_52", hero.NewLevel); // "All heroes have reached level {0}."
        else if (mBtnGet.Interactable)
            // "From level {0} to {1}, {2} left"
            mDayTxt.text = API.Text.GetUIString("UI_Welfare_51", hero.Level, hero.NewLevel, hero.Candidates);
        else
            mDayTxt.text = API.Text.GetUIString("UI_Welfare_55"); // "Opens at castle level 10"
    }
}
