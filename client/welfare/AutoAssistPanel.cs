/*
 * Sells a timed service and shows its remaining time, both refreshed by one method that runs on
 * opening and when the end date changes; a click only raises an event with the product.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The page that sells standing orders for armies, and shows how long they still last.</summary>
[Layout("WelfarePanel", "AutoAssist")]
public sealed class AutoAssistPanel(SceneObject go) : ISubUI(go)
{
    [Child("Notice")]
    CText mNotice = null!;

    [Child("BtnGet")]
    CButton mBtnGet = null!;

    [Child("BtnGet/Text")]
    CText mPriceTxt = null!;

    [Child("Day")]
    CText mDayTxt = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnGet.Clicked.Add(() => Raise(WelfarePanel.Buy, PayCards.Orders));
        Subscriptions.Follow(RolePropertyManager.AUTO_ASSIST_END_DATE, OnAssistPropChange);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        mNotice.text = API.Text.GetUIString("UI_Shop_Orders", PayCards.DaysOf(PayCards.Orders));
        // The time left shrinks without any property change, so each opening computes it anew.
        OnAssistPropChange();
    }

    void OnAssistPropChange()
    {
        // An end date of 1000 at server time 1600 gives -600, which becomes 0 and hides the label.
        var seconds = Math.Max(0, API.Role.AutoAssistEndDate - GameTime.GetServerTimestamp);
        mDayTxt.Owner.SetActive(seconds > 0);
        mDayTxt.text = API.Text.GetUIString("FortTimeRemaining", Wording.Duration(seconds));
        mPriceTxt.text = GamePay.PriceOf(PayCards.Orders);
    }
}
