namespace Ordovan.GameLogic.UI;

/// <summary>The page for the pack that raises a hero by several levels at once.</summary>
[Layout("WelfarePanel", "FastUpgrade")]
public sealed class FastUpgradePanel(SceneObject go) : ISubUI(go)
{
    const int Told = 1;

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
        mBtnGet.Clicked.Add(() => Raise(WelfarePanel.Buy, PayOffers.Rise));
        // Each link goes to the building on that plot.
        mWays.onHrefClick.Add(static (plot, _) => API.GoToTools.GoToBuilding(Tolerant.Int(plot)));
        Subscriptions.Receive(FastUpgradeAnswers.SPEED_UPGRADE_SC_QUERY_BUY, OnTerms);
        Subscriptions.Receive(FastUpgradeAnswers.SPEED_UPGRADE_SC_UPDATE_HERO, static args =>
        {
            if (args.GetInt(3) == Told)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_Welfare_54"));
        });
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        Helper.Net.Send(FastUpgradeOrders.SPEED_UPGRADE_CS_QUERY_BUY);
        mPriceTxt.text = GamePay.PriceOf(PayOffers.Rise);
    }

    void OnTerms(VarStore args)
    {
        var from = args.GetInt(3);
        var to = args.GetInt(4);
        var left = args.GetInt(5);
        mDesTxt.text =
            left > 0 ? API.Text.GetUIString("UI_Welfare_50", to, API.Text.GetNameString(args.GetString(6))) : "";
        mBtnGet.Interactable = left > 0 && API.Role.MainCityLevel >= PayOffers.RiseCastle;
        mDayTxt.text =
            left <= 0 ? API.Text.GetUIString("UI_Welfare_52", to)
            : mBtnGet.Interactable ? API.Text.GetUIString("UI_Welfare_51", from, to, left)
            : API.Text.GetUIString("UI_Welfare_55");
    }
}
