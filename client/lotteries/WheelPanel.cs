namespace Ordovan.GameLogic.UI;

/// <summary>
/// The base of windows with a wheel of fortune. The wheel has ten fields. Its needle turns to the field that the server
/// has chosen. A click on a field shows its possible prizes.
/// </summary>
public abstract class WheelPanel : IPanel
{
    /// <summary>Raised when the player wants to turn the wheel.</summary>
    public const int TurnWheel = 10002;

    /// <summary>Raised when the player clicks a field. Value: its row in the table "DrawRollsMain".</summary>
    public const int FieldClicked = 10005;

    const int FieldCount = 10;
    const float RollSeconds = 4;
    const float QuickSeconds = 0.5f;

    [Child("Wheel/Circle")]
    SceneObject mCircle = null!;

    [Child("Wheel/Circle/Arrow")]
    SceneObject mArrowObj = null!;

    [Child("Wheel/Circle/Skip")]
    protected CButton mMaskBtn = null!;

    [Child("Wheel/Page/Title")]
    CText mTitle = null!;

    [Child("Wheel/Page/Desc")]
    CText mDescText = null!;

    [Child("Wheel/Page/LastNum")]
    protected CText mLastNumText = null!;

    [Child("Wheel/Page/BtnGo")]
    protected CButton mGetBtn = null!;

    [Child("Wheel/Page/RewardScroll")]
    LoopHorizontalScrollRect mItemScrollView = null!;

    [Child("Wheel/BtnClose")]
    CButton mCloseBtn = null!;

    [Child("Wheel/RewardReview")]
    SceneObject mRewardReview = null!;

    readonly List<AwardItemData> wonItems = [];
    WheelNeedle mArrow = null!;
    RewardReview? review;

    /// <summary>Whether a draw is in progress, including the turn of the needle.</summary>
    public bool IsDrawing { get; set; }

    public override void OnStart()
    {
        base.OnStart();
        mArrow = mArrowObj.Add<WheelNeedle>();
        mGetBtn.Clicked.Add(() => Raise(TurnWheel));
        mMaskBtn.Clicked.Add(EndRollClick);
        mCloseBtn.Clicked.Add(Close);
        mItemScrollView.SetCellClass<ActivityAwardLoopScrollItem>();
        review = new(mRewardReview);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        review?.Close();
        IsDrawing = false;
        mArrow.Transform.LocalAngles = default;
        mMaskBtn.Owner.SetActive(false);
        wonItems.Clear();
        mItemScrollView.ClearCells();
    }

    /// <summary>Shows the contents of the wheel's fields.</summary>
    /// <param name="rows">The contents of the fields, clockwise from the top.</param>
    public void ShowFields(string title, string desc, IReadOnlyList<DDrawRollsMainInfo?> rows)
    {
        mTitle.text = title;
        mDescText.text = desc;
        for (var i = 0; i < FieldCount; i++)
        {
            var item = mCircle.Transform.Find($"Item{i + 1}")!.Owner.Get<PropItemBase>()!;
            var row = rows.ElementAtOrDefault(i);
            item.Owner.SetActive(row is not null);
            item.Init(row is null ? null : () => Raise(FieldClicked, row));
            item.SetData(row);
        }
    }

    /// <summary>Turns the needle to the chosen field, then lists the prize.</summary>
    /// <param name="angle">The field's angle in degrees, counterclockwise from the top.</param>
    public void InitGetItems(List<AwardItemData> data, int angle, bool isQuick, Action onStopped)
    {
        mMaskBtn.Owner.SetActive(true);
        mArrow.TurnTo(angle, isQuick ? QuickSeconds : RollSeconds, () =>
        {
            mMaskBtn.Owner.SetActive(false);
            wonItems.InsertRange(0, data);
            mItemScrollView.Fill(wonItems);
            onStopped();
        });
    }

    /// <summary>Stops the needle immediately, so that the player needn't wait for the prize.</summary>
    public virtual void EndRollClick() => mArrow.StopNow();

    /// <summary>Lists the possible prizes of a field, with their chances.</summary>
    /// <param name="chances">The chances by item id. Items that can't be won at the moment are missing.</param>
    public void ShowPrizes(DDrawRollsMainInfo row, IReadOnlyDictionary<string, float> chances)
    {
        var items = new List<AwardItemData>();
        foreach (var id in row.Items.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (RewardItems.Find(id, row.Num) is not { } item)
                continue;
            item.WeightPercent = chances.GetValueOrDefault(id);
            item.Missing = !chances.ContainsKey(id);
            items.Add(item);
        }
        review?.Open(items);
    }

    public override void OnHide()
    {
        // Finish the draw, so that players who leave early still see their prize.
        mArrow.StopNow();
        base.OnHide();
    }

    public override void OnDestroy()
    {
        review?.Destroy();
        base.OnDestroy();
    }
}

/// <summary>The needle of the wheel. It makes several turns, slows down, and stops at an angle.</summary>
public sealed class WheelNeedle : Component
{
    const float FullTurns = 7 * 360;
    const float QuarterTurn = MathF.PI / 2;

    float elapsed;
    float seconds;
    float from;
    float to;
    Action? onStopped;

    /// <summary>Starts to turn the needle to an angle.</summary>
    /// <param name="angle">Degrees, counterclockwise from the top.</param>
    public void TurnTo(float angle, float seconds, Action onStopped)
    {
        StopNow();
        from = to % 360;
        to = angle - FullTurns;
        elapsed = 0;
        this.seconds = seconds;
        this.onStopped = onStopped;
    }

    /// <summary>Stops at the final angle immediately.</summary>
    public void StopNow()
    {
        if (onStopped is not { } callback)
            return;
        onStopped = null;
        Transform.LocalAngles = new(0, 0, to);
        callback();
    }

    protected override void WhenFrame()
    {
        if (onStopped is null)
            return;
        elapsed += Time.Delta;
        if (elapsed >= seconds)
            StopNow();
        else
            Transform.LocalAngles = new(0, 0, from + (to - from) * MathF.Sin(elapsed / seconds * QuarterTurn));
    }
}
