/*
 * Lets the player pick a number on a slider and raises Donate with it;
 * AllianceDonateBoxPanelService then uses up that many items and closes the window. ShowOwned sets
 * the slider's limits from the current stock, both when the window is shown and when the service
 * hears that item counts have changed.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window in which the player chooses how many alliance orders to donate.</summary>
[Layout("AllianceDonateBoxPanel")]
public sealed class AllianceDonateBoxPanel : IPanel
{
    /// <summary>Raised when the player confirms the donation, with the number of alliance orders.</summary>
    public const int Donate = 1001;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Close")]
    CButton mCloseBtn = null!;

    [Child("sure")]
    CButton mConfirmBtn = null!;

    [Child("Owned")]
    CText mOwned = null!;

    [Child("CNumText")]
    CText mNumText = null!;

    [Child("NumSlider")]
    Slider mSlider = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mSlider.WholeNumbers = true;
        mSlider.Changed.Add(_ => ShowAmount());
        mConfirmBtn.Clicked.Add(() =>
        {
            if (mSlider.Value > 0)
                Raise(Donate, (int)mSlider.Value);
            else
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAlliance_OrdersFrom"));
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowOwned();
        // Must follow ShowOwned, which sets Max, so that the whole stock is preselected.
        mSlider.Value = mSlider.Max;
    }

    public void ShowOwned()
    {
        var owned = MaterialInfoService.Count(ItemIds.AllianceOrder);
        mOwned.text = $"{API.Text.GetUIString("UIAlliance_Orders")}  {Wording.FullAmount(owned)}";
        // With 5 orders the range is 1 to 5. With none it is 0 to 0, and confirming shows a hint
        // instead of raising Donate.
        mSlider.Min = Math.Min(1, owned);
        mSlider.Max = owned;
        mConfirmBtn.LooksDisabled = owned == 0;
        ShowAmount();
    }

    void ShowAmount() => mNumText.text = Wording.FullAmount((int)mSlider.Value);
}
