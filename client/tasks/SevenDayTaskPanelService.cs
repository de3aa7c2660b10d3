using static Common.GetAwardState;

namespace Ordovan.GameLogic.Service;

/// <summary>The kinds of rows in the window of the first seven days.</summary>
public enum LoginType
{
    /// <summary>A task of the day.</summary>
    Task = 0,

    /// <summary>The day's welcome gift.</summary>
    Activty = 1,
}

/// <summary>A row of a day: one of its tasks, or its welcome gift.</summary>
public sealed record SenvenDayInfo(
    int Day,
    LoginType loginType,
    int TaskID,
    string TaskTarget,
    string AwardID,
    GetAwardState AwardState
) : TaskRow(TaskID, TaskTarget, AwardID, AwardState), IRowAbout
{
    public SenvenDayInfo(int day, TaskRow task)
        : this(day, LoginType.Task, task.TaskID, task.TaskTarget, task.AwardID, task.AwardState) { }

    object IRowAbout.About => (Day, TaskID);
}

/// <summary>
/// The window with a new player's first seven days. Each has a welcome gift for logging in, and tasks of its own.
/// </summary>
public sealed partial class SevenDayTaskPanelService : WindowService<SevenDayTaskPanel>
{
    /// <summary>The rows of each day that haven't been collected yet.</summary>
    readonly Dictionary<int, List<SenvenDayInfo>> rowsByDay = [];

    static TaskDataService? Tasks => API.DataService.Running<TaskDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Receive<WelcomeGifts>(SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_LIST, OnWelcomeGifts);
        Receive<CollectedReward>(SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_GET, OnCollected);
        Listen<TaskData>(EventDefine.OnTaskRecordChange, task =>
        {
            if (task.TaskType == TaskKind.FirstDays)
                Refresh();
        });
        // A new day can begin while the window is open.
        Follow(RolePropertyManager.LOGIN_DAYS, RequestWelcomeGifts);
        Request(RequestWelcomeGifts);
    }

    protected override void OnPanel(SevenDayTaskPanel panel)
    {
        panel.On<SenvenDayInfo>(SevenDayTaskPanel.ONSUBMIT, OnSubmitTask);
        panel.On<int>(SevenDayTaskPanel.ONSELECT, day => Shown?.FreshPanel(day, rowsByDay));
        panel.On<string>(SevenDayTaskPanel.ONSHOWHERO, NewHeroCardInfoPanelSvr.OpenPreview);
    }

    /// <summary>Asks the server for the welcome gifts.</summary>
    public static void RequestWelcomeGifts() => Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_LIST);

    /// <summary>Collects the welcome gift of a day.</summary>
    public static void CollectWelcomeGift(int day) => Helper.Net.Send(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_GET, day);

    /// <summary>Collects the reward of a task, or a welcome gift.</summary>
    static void OnSubmitTask(SenvenDayInfo row)
    {
        if (row.loginType == LoginType.Task)
            Tasks?.SubmitTask(row.TaskID);
        else
            CollectWelcomeGift(row.Day);
    }

    /// <summary>Shows the welcome gifts that the player hasn't collected yet.</summary>
    void OnWelcomeGifts(WelcomeGifts list)
    {
        rowsByDay.Clear();
        foreach (var gift in list.Gifts)
            if (gift.State != ACT_AWARD_STATE_GOT)
                GetRowsOfDay(gift.Day)
                    .Add(
                        new(
                            gift.Day,
                            LoginType.Activty,
                            TaskID: 0,
                            API.Text.GetUIString("UI_LoginActivity_04", gift.Day), // "Gift of day {0}"
                            gift.Award.ToString(),
                            gift.State
                        )
                    );
        ListTasks();
        Shown?.Open(rowsByDay, ListHeroesOfDays(), GetRedPoint());
    }

    void OnCollected(CollectedReward reward)
    {
        if (!reward.IsGiven || !rowsByDay.TryGetValue(reward.Id, out var rows))
            return;
        foreach (var row in rows.Where(static row => row.loginType == LoginType.Activty))
        {
            row.AwardState = reward.State;
            if (reward.State == ACT_AWARD_STATE_GOT)
                API.CommonUI.ShowAwardPanel([row.AwardID]);
        }
        if (rows.RemoveAll(static row => row.AwardState == ACT_AWARD_STATE_GOT) > 0)
            API.Event.Send(EventDefine.OnCommitTaskSuccess);
        Refresh();
    }

    List<SenvenDayInfo> GetRowsOfDay(int day)
    {
        if (rowsByDay.TryGetValue(day, out var rows))
            return rows;
        rows = [];
        rowsByDay[day] = rows;
        return rows;
    }

    void Refresh()
    {
        ListTasks();
        if (Shown is not { } panel)
            return;
        panel.FreshPanel(panel.GetCurrentIndex() + 1, rowsByDay);
        panel.UpdateTaskStateRedPoint(GetRedPoint());
    }

    /// <summary>
    /// Lists the tasks again, below the welcome gift of their day and without those whose reward has been collected.
    /// </summary>
    void ListTasks()
    {
        foreach (var rows in rowsByDay.Values)
            rows.RemoveAll(static row => row.loginType == LoginType.Task);
        if (Tasks is not { } tasks || Tables.Get<SevenLoginSerializer>() is not { } days)
            return;
        foreach (var task in tasks.GetTasks(TaskKind.FirstDays))
        {
            var day = days.GetDayByTaskID(task.TaskID);
            if (day == SevenLoginSerializer.NoDay || tasks.GetTaskMainInfo(task.TaskID) is not { } info)
                continue;
            if (TaskRow.Create(task, info) is { } row)
                GetRowsOfDay(day).Add(new(day, row));
        }
    }

    /// <summary>Returns for each day whether something can be collected.</summary>
    public List<bool> GetRedPoint() =>
        [
            .. Enumerable
                .Range(1, LoginGifts.WelcomeDays)
                .Select(day =>
                    rowsByDay.TryGetValue(day, out var rows)
                    && rows.Exists(static row => row.AwardState == ACT_AWARD_STATE_CAN)
                ),
        ];

    /// <summary>
    /// Returns the id of the hero in each day's welcome gift, or an empty text for a gift without one.
    /// </summary>
    static List<string> ListHeroesOfDays() =>
        [
            .. Enumerable
                .Range(1, LoginGifts.WelcomeDays)
                .Select(static day =>
                    SevenDayTaskPanel.FindHeroInReward(
                        Tables
                            .Get<DLoginRewardSerializer>()
                            ?.GetLoginRewardByID(LoginGifts.WelcomeGiftOf(day))
                            ?.RewardID
                    ) ?? ""
                ),
        ];
}
