using static Common.GetAwardState;

namespace Ordovan.GameLogic.UI;

/// <summary>The tab about the ruins: how to get there, the day's task, and the reward for the day's exploit.</summary>
[Layout("OperationActivityPanel", "RuinsBattle")]
public sealed class RuinsBattlePart(SceneObject go) : ISubUI(go)
{
    const int MostRuins = 4;
    const int RuinsPrizeType = 1;

    [Child("Hours")]
    CText mHours = null!;

    [Child("How")]
    CText mHow = null!;

    [Child("ScrollRect")]
    LoopHorizontalScrollRect mRuinsScrollRect = null!;

    [Child("Reward/TodayReward")]
    SceneObject mTodayReward = null!;

    [Child("Reward/TodayReward/AwardScroll")]
    LoopHorizontalScrollRect mTodayTaskRewardScroll = null!;

    [Child("Reward/TodayReward/imgTitleBg/Title")]
    CText mTodayTaskRewardTitle = null!;

    [Child("Reward/TodayReward/BtnGo")]
    CButton mTodayTaskRewardBtn = null!;

    [Child("Reward/ExploitReward/AwardScroll")]
    LoopHorizontalScrollRect mExploitRewardScroll = null!;

    [Child("Reward/ExploitReward/imgTitleBg/Title")]
    CText mExploitRewardTitle = null!;

    [Child("Reward/ExploitReward/BtnGo")]
    CButton mExploitRewardBtn = null!;

    [Child("Reward/ExploitReward/BtnGo/Text")]
    CText mExploitRewardBtnText = null!;

    readonly ExploitRecord exploits = new();

    /// <summary>The task that is shown.</summary>
    TaskMainInfo? mDailyTaskMainInfo;

    ExploitData? Exploit => exploits.GetExploitDataByType(ExploitDataType.EXPLOIT_TYPE_RUINS);

    public override void OnStart()
    {
        base.OnStart();
        mRuinsScrollRect.SetCellClass<RuinsBattleScrollItem>();
        mRuinsScrollRect.On<DEraRegionInfo>(
            RuinsBattleScrollItem.RuinsBattleScrollItemBtnClick,
            RuinsBattleScrollItem.Show
        );
        mTodayTaskRewardScroll.SetCellClass<TaskAwardItem>();
        mExploitRewardScroll.SetCellClass<TaskAwardItem>();
        mTodayTaskRewardBtn.Clicked.Add(OnClickObtainTodayTaskReward);
        mExploitRewardBtn.Clicked.Add(OnClickObtainExploitTaskReward);
        Subscriptions.Keep(exploits, UpdateUI);
        Subscriptions.Listen(EventDefine.OnTaskRecordChange, _ => API.NextFrame.Next(Update));
        Subscriptions.AtEnd(() => API.NextFrame?.Remove(Update));
        Subscriptions.Listen(EventDefine.OnWorldTrendChange, _ => UpdateUI());
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        UpdateUI();
    }

    void Update(VarStore? _) => UpdateUI();

    void UpdateUI()
    {
        if (!Active)
            return;
        if (RedPointDataService.IsNew(RedPointDataService.RedNoteType.RNT_RUNIS))
            RuinsBattleDataService.RequestCancelRedPoint();
        mHours.text = RuinsBattleScrollItem.Hours;
        var eras = API.DataService.Running<WorldTrendDataService>();
        mHow.text =
            (int?)eras?.CurAgeId < RuinsHours.FirstEra
                ? API.Text.GetUIString("Ruins_Early", eras.GetTrendName(RuinsHours.FirstEra))
                : API.Text.GetUIString("Ruins_How");
        Fill(mRuinsScrollRect, (Tables.Get<DEraRegionSer>()?.GetEraRegionInfo() ?? []).Take(MostRuins).ToList());
        ShowTask();
        ShowPrize();
    }

    /// <summary>
    /// Shows the first task whose reward hasn't been collected. When there is none, only the exploit reward stays
    /// visible.
    /// </summary>
    void ShowTask()
    {
        var tasks = API.DataService.Running<TaskDataService>();
        var task = tasks
            ?.GetTaskData(TaskTypes.TASK_TYPE_RUINS_BATTLE)
            ?.Values.FirstOrDefault(static task => task.TaskState != TaskStatusTypes.TASK_STATUS_REWARDED);
        mDailyTaskMainInfo = task is null ? null : tasks!.GetTaskMainInfo(task.TaskID);
        mTodayReward.SetActive(mDailyTaskMainInfo is not null);
        if (mDailyTaskMainInfo is not { } row)
            return;
        mTodayTaskRewardTitle.text = tasks!.CreatTaskType(row.CriteriaType)?.ResolveCriteriaSingle(task, row) ?? "";
        mTodayTaskRewardBtn.Interactable = task!.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        FillAwards(mTodayTaskRewardScroll, row.AwardID);
    }

    void ShowPrize()
    {
        if (Tables.Get<DExploitRewardConfigSer>()?.GetByType(RuinsPrizeType) is not { } prize)
            return;
        var earned = Exploit?.ExploitVal ?? 0;
        mExploitRewardTitle.text = API.Text.GetUIString("UI_RuinsBattleExploitTask", earned, prize.ExploitValue);
        FillAwards(mExploitRewardScroll, prize.RewardID.ToString());
        var state = earned >= prize.ExploitValue ? ACT_AWARD_STATE_CAN : ACT_AWARD_STATE_CANNOT;
        if (Exploit?.PositionID > 0)
            state = ACT_AWARD_STATE_GOT;
        state.Show(mExploitRewardBtn, mExploitRewardBtnText);
    }

    static void FillAwards(LoopHorizontalScrollRect list, string reward)
    {
        var awards = new List<AwardItemCellData>();
        API.CommonUI.GetAward([reward], awards);
        Fill(list, awards);
    }

    static void Fill<T>(LoopHorizontalScrollRect list, List<T> rows)
    {
        list.SetObjectsToFill(rows);
        list.RefillCells();
    }

    void OnClickObtainTodayTaskReward()
    {
        if (mDailyTaskMainInfo is { } task && API.DataService.Running<TaskDataService>() is { } tasks)
            Spending.Send(
                mTodayTaskRewardBtn.Owner,
                () => tasks.QueryTask(task.TaskID)?.TaskState,
                () => tasks.SubmitTask(task.TaskID)
            );
    }

    void OnClickObtainExploitTaskReward() =>
        Spending.Send(mExploitRewardBtn.Owner, () => Exploit?.PositionID, RuinsBattleDataService.RequestExploitReward);
}

/// <summary>One of the ruins, with a button that shows it on the map.</summary>
[Layout("RuinsBattleScrollItem")]
public sealed class RuinsBattleScrollItem : ScrollCellBase
{
    /// <summary>Raised with the table row of the region that the player wants to see.</summary>
    public const int RuinsBattleScrollItemBtnClick = 20001;

    [Child("Mask/ImgTop/txtRuinName")]
    CText mRuinName = null!;

    [Child("Mask/imgMask/imgRuins")]
    CRawImage mRuinsImage = null!;

    [Child("Mask/ImgBottom/txtLevel")]
    CText mLevelText = null!;

    [Child("Mask/BtnGo")]
    CButton mBtnGo = null!;

    [Child("Mask/Shadow")]
    SceneObject mShadow = null!;

    [Child("Mask/Shadow/txtLimit")]
    CText mLimitText = null!;

    /// <summary>The opening hours of the ruins as text.</summary>
    public static string Hours =>
        API.Text.GetGameConfigString(RuinsHours.Setting).Split(';') is { Length: 4 } times
            ? API.Text.GetUIString(
                "Ruins_Hours",
                [.. times.Select(static time => time.EndsWith(":00") ? time[..^3] : time)]
            )
            : "";

    /// <summary>
    /// Closes the windows and moves the map to the free town that is nearest to the centre of the ruins.
    /// </summary>
    public static void Show(DEraRegionInfo ruins)
    {
        var province = $"-{WorldMapManager.Instance?.GetArea(ruins.CenterX, ruins.CenterY)?.parent}";
        var held = API.DataService.Running<WorldRegionService>()?.mRegionStates ?? [];
        var town = (Tables.Get<WorldAreaSerializer>()?.GetDic().Values ?? Enumerable.Empty<WorldAreaInfo>())
            .Where(town =>
                RuinsHours.CanCityMoveTo(town.CityType)
                && town.level1ID.EndsWith(province, StringComparison.Ordinal)
                && !held.ContainsKey(town.ID)
            )
            .MinBy(town => Math.Abs(town.X - ruins.CenterX) + Math.Abs(town.Y - ruins.CenterY));
        API.GoToTools.GoToTile(town?.X ?? ruins.CenterX, town?.Y ?? ruins.CenterY);
    }

    public override void Init()
    {
        base.Init();
        mBtnGo.Clicked.Add(() => Raise(RuinsBattleScrollItemBtnClick, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DEraRegionInfo ruins)
            return;
        mRuinName.text = API.Text.GetUIString(ruins.Name);
        API.UITools.SetRawImage(
            mRuinsImage,
            ResourceDefine.RuinsBattlePath + ruins.Icon,
            callback: null,
            request: null,
            nativeSize: false
        );
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return;
        // Ruins of earlier eras stay open, and opponents there can have reached the highest level of the current era.
        mLevelText.text = API.Text.GetUIString(
            "UI_Ruins_02",
            Math.Max(Tolerant.Int(ruins.Level), eras.MaxPlayerLevelLimit)
        );
        var isLocked = (int)eras.CurAgeId < ruins.Era;
        mShadow.SetActive(isLocked);
        mBtnGo.Owner.SetActive(!isLocked);
        mLimitText.text = API.Text.GetUIString("UI_Ruins_05", eras.GetTrendName(ruins.Era));
    }
}
