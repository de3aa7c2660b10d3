namespace Ordovan.GameLogic.UI;

/// <summary>
/// The page with the daily tasks, and with the boxes that the player opens with the vitality from them.
/// </summary>
[Layout("OperationActivityPanel", "Vitality")]
public sealed class SubVitalityPart(SceneObject go) : ISubUI(go)
{
    const int BoxCount = 7;

    [Child("Score")]
    CText mScore = null!;

    [Child("Bar")]
    Slider mBar = null!;

    [Child("Boxes")]
    SceneObject mBoxes = null!;

    [Child("Awards")]
    LoopHorizontalScrollRect mAwards = null!;

    [Child("Get")]
    CButton mGet = null!;

    [Child("Get/Text")]
    CText mGetText = null!;

    [Child("Tasks")]
    LoopVerticalScrollRect mTasks = null!;

    [Child("RewardReview")]
    SceneObject mRewardReview = null!;

    /// <summary>The box whose reward is shown.</summary>
    VitalityRewardInfo? mCurrentRewardInfo;

    ActivityBox[] boxCells = [];
    RewardReview? review;

    /// <summary>The boxes of the current era by their index.</summary>
    static Dictionary<int, VitalityRewardInfo> Rows =>
        Tables
            .Get<VitalityRewardSerializer>()
            ?.GetData((int)(API.DataService.Running<WorldTrendDataService>()?.CurAgeId ?? 0))
        ?? [];

    static GetAwardState GetState(VitalityRewardInfo row) =>
        VitalityBoxes.StateOf(row.Index, API.Role.OpenedBoxes, API.Role.Vitality, row.VitalityCount);

    /// <summary>Whether the player can open at least one box now.</summary>
    public static bool CanCollect => Rows.Values.Any(static row => GetState(row) == GetAwardState.ACT_AWARD_STATE_CAN);

    public override void OnStart()
    {
        base.OnStart();
        mAwards.SetCellClass<TaskAwardItem>();
        mTasks.SetCellClass<VitalityPartScoll>();
        boxCells =
        [
            .. Enumerable
                .Range(0, BoxCount)
                .Select(index => new ActivityBox(mBoxes.Transform.Find("Box" + index)!.Owner, () => OnBoxClick(index))),
        ];
        review = new(mRewardReview);
        mGet.Clicked.Add(() =>
        {
            if (mCurrentRewardInfo is { } row)
                Open(row);
        });
        Subscriptions.Receive<int>(VitalityAnswers.Opened, box =>
        {
            if (Rows.GetValueOrDefault(box) is { Reward.Length: > 0 } row)
                API.CommonUI.ShowAwardPanel([row.Reward]);
        });
        Subscriptions.Follow(RolePropertyManager.VITALITY, RefreshVitality);
        Subscriptions.Follow(RolePropertyManager.OPENED_BOXES, RefreshVitality);
        // Each era has its own boxes.
        Subscriptions.Listen(EventDefine.OnWorldTrendChange, _ => RefreshVitality());
        Subscriptions.Listen(EventDefine.OnVitalityTaskRecordChange, _ => RefreshVitalityTask());
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        review?.Close();
        RefreshVitalityTask();
        RefreshVitality();
    }

    /// <summary>Opens the clicked box if possible. Otherwise it lists the box's content.</summary>
    void OnBoxClick(int index)
    {
        SelectBox(index);
        if (mCurrentRewardInfo is not { } row)
            return;
        if (GetState(row) == GetAwardState.ACT_AWARD_STATE_CAN)
            Open(row);
        else
            review?.Open(RewardItems.Of(row.Reward));
    }

    /// <summary>Opens a box. Further clicks are ignored until the server has answered.</summary>
    void Open(VitalityRewardInfo row) =>
        SingleRequest.Send(
            gameObject,
            static () => API.Role.OpenedBoxes,
            () => Helper.Net.Send(VitalityOrders.Open, row.Index)
        );

    /// <summary>
    /// Shows the player's vitality, and selects the first box that hasn't been opened yet, or the last one if all are
    /// open.
    /// </summary>
    void RefreshVitality()
    {
        if (!Active)
            return;
        var rows = Rows;
        var maxVitality = rows.Values.Select(static row => row.VitalityCount).DefaultIfEmpty().Max();
        mBar.Value = maxVitality > 0 ? Math.Min(1, (float)API.Role.Vitality / maxVitality) : 0;
        var nextBox = rows.Values.FirstOrDefault(static row => GetState(row) != GetAwardState.ACT_AWARD_STATE_GOT)
            ?? rows.Values.LastOrDefault();
        if (nextBox is not null)
            SelectBox(nextBox.Index);
    }

    void SelectBox(int index)
    {
        var rows = Rows;
        for (var i = 0; i < boxCells.Length; i++)
            boxCells[i].Fresh(rows.GetValueOrDefault(i), isSelected: i == index);
        if (rows.GetValueOrDefault(index) is not { } row)
            return;
        mCurrentRewardInfo = row;
        // "Vitality: {0}"
        mScore.text = API.Text.GetUIString("UI_DailyActivity_12", API.Role.Vitality);
        mAwards.Fill(RewardItems.CellsOf(row.Reward));
        GetState(row).Show(mGet, mGetText);
    }

    void RefreshVitalityTask()
    {
        if (!Active || API.DataService.Running<TaskDataService>() is not { } tasks)
            return;
        mTasks.Fill(
            (Tables.Get<VitalityTaskSerializer>()?.GetData() ?? [])
                .Select(task => new VitalityPartScollData(task, tasks.GetVitalityTaskData(task.ID)?.FinishCount ?? 0))
                .OrderBy(static task => task.FinishedTask)
                .ThenBy(static task => task.Info.SortType)
                .ToList()
        );
    }

    public override void OnDestroy()
    {
        review?.Destroy();
        base.OnDestroy();
    }

    /// <summary>One of the boxes that the player opens with the day's vitality.</summary>
    sealed class ActivityBox
    {
        [Child("Face")]
        CImage mFace = null!;

        [Child("Glow")]
        SceneObject mGlow = null!;

        [Child("Chosen")]
        SceneObject mChosen = null!;

        [Child("Count")]
        CText mCount = null!;

        readonly SceneObject root;

        public ActivityBox(SceneObject root, Action click)
        {
            Layouts.Bind(this, root);
            this.root = root;
            root.Get<CButton>()!.Clicked.Add(click);
        }

        /// <summary>Shows a box, or hides it if the row is null.</summary>
        public void Fresh(VitalityRewardInfo? row, bool isSelected)
        {
            root.SetActive(row is not null);
            if (row is null)
                return;
            var state = GetState(row);
            if (state == GetAwardState.ACT_AWARD_STATE_GOT)
                mFace.ChangeSprite("UI_Activity_Box2");
            else
                mFace.ChangeSprite(row.Index == BoxCount - 1 ? "UI_Activity_Box3" : "UI_Activity_Box1");
            mGlow.SetActive(state == GetAwardState.ACT_AWARD_STATE_CAN);
            mChosen.SetActive(isSelected);
            mCount.text = API.Text.GetUIString("UI_DailyActivity_18", row.VitalityCount);
        }
    }
}
