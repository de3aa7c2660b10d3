namespace Ordovan.GameLogic.UI;

/// <summary>The window for the free levies of a day. The player can also pay silver to skip the waiting time.</summary>
[Layout("ImpressResPanel")]
public sealed class ImpressResPanel : LevyPanel
{
    /// <summary>The event for the button that leads to the paid levies. Value: the selected resource.</summary>
    public const int OnImport = 1001;

    [Child("Frame/btnClose")]
    CButton mClose = null!;

    [Child("FF/SureButton")]
    CButton mSure = null!;

    [Child("FF/NowButton")]
    CButton mNow = null!;

    [Child("FF/NowButton/txtCostNum")]
    CText mCostNum = null!;

    [Child("FF/NowButton/txtColdTime")]
    CText mColdTime = null!;

    [Child("FF/ImportButton")]
    CButton mImport = null!;

    [Child("FF/ImportButton/txtCostNum")]
    CText mImportCost = null!;

    [Child("FF/Over")]
    SceneObject mOver = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mSure.Clicked.Add(() => Collect(mSure));
        mNow.Clicked.Add(() => Collect(mNow));
        mImport.Clicked.Add(() => Raise(OnImport, mNowChooseType));
    }

    protected override void ShowBtnInfo(LevyState state)
    {
        mCount.text = API.Text.GetUIString(
            "UI_ImpressRes_5", // "Free levies today: {0} / {1}"
            Math.Min(NextLevy.RaisedToday, NextLevy.FreePerDay),
            NextLevy.FreePerDay
        );
        mSure.Owner.SetActive(state == LevyState.Free);
        mNow.Owner.SetActive(state == LevyState.Hurried);
        mImport.Owner.SetActive(state == LevyState.Paid);
        mOver.SetActive(state == LevyState.Over);
        mCostNum.text = mImportCost.text = NextLevy.Terms.Price.ToString();
        if (state == LevyState.Hurried)
            Countdown.Start(mColdTime, NextLevy.FreeFrom, Fresh);
        else
            Countdown.End(mColdTime);
    }
}
