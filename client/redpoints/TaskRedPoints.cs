namespace Ordovan.GameLogic.RedPoint;

/// <summary>Whether the reward of a main, branch or guest task can be collected.</summary>
public sealed class TaskRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_TASK)
{
    public override void Init() => Listen(EventDefine.OnTaskRedPointChange);

    protected override bool IsOn() => API.DataService.Running<TaskDataService>()?.GetRedPoint() == true;
}

/// <summary>Whether the reward of a growth or conquest task can be collected.</summary>
public sealed class OtherTaskRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_OTHER_TASK)
{
    public override void Init()
    {
        Listen(EventDefine.OnTaskRedPointChange);
        Follow(RolePropertyManager.WORLDTYPE);
    }

    protected override bool IsOn() =>
        API.DataService.Running<TaskDataService>() is { } tasks
        && (tasks.GetOtherTaskRedPoint(TaskKind.Growth) || tasks.GetOtherTaskRedPoint(TaskKind.Conquest));
}

/// <summary>
/// Whether a reward of the first seven days can be collected: a welcome gift, which the server reports, or the reward
/// of a task.
/// </summary>
public sealed class SenvenLoginRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_SENVENLOGIN, S2C_NOTIFY_TYPE.NEW_NOTIFY_WEEK_REWARD_NOT_GET)
{
    public override void Init()
    {
        base.Init();
        Listen(EventDefine.OnTaskLoginRedPointChange);
        Follow(RolePropertyManager.LOGIN_DAYS);
    }

    protected override bool IsOn() =>
        Flag || API.DataService.Running<TaskDataService>()?.GetSevenLoginRedPoint() == true;
}

/// <summary>Whether the reward of an achievement can be collected.</summary>
public sealed class AchievementRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_ACHIEVEMENT)
{
    public override void Init() => Listen(EventDefine.OnAchievementUpdate);

    protected override bool IsOn() =>
        API.DataService.Running<AchievementRecordService>()?.GetAchievementAward() == true;
}

/// <summary>Whether the gift of an era can be collected.</summary>
public sealed class EraRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_ERA, S2C_NOTIFY_TYPE.NEW_NOTIFY_ERA_REWARD_NOT_GET)
{
    /// <summary>Whether the window with the eras and their gifts can be opened on this server.</summary>
    public static bool IsWindowOn => API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_WORLD_TREND);

    protected override bool IsOn() => IsWindowOn && base.IsOn();
}

/// <summary>Whether a new era has begun, and the player hasn't looked at it.</summary>
public sealed class NewEraRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_NEW_ERA, S2C_NOTIFY_TYPE.NEW_NOTIFY_NEW_ERA)
{
    public override void Init()
    {
        base.Init();
        Watch<WorldTrendPanelService>();
    }

    protected override bool IsOn()
    {
        // This window shows the new era, so the player has seen it and the red point can go.
        if (API.UIService.StateRunning<WorldTrendPanelService>())
            Flag = false;
        return EraRedPoint.IsWindowOn && Flag;
    }
}
