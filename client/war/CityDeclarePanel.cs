/*
 * Holds two windows that ask for confirmation before alliance orders are spent. In both, OnStart
 * connects the buttons once, and OnShow reads its arguments by position, keeps those that identify
 * the request and fills in the texts. The confirm button raises Agreed with the kept arguments and
 * leaves the sending to the listener. ShowOrders can be called again while a window is open to
 * update the amount and the button's look.
 */
namespace Ordovan.GameLogic.UI;

[Layout("CityDeclarePanel")]
public sealed class CityDeclarePanel : IPanel
{
    public const int Agreed = 1001;

    [Child("Title")]
    CText mTitleTxt = null!;

    [Child("Desc")]
    CText mDescTxt = null!;

    [Child("AllianceOrder")]
    CText mAlliTxt = null!;

    [Child("sure")]
    CButton mOkBtn = null!;

    [Child("cancel")]
    CButton mCancelBtn = null!;

    [Child("Close")]
    CButton mCloseBtn = null!;

    VarStore? asked;
    /// <summary>
    /// Must be set before ShowOrders runs, which compares the alliance's orders with it.
    /// </summary>
    int cost;

    public override void OnStart()
    {
        base.OnStart();
        mCancelBtn.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mOkBtn.Clicked.Add(() =>
        {
            // The button only looks disabled and still takes the click, so that the player learns
            // why it doesn't work.
            if (mOkBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus("war_insufficient_amount"));
            else
                Raise(Agreed, asked);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore is null)
            return;
        var kind = (CityDeclareEnum)varStore.GetInt(0);
        cost = varStore.GetInt(3);
        // Only the first three arguments go back with Agreed. The cost and the owned orders are
        // just for display and for the button's look.
        asked = VarStores.Of(varStore.GetInt(0), varStore.GetInt(1), varStore.GetInt(2));
        // Any kind other than Cancel gets the texts for giving the city free.
        var isCancelling = kind == CityDeclareEnum.Cancel;
        (mTitleTxt.text, mDescTxt.text) = (
            API.Text.GetUIString(isCancelling ? "UIRedeploy71" : "UIWar_GiveFree"),
            API.Text.GetUIString(isCancelling ? "UI_CityDeclare03" : "UIWar_GiveFreeDesc")
        );
        ShowOrders(varStore.GetInt(4));
    }

    /// <param name="owned">The number of orders that the alliance has.</param>
    public void ShowOrders(int owned)
    {
        mAlliTxt.text = API.Text.GetUIString("UI_CityDeclare02", Wording.Cost(owned, cost));
        // Having exactly the cost is enough: with a cost of 3, the button looks disabled at 2
        // orders but not at 3.
        mOkBtn.LooksDisabled = owned < cost;
    }
}

/// <summary>
/// Here two states of the confirm button work side by side: LooksDisabled follows the orders, while
/// Interactable follows the cooldown and whether any damage is possible.
/// </summary>
[Layout("TrhowToneTipsPanel")]
public sealed class ThrowToneTipsPanel : IPanel
{
    public const int Agreed = 1001;

    [Child("Desc")]
    CText mDescTxt = null!;

    [Child("AllianceOrder")]
    CText mAlliTxt = null!;

    [Child("CDTime")]
    CText mCDTxt = null!;

    [Child("sure")]
    CButton mOkBtn = null!;

    [Child("cancel")]
    CButton mCancelBtn = null!;

    [Child("Close")]
    CButton mCloseBtn = null!;

    VarStore? place;

    public override void OnStart()
    {
        base.OnStart();
        mCancelBtn.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mOkBtn.Clicked.Add(() =>
        {
            if (mOkBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus("war_insufficient_amount"));
            else
                Raise(Agreed, place);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore is null)
            return;
        place = VarStores.Of(varStore.GetInt(0), varStore.GetInt(1));
        var owned = varStore.GetInt(2);
        var wait = varStore.GetInt64(3);
        var damage = varStore.GetInt(4);
        var level = varStore.GetInt(5);
        // Both numbers must be positive. Otherwise the window shows another text, hides the amount
        // of orders and keeps the button off, even after a cooldown.
        var canDamage = damage > 0 && level > 0;
        mDescTxt.text = canDamage
            ? API.Text.GetUIString("UIThrowTone01", damage)
            : API.Text.GetUIString("UIThrowTone03");
        mAlliTxt.Owner.SetActive(canDamage);
        ShowOrders(owned);
        // Sets the state without a cooldown first, which also removes a time left from an earlier
        // showing. It must come before the button is switched off below, or it would switch it on
        // again.
        EndCooldown();
        if (wait < 1)
            return;
        mOkBtn.Interactable = false;
        // The remaining wait is turned into an end in server time. EndCooldown is handed over to
        // clear the text and restore the button.
        Countdown.Start(mCDTxt, GameTime.GetServerTimestamp + wait, EndCooldown, left =>
            mCDTxt.text = API.Text.GetUIString("UIRedeployCD", API.UITools.GetTimeContent4(left))
        );

        void EndCooldown()
        {
            mCDTxt.text = "";
            mOkBtn.Interactable = canDamage;
        }
    }

    /// <param name="owned">The number of orders that the alliance has.</param>
    public void ShowOrders(int owned)
    {
        mAlliTxt.text = API.Text.GetUIString("UI_AllianceOrderAmount01", Wording.Cost(owned, 1));
        // A throw takes a single order, so the cost is fixed at 1 here.
        mOkBtn.LooksDisabled = owned < 1;
    }
}
