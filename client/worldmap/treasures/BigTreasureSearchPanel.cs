namespace Ordovan.GameLogic.UI;

/// <summary>The question whether the player wants to pay for the search for a great treasure.</summary>
[Layout("BigTreasureSearchPanel")]
public sealed class BigTreasureSearchPanel : IPanel
{
    /// <summary>Raised when the player agrees to the search and can pay for it.</summary>
    public const int Search = 2001;

    [Child("cancel")]
    CButton mCancelBtn = null!;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("Mask")]
    CButton mMaskBtn = null!;

    [Child("sure")]
    CButton mOkBtn = null!;

    [Child("Consume")]
    CText mConsumeTxt = null!;

    /// <summary>The text key that says what the player lacks for a search.</summary>
    string missingText = "";

    public override void OnStart()
    {
        base.OnStart();
        foreach (var button in new CButton[] { mCancelBtn, mCloseBtn, mMaskBtn })
            button.Clicked.Add(Close);
        mOkBtn.Clicked.Add(() =>
        {
            if (mOkBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(missingText));
            else
                Raise(Search);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowPrice();
    }

    /// <summary>
    /// Shows the price of a search. The search button looks disabled unless the player owns more than the price.
    /// </summary>
    public void ShowPrice()
    {
        var orders = API.Text.GetGameConfigInt(GreatTreasures.OrdersForSearchSetting);
        var copper = API.Text.GetGameConfigInt(GreatTreasures.CopperForSearchSetting);
        // The player must own more than the price, as the texts say, although the server would accept exactly the
        // price.
        var ownOrders = MaterialInfoService.Count(ItemIds.AllianceOrder);
        mConsumeTxt.text = API.Text.GetUIString(
            "BigTreasure_Consume",
            FormatPrice(ownOrders, orders),
            FormatPrice(CapitalService.OwnCopper, copper)
        );
        mOkBtn.LooksDisabled = ownOrders <= orders || CapitalService.OwnCopper <= copper;
        // Players who own no alliance orders may not know them yet, so say where they come from.
        missingText = ownOrders == 0 ? "UIAlliance_OrdersFrom" : "BigTreasure_TooLittle";

        static string FormatPrice(long has, long needed) =>
            API.Text.GetUIString(
                has > needed ? "StaticsFontColorGreen" : "StaticsFontColorRed2",
                $"{Wording.Amount(has)} / {Wording.Amount(needed)}"
            );
    }
}
