namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// Whether the activity window needs the player's attention, on one of its own pages or for an activity from the
/// server.
/// </summary>
public sealed class OperationRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_OPERATIONREDPOINT, S2C_NOTIFY_TYPE.NEW_NOTIFY_DYNAMIC_REWARD_NOT_GET)
{
    static readonly RedPointType[] watchedRedPoints =
    [
        RedPointType.RED_TYPE_LOGIN_ACTIVITY,
        RedPointType.RED_TYPE_BATTLEARENA,
        RedPointType.RED_TYPE_VITALITYTASK,
        RedPointType.RED_TYPE_TREASURE,
        RedPointType.RED_TYPE_WORLD_LAND_COLLECT,
    ];

    /// <summary>Whether an activity has begun that the player has not looked at.</summary>
    bool mbShowActivityRedPoint;

    public override void Init()
    {
        base.Init();
        Subscriptions.Listen<RedPointType>(EventDefine.OnRedPointChange, redPoint =>
        {
            if (Array.IndexOf(watchedRedPoints, redPoint) >= 0)
                QueueCheck();
        });
        Subscriptions.Receive<ActivityList>(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_LIST_RED, list =>
        {
            mbShowActivityRedPoint = list.Activities.Exists(static activity =>
                activity.IsNew && OperationActivityService.IsOffered(activity.Id, activity.Type)
            );
            QueueCheck();
        });
        // Some activities start again on a new day.
        Subscriptions.Follow(RolePropertyManager.LOGIN_DAYS, Ask);
        Subscriptions.Request(Ask);
    }

    /// <summary>Asks the server which activities are new, for example after the player has looked at one.</summary>
    public static void Ask() => Helper.Net.Send(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST_RED);

    protected override bool IsOn() =>
        Flag || mbShowActivityRedPoint || Array.Exists(watchedRedPoints, API.RedPoint.GetRedResult);
}

/// <summary>Whether a contest has begun that the player hasn't looked at.</summary>
public sealed class ContestRedPoint : BaseRedPoint
{
    readonly AllianceActivityRecord contests = new();

    public override void Init() => Keep(contests);

    protected override bool IsOn() => contests.HasRedPoint();
}

/// <summary>Whether the player has enough vitality for one of today's boxes.</summary>
public sealed class VitalityTaskRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_VITALITYTASK)
{
    public override void Init()
    {
        Follow(RolePropertyManager.VITALITY, RolePropertyManager.OPENED_BOXES);
        Listen(EventDefine.OnWorldTrendChange);
    }

    protected override bool IsOn() =>
        OperationActivityService.IsAvailable(ActivityKind.DailyTasks) && SubVitalityPart.CanCollect;
}

/// <summary>
/// Whether the player can replace the treasures for free, which is possible once a day at certain hours.
/// </summary>
public sealed class TreasureRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_TREASURE)
{
    public override void Init() => Follow(RolePropertyManager.PLAYERRESCOUNT);

    protected override bool IsOn()
    {
        if (!OperationActivityService.IsAvailable(ActivityKind.SmallTreasures))
            return false;
        var hours = API.Text.GetGameConfigString(SmallTreasures.HoursSetting);
        var (begin, end) = SmallTreasures.ReadHours(hours);
        var now = GameTime.PassedTodaySeconds;
        CheckAgainIn(
            (
                now < begin ? begin
                : now <= end ? end + 1
                : begin + ServerDays.Seconds
            ) - now
        );
        return SmallTreasures.NextRenewal(API.Role.PlayerResCount, hours, now) == SmallTreasures.FreshCount.CanFree;
    }
}

/// <summary>
/// Whether the player has used none of today's chances to gather or search on the map, or to double rewards. The red
/// point disappears for the day when they have looked at the page about it.
/// </summary>
public sealed class CollectLandRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_WORLD_LAND_COLLECT)
{
    public override void Init()
    {
        Keep(new CollectHistroyRecord());
        Follow(
            RolePropertyManager.DOUBLEEXPLEFTCOUNT,
            RolePropertyManager.DOUBLESILVERLEFTCOUNT,
            RolePropertyManager.LOGIN_DAYS
        );
    }

    protected override bool IsOn() =>
        IsNewOffer(API.Role.LoginDays)
        && OperationActivityService.IsAvailable(ActivityKind.ArmyWork)
        && API.DataService.Running<CollectDataService>()?.ShowActivityRed() == true;
}

/// <summary>
/// Whether the player can still send explorers to search for a singularity today. Singularities are special places on
/// the map that heroes can study.
/// </summary>
public sealed class WorldSinguSeedRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_WORLD_SIN_SEED)
{
    public override void Init()
    {
        Follow(RolePropertyManager.SINGULARITY_COUNT);
        Listen(EventDefine.OnWorldTrendChange, EventDefine.ArmiesOnTile_Change);
    }

    protected override bool IsOn() =>
        OperationActivityService.IsAvailable(ActivityKind.Singularities) && ExplorerMarch.SearchesLeftToday > 0;
}

/// <summary>
/// Whether a task of the ruins is done, or the server has marked the ruins as new. Until the player has opened the tab
/// about the ruins, also whether there is any task or a special event has begun.
/// </summary>
public sealed class RuinsBattleRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_RUINSBATTLE)
{
    bool hasOpenedPage;

    public override void Init()
    {
        Listen(EventDefine.RuinsBattleOpenEvent, EventDefine.OnTaskRecordChange, EventDefine.OnWorldTrendChange);
        Keep(new RedPointRecord());
        Subscriptions.Listen<string, int>(EventDefine.PartState_Change, (part, state) =>
        {
            if (hasOpenedPage || part != typeof(RuinsBattlePart).FullName || state != (int)ISubUI.StatusEnum.Running)
                return;
            hasOpenedPage = true;
            QueueCheck();
        });
    }

    protected override bool IsOn()
    {
        if (!OperationActivityService.IsAvailable(ActivityKind.Ruins) || !Ruins.OpenInThisEra)
            return false;
        var tasks = API.DataService.Running<TaskDataService>()?.GetTasks(TaskKind.Ruins);
        if (tasks?.Exists(static task => task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT) == true)
            return true;
        if (!hasOpenedPage && (tasks?.Count > 0 || HasEventBegun))
            return true;
        return RedPointDataService.IsNew(RedNoteType.RNT_RUNIS);
    }

    static bool HasEventBegun =>
        SpecialEvents.Current
            is SpecialEvent.RuinsOpen
                or SpecialEvent.HuntInWest
                or SpecialEvent.HuntInSouth
                or SpecialEvent.IslandBattle;
}

/// <summary>Whether the player's armies have had enough soldiers for another reward.</summary>
public sealed class TroopsRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_TROOPSREDPOINT, S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET);
