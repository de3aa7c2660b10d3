namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that asks the player whether a catapult shall shoot at a city, and says what the shot would do.
/// </summary>
[Layout("TrhowToneTipsPanel")]
public sealed class ThrowToneTipsPanel : IPanel
{
    /// <summary>Raised with the <see cref="CatapultState"/> when the player has confirmed the shot.</summary>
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

    CatapultState? catapult;

    public override void OnStart()
    {
        base.OnStart();
        mCancelBtn.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mOkBtn.Clicked.Add(() =>
        {
            if (mOkBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(OrderStock.TooSmall));
            else
                Raise(Agreed, catapult);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        catapult = varStore?.Get<CatapultState>();
        if (catapult is null)
            return;
        var canDamage = catapult.Damage > 0 && catapult.Level > 0;
        mDescTxt.text = canDamage
            ? API.Text.GetUIString("UIThrowTone01", catapult.Damage) // "The shot takes {0} from the walls."
            : API.Text.GetUIString("UIThrowTone03"); // "No catapult reaches this place."
        mAlliTxt.Owner.SetActive(canDamage);
        ShowAllianceOrders(catapult.Orders);
        EndCooldown();
        if (catapult.LoadedAt <= GameTime.GetServerTimestamp)
            return;
        mOkBtn.Interactable = false;
        Countdown.Start(mCDTxt, catapult.LoadedAt, EndCooldown, remainingSeconds =>
            mCDTxt.text = API.Text.GetUIString("UIRedeployCD", API.UITools.GetTimeContent4(remainingSeconds))
        );

        void EndCooldown()
        {
            mCDTxt.text = "";
            mOkBtn.Interactable = canDamage;
        }
    }

    /// <summary>Shows the price of a shot, which is paid in the alliance's currency "orders".</summary>
    /// <param name="owned">The number of orders that the alliance has.</param>
    public void ShowAllianceOrders(int owned)
    {
        // "Orders {0}"
        mAlliTxt.text = API.Text.GetUIString("UI_AllianceOrderAmount01", Wording.Cost(owned, Catapults.Price));
        mOkBtn.LooksDisabled = owned < Catapults.Price;
    }
}
