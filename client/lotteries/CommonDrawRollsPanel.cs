namespace Ordovan.GameLogic.UI;

/// <summary>The window with the wheel of fortune for any kind of ticket.</summary>
[Layout("CommonDrawRollsPanel")]
public sealed class CommonDrawRollsPanel : WheelPanel
{
    /// <summary>Raised when the player starts the automatic draws.</summary>
    public const int Auto = 10003;

    /// <summary>Raised when the player has clicked the wheel, which ends its turn and the automatic draws.</summary>
    public const int Skip = 10004;

    [Child("Wheel/Page/BuyLastNum")]
    SceneObject mBuyLastNum = null!;

    [Child("Wheel/Page/BuyLastNum/LastNum")]
    CText mLastBuyText = null!;

    [Child("Wheel/Page/BuyLastNum/CText")]
    CText mPriceText = null!;

    [Child("Wheel/Page/AutoBtnGo")]
    CButton mAutoGetBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mAutoGetBtn.Clicked.Add(() => Raise(Auto));
    }

    /// <summary>Shows how many draws the player has left, and their price.</summary>
    /// <param name="count">The number of tickets that the player has.</param>
    /// <param name="remaining">How many draws can still be bought today.</param>
    public void Fresh(int count, int remaining, int price, long silver, bool canBuy)
    {
        var mustBuy = canBuy && count < 1;
        mLastNumText.Owner.SetActive(!mustBuy);
        mBuyLastNum.SetActive(mustBuy);
        mLastNumText.text = API.Text.GetUIString("UI_DeawRolls_03", count); // "Draws left: {0}"
        mLastBuyText.text = API.Text.GetUIString("CommonDrawRollsPanel0005", remaining); // "{0} more can be bought…"
        mPriceText.Owner.SetActive(remaining > 0);
        mPriceText.text = API.Text.GetUIString(
            silver < price ? "StaticsFontColorRed2" : "StaticsFontColorGreen",
            API.Text.GetUIString("UI_DrawRolls_Price", price, silver)
        );
        mGetBtn.Interactable = !IsDrawing && (count > 0 || remaining > 0 && silver >= price);
    }

    /// <summary>Shows whether draws are made automatically. A click on the wheel then stops them.</summary>
    public void ShowAuto(bool isRunning, bool offered)
    {
        mAutoGetBtn.Owner.SetActive(offered && !isRunning && !IsDrawing);
        if (!isRunning)
            return;
        mMaskBtn.Owner.SetActive(true);
        mGetBtn.Interactable = false;
    }

    public override void EndRollClick()
    {
        mMaskBtn.Owner.SetActive(false);
        base.EndRollClick();
        Raise(Skip);
    }
}
