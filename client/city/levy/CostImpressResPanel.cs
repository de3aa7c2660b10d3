namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window for levies that cost silver. Each has its own price, and can bring more than a free one. As long as there
/// are free levies, the player can also raise them here.
/// </summary>
[Layout("CostImpressResPanel")]
public sealed class CostImpressResPanel : LevyPanel
{
    [Child("btnClose")]
    CButton mClose = null!;

    [Child("FF/BtnGo")]
    LateButton mGo = null!;

    [Child("FF/BtnGo/Coin")]
    SceneObject mCoin = null!;

    [Child("FF/BtnGo/txtCostNum")]
    CText mCostNum = null!;

    [Child("FF/Over")]
    SceneObject mOver = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mGo.Clicked.Add(() => Collect(mGo));
    }

    protected override void ShowBtnInfo(LevyState state)
    {
        ShowGetTimes();
        ShowImport();
        // The button raises the next levy, which can still be a free one.
        mGo.Owner.SetActive(state != LevyState.Over);
        mGo.Meaning = NextLevy.RaisedToday;
        mOver.SetActive(state == LevyState.Over);
        // Update the panel when the waiting time is over, because the next levy is free then.
        if (state == LevyState.Hurried)
            Countdown.Start(mCostNum, NextLevy.FreeFrom, Fresh, static _ => { });
        else
            Countdown.End(mCostNum);
    }

    void ShowGetTimes()
    {
        var freeLevies = NextLevy.FreePerDay;
        var usedLevies = NextLevy.RaisedToday;
        var paidLevies = NextLevy.MaxPerDay - freeLevies;
        mCount.text =
            usedLevies < freeLevies
                ? API.Text.GetUIString("UI_ImpressRes_5", usedLevies, freeLevies) // "Free levies today: {0} / {1}"
                // "Levied for silver today: {0} / {1}"
                : API.Text.GetUIString("UI_ImpressRes_14", usedLevies - freeLevies, paidLevies);
        InsertDialogContent(mCount.text, cleanPrevContent: true);
    }

    /// <summary>Shows the price of the next levy beside the player's silver, or that the levy is free.</summary>
    void ShowImport()
    {
        var price = NextLevy.Terms.Price;
        mCoin.SetActive(price > 0);
        mCostNum.text =
            price > 0 ? Wording.Cost(CapitalService.OwnSilver, price) : API.Text.GetUIString("UIRecruit043"); // "Free"
    }
}
