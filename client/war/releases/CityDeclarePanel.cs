namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that asks an officer to confirm the release of a member's city, so that other members can take it over,
/// or to confirm that the release is revoked.
/// </summary>
[Layout("CityDeclarePanel")]
public sealed class CityDeclarePanel : IPanel
{
    /// <summary>Raised with the <see cref="ReleaseChoice"/> that the player has confirmed.</summary>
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

    ReleaseChoice? choice;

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
                Raise(Agreed, choice);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        choice = varStore?.Get<ReleaseChoice>();
        if (choice is null)
            return;
        var isRevoked = choice.Choice == ReleaseOption.Revoke;
        // "Keep the city?"
        mTitleTxt.text = API.Text.GetUIString(isRevoked ? "UIRedeploy71" : "UIWar_GiveFree");
        // "Members of your alliance may no longer attack it. The price you paid is lost."
        mDescTxt.text = API.Text.GetUIString(isRevoked ? "UI_CityDeclare03" : "UIWar_GiveFreeDesc");
        ShowAllianceOrders(choice.Orders);
    }

    /// <summary>Shows the price, which is paid in the alliance's currency "orders".</summary>
    /// <param name="owned">The number of orders that the alliance has.</param>
    public void ShowAllianceOrders(int owned)
    {
        var price = choice?.Price ?? 0;
        mAlliTxt.text = API.Text.GetUIString("UI_CityDeclare02", Wording.Cost(owned, price)); // "Orders {0}"
        mOkBtn.LooksDisabled = owned < price;
    }
}
