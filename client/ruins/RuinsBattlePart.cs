/*
 * Draws the ruins tab from the region table, the task service and the player's exploit record.
 * OnStart wires cells, buttons and events; after that, opening the tab and each change of tasks,
 * exploit or era lead to UpdateUI, which redraws the whole tab. ShowTask stores the task on
 * display in mDailyTaskMainInfo, and the click handler for the daily task later submits that one.
 * The two rewards are independent: one follows the state of a task, the other compares earned
 * exploit with a threshold.
 */
using static Common.GetAwardState;

namespace Ordovan.GameLogic.UI;

/// <summary>The tab about the ruins: how to get there, the day's task, and the reward for the day's exploit.</summary>
[Layout("OperationActivityPanel", "RuinsBattle")]
public sealed class RuinsBattlePart(SceneObject go) : ISubUI(go)
{
    /// <summary>The number of ruins on the tab. <see cref="RuinsBattlefieldPanel"/> lists all of them.</summary>
    const int MaxRuins = 4;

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

    /// <summary>
    /// Null while the record has no entry for the ruins. Callers then count the exploit as 0 and
    /// the reward as not collected.
    /// </summary>
    ExploitData? Exploit => exploits.GetExploitDataByType(ExploitDataType.EXPLOIT_TYPE_RUINS);

    public override void OnStart()
    {
        base.OnStart();
        mRuinsScrollRect.SetCellClass<RuinsBattleScrollItem>();
        mRuinsScrollRect.On<DEraRegionInfo>(RuinsBattleScrollItem.RuinsBattleScrollItemBtnClick, Ruins.ShowOnMap);
        mTodayTaskRewardScroll.SetCellClass<TaskAwardItem>();
        mExploitRewardScroll.SetCellClass<TaskAwardItem>();
        mTodayTaskRewardBtn.Clicked.Add(OnClickObtainTodayTaskReward);
        mExploitRewardBtn.Clicked.Add(OnClickObtainExploitTaskReward);
        Subscriptions.Keep(exploits, UpdateUI);
        // Task changes can come in bursts, so they share one redraw per frame. The era event below
        // redraws at once, because the hint and the locks on the ruins depend on the era.
        Subscriptions.ListenToAll(Subscriptions.OncePerFrame(UpdateUI), EventDefine.OnTaskRecordChange);
        Subscriptions.Listen(EventDefine.OnWorldTrendChange, _ => UpdateUI());
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        // UpdateUI ignores events while the tab is inactive, so opening has to catch up on
        // whatever changed meanwhile.
        UpdateUI();
    }

    void UpdateUI()
    {
        if (!Active)
            return;
        // Showing the tab counts as having seen the news. The check keeps later redraws from
        // sending the message again once the mark is gone.
        if (RedPointDataService.IsNew(RedNoteType.RNT_RUNIS))
            Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_CANCEL_REDPOINT);
        mHours.text = Ruins.OpeningHours;
        mHow.text = Ruins.OpenInThisEra
            ? API.Text.GetUIString("Ruins_How")
            : API.Text.GetUIString(
                "Ruins_Early",
                API.DataService.Running<WorldTrendDataService>()?.GetTrendName(RuinsHours.FirstEra)
            );
        mRuinsScrollRect.Fill((Tables.Get<DEraRegionSer>()?.GetEraRegionInfo() ?? []).Take(MaxRuins).ToList());
        ShowTask();
        ShowExploitReward();
    }

    /// <summary>
    /// Shows the first task whose reward hasn't been collected. When there is none, only the exploit reward stays
    /// visible.
    /// </summary>
    void ShowTask()
    {
        var tasks = API.DataService.Running<TaskDataService>();
        var task = tasks
            ?.GetTasks(TaskKind.Ruins)
            .Find(static task => task.TaskState != TaskStatusTypes.TASK_STATUS_REWARDED);
        // A task can only be found if the service is running, which justifies the "!". The block
        // is hidden both without a task and without a table row for it.
        mDailyTaskMainInfo = task is null ? null : tasks!.GetTaskMainInfo(task.TaskID);
        mTodayReward.SetActive(mDailyTaskMainInfo is not null);
        if (mDailyTaskMainInfo is not { } row)
            return;
        mTodayTaskRewardTitle.text = TaskTypeFactory.Find(row.CriteriaType)?.GetProgress(task, row) ?? "";
        mTodayTaskRewardBtn.Interactable = task!.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        mTodayTaskRewardScroll.Fill(RewardItems.CellsOf(row.AwardID));
    }

    void ShowExploitReward()
    {
        // Without a configured reward, the block keeps its previous content.
        if (Tables.Get<DExploitRewardConfigSer>()?.GetByType((int)ExploitDataType.EXPLOIT_TYPE_RUINS) is not { } reward)
            return;
        var earnedExploit = Exploit?.ExploitVal ?? 0;
        mExploitRewardTitle.text = API.Text.GetUIString(
            "UI_RuinsBattleExploitTask",
            earnedExploit,
            reward.ExploitValue
        );
        mExploitRewardScroll.Fill(RewardItems.CellsOf(reward.RewardID.ToString()));
        // With a threshold of 500, 499 gives CANNOT and 500 gives CAN. A PositionID above 0 marks
        // the reward as collected and overrides both; a missing record compares as false and
        // changes nothing.
        var state = earnedExploit >= reward.ExploitValue ? ACT_AWARD_STATE_CAN : ACT_AWARD_STATE_CANNOT;
        if (Exploit?.PositionID > 0)
            state = ACT_AWARD_STATE_GOT;
        state.Show(mExploitRewardBtn, mExploitRewardBtnText);
    }

    void OnClickObtainTodayTaskReward()
    {
        // The state is looked up again by ID at each read, so it reflects the service's current
        // data and not that of the click.
        if (mDailyTaskMainInfo is { } task && API.DataService.Running<TaskDataService>() is { } tasks)
            SingleRequest.Send(
                mTodayTaskRewardBtn.Owner,
                () => tasks.FindTask(task.TaskID)?.TaskState,
                () => tasks.SubmitTask(task.TaskID)
            );
    }

    /// <summary>
    /// Despite its name, the TODAY_TASK message requests the exploit reward; the daily task goes
    /// through SubmitTask. PositionID is the value that ShowExploitReward reads as collected.
    /// </summary>
    void OnClickObtainExploitTaskReward() =>
        SingleRequest.Send(
            mExploitRewardBtn.Owner,
            () => Exploit?.PositionID,
            static () => Helper.Net.Send(CS_SUB_MSG_RUINS.CS_SUB_MSG_OBTAIN_TODAY_TASK_REWARD)
        );
}
