namespace Ordovan.GameLogic.UI;

/// <summary>One of the day's tax collections.</summary>
/// <param name="State">1 if it has already been used.</param>
public sealed record FreeTaxationData(int Index, int Tax, int State);

/// <summary>The list of the day's tax collections, with the button for the next one.</summary>
[Layout("FreeTaxationPanel")]
public sealed class FreeTaxationPanel : FFBasePanel
{
    public const int FreeTaxation = 1001;
    public const int UseMoneyTaxation = 1002;
    public const int GetMore = 1003;
    const int CopperCounter = 8;

    public enum Process
    {
        CanStart,
        CoolCD,
        End,
    }

    [Child("Close")]
    CButton mClose = null!;

    [Child("FF/Loop Vertical Scroll Rect")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("FF/Free")]
    SceneObject mFree = null!;

    [Child("FF/Free/FreeButton")]
    CButton mFreeButton = null!;

    [Child("FF/Cost")]
    SceneObject mCost = null!;

    [Child("FF/Cost/Timer")]
    CText mTimer = null!;

    [Child("FF/Cost/CostButton")]
    CButton mCostButton = null!;

    [Child("FF/Cost/CostButton/Num")]
    CText mPrice = null!;

    [Child("FF/End")]
    SceneObject mEnd = null!;

    [Child("FF/End/EndButton")]
    CButton mEndButton = null!;

    [Child("FF/Item")]
    EffectWatcher mItem = null!;

    [Child("FF/Item/NumText")]
    NumText mNumText = null!;

    int mMaxFreeCount;
    int mTaxationCount;
    long mNextTaxationTime;

    public Process process { get; private set; }

    /// <summary>The button that collects for free. The next one collects for silver.</summary>
    public SceneObject FreeButton => mFreeButton.Owner;
    public SceneObject CostButton => mCostButton.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<FreeTaxationCell>();
        foreach (
            var (button, what) in ((CButton, int)[])
                [(mFreeButton, FreeTaxation), (mCostButton, UseMoneyTaxation), (mEndButton, GetMore)]
        )
            button.Clicked.Add(() => Raise(what));
        mItem.Owner.SetActive(false);
    }

    /// <summary>
    /// Shows the collections. Arguments: how many there are per day, the price for not waiting, the waiting time, which
    /// isn't shown, how many have been used, when the next one is free, and the list of all.
    /// </summary>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore is null || varStore.GetCount() < 6)
            return;
        mMaxFreeCount = varStore.GetInt(0);
        mPrice.text = varStore.GetInt(1).ToString();
        if (varStore.GetObject(5) is List<FreeTaxationData> list)
            FreshPanel(list, varStore.GetInt(3), varStore.GetInt64(4));
    }

    public void FreshPanel(List<FreeTaxationData> list, int count, long nextTime)
    {
        mTaxationCount = count;
        mNextTaxationTime = nextTime;
        mScroll.SetObjectsToFill(list);
        mScroll.RefillCells();
        ShowProcess();
    }

    public void PlayEffect(int amount, int row)
    {
        var cells = mScroll.GetAllScrollBase<FreeTaxationCell>();
        new FlyingAmount(mItem, mNumText).Play(
            amount,
            row >= 0 && row < cells.Length ? cells[row].Transform.Position : null,
            CopperCounter,
            "UI_Taxation"
        );
    }

    void ShowProcess()
    {
        process =
            mTaxationCount == 0 ? Process.CanStart
            : mTaxationCount >= mMaxFreeCount ? Process.End
            : GameTime.GetServerTimestamp < mNextTaxationTime ? Process.CoolCD
            : Process.CanStart;
        mFree.SetActive(process == Process.CanStart);
        mCost.SetActive(process == Process.CoolCD);
        mEnd.SetActive(process == Process.End);
        if (process == Process.CoolCD)
            Countdown.Start(mTimer, mNextTaxationTime, ShowProcess);
        else
            Countdown.End(mTimer);
    }
}

[Layout("FreeTaxationCell")]
public sealed class FreeTaxationCell : ScrollCellBase
{
    [Child("Index")]
    CText mIndex = null!;

    [Child("Icon")]
    SceneObject mIcon = null!;

    [Child("Icon/Num")]
    CText mNum = null!;

    [Child("State")]
    CText mState = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FreeTaxationData data)
            return;
        mIndex.text = API.Text.GetUIString("UITaxation003", data.Index + 1);
        mIcon.SetActive(data.State == 1);
        mNum.text = Wording.Whole(data.Tax);
        mState.text = API.Text.GetUIString(data.State == 1 ? "UITaxation005" : "UITaxation004");
    }
}
