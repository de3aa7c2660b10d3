namespace Ordovan.GameLogic.RedPoint;

/// <summary>A main or branch task is done, and its reward waits.</summary>
public sealed class TaskRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_TASK)
{
    public override void Init() => Listen(EventDefine.OnTaskRedPointChange);
    protected override bool Waits() => API.DataService.Running<TaskDataService>()?.GetRedPoint() == true;
}

/// <summary>The same for the tasks that follow the first days.</summary>
public sealed class OtherTaskRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_OTHER_TASK)
{
    public override void Init()
    {
        Listen(EventDefine.OnTaskRedPointChange);
        Follow(RolePropertyManager.WORLDTYPE);
    }

    protected override bool Waits() => API.DataService.Running<TaskDataService>() is { } tasks
        && (tasks.GetOtherTaskRedPoint(TaskTypes.TASK_TYPE_GROW) || tasks.GetOtherTaskRedPoint(TaskTypes.TASK_TYPE_CONQUER));
}

/// <summary>A day of the first seven has something to take: the reward for coming, which the server tells of, or that of a task.</summary>
public sealed class SenvenLoginRedPoint() : NotifiedRedPoint(RedPointType.RED_TYPE_SENVENLOGIN, S2C_NOTIFY_TYPE.NEW_NOTIFY_WEEK_REWARD_NOT_GET)
{
    public override void Init()
    {
        base.Init();
        Listen(EventDefine.OnTaskLoginRedPointChange);
        Follow(RolePropertyManager.MONTHLYLOGINCOUNT);
    }

    protected override bool Waits() => Flag || API.DataService.Running<TaskDataService>()?.GetSevenLoginRedPoint() == true;
}

/// <summary>The reward of an achievement waits.</summary>
public sealed class AchievementRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_ACHIEVEMENT)
{
    public override void Init() => Listen(EventDefine.OnAchievementUpdate);
    protected override bool Waits() => API.DataService.Running<AchievementRecordService>()?.GetAchievementAward() == true;
}

/// <summary>An era that the player has seen has a gift for him.</summary>
public sealed class EraRedPoint() : NotifiedRedPoint(RedPointType.RED_TYPE_ERA, S2C_NOTIFY_TYPE.NEW_NOTIFY_ERA_REWARD_NOT_GET);

/// <summary>A new era has begun, and the player has yet to read of it.</summary>
public sealed class NewEraRedPoint() : NotifiedRedPoint(RedPointType.RED_TYPE_NEW_ERA, S2C_NOTIFY_TYPE.NEW_NOTIFY_NEW_ERA)
{
    public override void Init()
    {
        base.Init();
        Watch<WorldTrendPanelService>();
    }

    protected override bool Waits() => Flag &= !API.UIService.StateRunning<WorldTrendPanelService>();
}
