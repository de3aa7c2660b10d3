namespace Ordovan.GameLogic.UI;

/// <summary>One of the day's tax collections.</summary>
/// <param name="Tax">The copper that it has brought, or 0 if it is still available.</param>
/// <param name="State"><see cref="Available"/> or <see cref="Used"/>.</param>
public sealed record FreeTaxationData(int Index, int Tax, int State)
{
    public const int Available = 0;
    public const int Used = 1;

    public bool IsUsed => State == Used;
}

/// <summary>The day's tax collections.</summary>
/// <param name="Price">The silver that a collection costs during the waiting time.</param>
/// <param name="NextFree">The time at which the next collection is free.</param>
public sealed record TaxDay(int Price, long NextFree, List<FreeTaxationData> Collections);

/// <summary>The list of the day's tax collections, with the button for the next one.</summary>
[Layout("FreeTaxationPanel")]
public sealed class FreeTaxationPanel : FFBasePanel
{
    /// <summary>Raised when the player collects taxes for free.</summary>
    public const int FreeTaxation = 1001;

    /// <summary>Raised when the player wants to collect taxes for silver.</summary>
    public const int UseMoneyTaxation = 1002;

    /// <summary>Raised when the player wants to collect more after the last collection of the day.</summary>
    public const int GetMore = 1003;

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

    public TaxRules.Process process { get; private set; }

    /// <summary>The button that collects for free.</summary>
    public SceneObject FreeButton => mFreeButton.Owner;

    /// <summary>The button that collects for silver.</summary>
    public SceneObject CostButton => mCostButton.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<FreeTaxationCell>();
        mFreeButton.Clicked.Add(() => Raise(FreeTaxation));
        mCostButton.Clicked.Add(() => Raise(UseMoneyTaxation));
        mEndButton.Clicked.Add(() => Raise(GetMore));
        mItem.Owner.SetActive(false);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<TaxDay>() is { } day)
            FreshPanel(day);
    }

    public void FreshPanel(TaxDay day)
    {
        mPrice.text = day.Price.ToString();
        mMaxFreeCount = day.Collections.Count;
        mTaxationCount = day.Collections.Count(static collection => collection.IsUsed);
        mNextTaxationTime = day.NextFree;
        mScroll.Fill(day.Collections);
        ShowProcess();
    }

    /// <summary>Lets the copper of a tax collection fly to the player's money on the main screen.</summary>
    /// <param name="row">The row of the collection in the list, from which the copper starts.</param>
    public void PlayEffect(int amount, int row)
    {
        var cells = mScroll.GetAllScrollBase<FreeTaxationCell>();
        new FlyingAmount(mItem, mNumText).Play(
            amount,
            row >= 0 && row < cells.Length ? cells[row].Transform.Position : null,
            FlyingAmount.Copper,
            "UI_Taxation"
        );
    }

    void ShowProcess()
    {
        process = TaxRules.StateOf(mTaxationCount, mMaxFreeCount, mNextTaxationTime, GameTime.GetServerTimestamp);
        mFree.SetActive(process == TaxRules.Process.CanStart);
        mCost.SetActive(process == TaxRules.Process.CoolCD);
        mEnd.SetActive(process == TaxRules.Process.End);
        if (process == TaxRules.Process.CoolCD)
            Countdown.Start(mTimer, mNextTaxationTime, ShowProcess);
        else
            Countdown.End(mTimer);
    }
}

/// <summary>One of the day's collections, with the copper that it has brought.</summary>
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
        mIndex.text = API.Text.GetUIString("UITaxation003", data.Index + 1); // "Collection {0}"
        mIcon.SetActive(data.IsUsed);
        mNum.text = Wording.FullAmount(data.Tax);
        mState.text = API.Text.GetUIString(data.IsUsed ? "UITaxation005" : "UITaxation004"); // "Collected" / "Not yet"
    }
}
