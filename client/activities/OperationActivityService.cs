namespace Ordovan.GameLogic.Service;

/// <summary>
/// The activity window: a menu, and the page of the selected activity. The client itself adds some activities to the
/// menu. The server lists the others, counts the player's progress in them, and gives prizes for it.
/// </summary>
public sealed partial class OperationActivityService : WindowService<OperationActivityPanel>
{
    /// <summary>
    /// The activity to select. Without arguments, the window selects one with a red point, if there is one.
    /// </summary>
    public sealed record Arguments(ActivityKind Activity);

    /// <summary>
    /// Activities that the client itself adds to the menu, in menu order. The server can still switch some of them off.
    /// Each needs a page in <see cref="OperationActivityPanel.Parts"/>.
    /// </summary>
    static readonly ActivityIndex[] permanentEntries =
    [
        Own(ActivityKind.DailyTasks, "UI_DailyActivity_05", RedPointType.RED_TYPE_VITALITYTASK), // "Daily tasks"
        // "Daily gift"
        Own(ActivityKind.DailyGifts, "UI_LoginActivity_01", RedPointType.RED_TYPE_LOGIN_ACTIVITY),
        Own(ActivityKind.SmallTreasures, "UI_DailyActivity_03", RedPointType.RED_TYPE_TREASURE), // "Small treasures"
        Own(ActivityKind.Arena, "UI_BattleArena_01", RedPointType.RED_TYPE_BATTLEARENA), // "Arena"
        Own(ActivityKind.ArmyWork, "UI_WildExplore", RedPointType.RED_TYPE_WORLD_LAND_COLLECT),
        Own(ActivityKind.Ruins, "UI_Ruins_01", RedPointType.RED_TYPE_RUINSBATTLE), // "Battle for the ruins"
        Own(ActivityKind.GreatTreasures, "UI_DailyActivity_16"), // "Great treasures"
        Own(ActivityKind.Singularities, "UI_ExploringSingularityInWorld", RedPointType.RED_TYPE_WORLD_SIN_SEED),
        Own(ActivityKind.DoubleRewards, "DoubleActivityPart001"), // "Double Sunday"
        Own(ActivityKind.Rebate, "FanliPart001"), // "Money back"
        Own(ActivityKind.WeeklyShop, "LimitShopPart001"), // "Stall of the week"
    ];

    static ActivityIndex Own(ActivityKind kind, string name, RedPointType redPoint = RedPointType.NONE) =>
        new(ActivityIndex.NotListed, kind, name, redPoint);

    readonly Dictionary<int, List<ActivityAward>> mActivityAwardData = [];
    List<ActivityIndex> mActivityMenuData = [];
    ActivityIndex chosen = permanentEntries[0];

    /// <summary>
    /// Whether the server has sent offers for the weekly shop, which isn't in the menu before. The shop's page asks for
    /// them when the window opens.
    /// </summary>
    bool hasWeeklyOffers;

    /// <summary>
    /// Whether the current activity stays selected when a new list arrives. Otherwise the window selects one with a red
    /// point, if there is one.
    /// </summary>
    bool isChosenOnPurpose;

    float mTime;

    protected override void OnStart(VarStore? varStore)
    {
        hasWeeklyOffers = false;
        mActivityMenuData = [.. AvailableEntries];
        var requestedEntry = varStore?.Get<Arguments>() is { } arguments ? Find(arguments.Activity) : null;
        isChosenOnPurpose = requestedEntry is not null;
        chosen = requestedEntry ?? mActivityMenuData[0];
        Receive<ActivityList>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_LIST, OnActivityEventHandler);
        Receive<ActivityDescription>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_INFO, OnDescription);
        Receive<ActivityPrizes>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_SUB_INFO, OnPrizes);
        Receive<CollectedPrize>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_GET_AWARD, OnCollected);
        Receive<WeeklyOffers>(PayShopCallBack.REFRESH_ADD_ITEM_MALL, list =>
        {
            hasWeeklyOffers |= list.Read()?.Count > 0;
            mActivityMenuData = [.. AvailableEntries, .. mActivityMenuData.Where(static entry => entry.IsListed)];
            ShowMenu();
        });
        Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_DYNAMIC_REWARD_NOT_GET, () =>
        {
            foreach (var entry in mActivityMenuData)
                if (entry.IsListed)
                    RequestProgress(entry);
        });
        Listen(EventDefine.OnRedPointChange, _ => ShowMenu());
        // Some activities start again on a new day.
        Follow(RolePropertyManager.LOGIN_DAYS, RequestList);
        // Players can change their name only once, so the list has one entry less afterwards.
        Follow(RolePropertyManager.NAME, RequestList);
        Request(RequestList);
        mTime = GameTime.Time;
        API.UpdateFrame.Add(this, _ => OnUpdateHandler());
    }

    protected override void OnStop() => API.UpdateFrame?.Remove(this);

    protected override OperationActivityPanel? ShowPanel(VarStore? varStore)
    {
        if (varStore is null || varStore.GetCount() == 0 || isChosenOnPurpose)
            return base.ShowPanel(varStore);
        // The requested activity isn't running: say so, and close the window again.
        API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_Activity_NotNow"));
        API.NextFrame.Next(_ => API.UIService.Close(this));
        return null;
    }

    protected override void OnPanel(OperationActivityPanel panel)
    {
        panel.On<ActivityIndex>(OperationActivityPanel.SHOWACTIVITYDETAILINFO, entry =>
        {
            isChosenOnPurpose = true;
            Choose(entry);
        });
        panel.On<ActivityAward>(OperationActivityPanel.GETACTIVITYAWARD, static award =>
            Helper.Net.Send(
                CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_GET_AWARD,
                new CollectPrize { Activity = award.ActivityID, Prize = award.AwardID }
            )
        );
    }

    protected override void OnShown(OperationActivityPanel panel) => Choose(chosen);

    // The message contains a 0, which the server ignores.
    static void RequestList() => Helper.Net.Send(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST, 0);

    static void RequestDetails(ActivityIndex entry)
    {
        if (!entry.IsListed)
            return;
        Helper.Net.Send(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_INFO, entry.ActivityID);
        RequestProgress(entry);
    }

    /// <summary>
    /// Asks for the player's progress. The answer also sets the red point of the activity's menu entry.
    /// </summary>
    static void RequestProgress(ActivityIndex entry) =>
        Helper.Net.Send(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_SUB_INFO, entry.ActivityID);

    // ---------- menu

    /// <summary>The activities that the client itself adds to the menu now.</summary>
    IEnumerable<ActivityIndex> AvailableEntries =>
        permanentEntries.Where(entry =>
            IsAvailable(entry.ActivityType) && (entry.ActivityType != ActivityKind.WeeklyShop || hasWeeklyOffers)
        );

    ActivityIndex? Find(ActivityKind type) => mActivityMenuData.Find(entry => entry.ActivityType == type);

    /// <summary>
    /// Returns whether this kind of activity has a page of its own and is available now. The server can switch some
    /// kinds off, and singularities also need a certain era.
    /// </summary>
    public static bool IsAvailable(ActivityKind type) =>
        OperationActivityPanel.Parts.ContainsKey(type)
        && type switch
        {
            ActivityKind.DailyTasks => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_ACTIVETASK),
            ActivityKind.SmallTreasures => API.GameFunc.GetGameFuncSate(
                SWITCH_FUNCTION.SWITCH_FUNCTION_TREASUREWELFARE
            ),
            ActivityKind.GreatTreasures => API.GameFunc.GetGameFuncSate(
                SWITCH_FUNCTION.SWITCH_FUNCTION_BIG_TREASUREWELFARE
            ),
            ActivityKind.Rebate => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GLOBAL_EAIGIFT),
            ActivityKind.Rename => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_RENAME),
            ActivityKind.Singularities => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_SINGU_SEED)
                && (int?)API.DataService.Running<WorldTrendDataService>()?.CurAgeId >= Explorers.FirstEra,
            _ => true,
        };

    /// <summary>Selects the activity of this type, if the menu has one.</summary>
    public void Select(ActivityKind type)
    {
        if (Find(type) is { } entry)
            Choose(entry);
    }

    void Choose(ActivityIndex entry)
    {
        chosen = entry;
        if (entry.BeOpenRed)
        {
            entry.BeOpenRed = false;
            Helper.Net.Send(NoticeSeenOrders.Activity, entry.ActivityID);
            OperationRedPoint.Ask();
        }
        RequestDetails(entry);
        ShowMenu();
        ShowAwards(entry.ActivityID);
    }

    void ShowMenu() => Shown?.InitMenuData(mActivityMenuData, chosen);

    void ShowAwards(int activity)
    {
        if (chosen.IsListed && chosen.ActivityID == activity)
            Shown?.InitActivityAward(mActivityAwardData.GetValueOrDefault(activity) ?? []);
    }

    /// <summary>
    /// Asks for the player's progress again once a minute if the selected activity counts the minutes that they are
    /// online.
    /// </summary>
    void OnUpdateHandler()
    {
        if (GameTime.Time - mTime < TimeSpan.SecondsPerMinute)
            return;
        mTime = GameTime.Time;
        if (chosen.ActivityType == ActivityKind.MinutesOnline)
            RequestDetails(chosen);
    }
}
