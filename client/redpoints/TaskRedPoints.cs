namespace Ordovan.GameLogic.RedPoint;

/// <summary>A main or branch task is done, and its reward waits.</summary>
public sealed class TaskRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_TASK)
{
    public override void Init()
    {
        Subscriptions.Listen(EventDefine.OnTaskRedPointChange, _ => Reckon());
        Reckon();
    }

    void Reckon() => Value = API.DataService.Running<TaskDataService>()?.GetRedPoint() == true;
}

/// <summary>A day of the first seven has something to take: the reward for coming, which the server tells of, or that of a task.</summary>
public sealed class SenvenLoginRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_SENVENLOGIN)
{
    const int Kind = 2, Flag = 3, WeekReward = 6;

    bool SevenAward;

    public override void Init()
    {
        Subscriptions.Listen(EventDefine.OnTaskLoginRedPointChange, _ => Reckon());
        Subscriptions.Follow(RolePropertyManager.MONTHLYLOGINCOUNT, Reckon);
        Subscriptions.Receive(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY, args =>
        {
            if (args.GetInt(Kind) != WeekReward) return;
            SevenAward = args.GetInt(Flag) == 1;
            Reckon();
        });
        Reckon();
    }

    void Reckon() => Value = SevenAward || API.DataService.Running<TaskDataService>()?.GetSevenLoginRedPoint() == true;
}

/// <summary>The player's vitality opens a box of the day.</summary>
public sealed class VitalityTaskRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_VITALITYTASK)
{
    public override void Init()
    {
        Subscriptions.Follow(RolePropertyManager.ACTIVITYVAULE, Reckon);
        Subscriptions.Follow(RolePropertyManager.ACTIVITYAWARD, Reckon);
        Reckon();
    }

    void Reckon() => Value = SubVitalityPart.Waits;
}

/// <summary>Something waits in the window of activities.</summary>
public sealed class OperationRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_OPERATIONREDPOINT)
{
    public override void Init()
    {
        Subscriptions.Listen(EventDefine.OnRedPointChange, _ => Reckon());
        Reckon();
    }

    void Reckon() => Value = API.RedPoint.GetRedResult(RedPointType.RED_TYPE_VITALITYTASK) || API.RedPoint.GetRedResult(RedPointType.RED_TYPE_LOGIN_ACTIVITY);
}

/// <summary>The reward of an achievement waits.</summary>
public sealed class AchievementRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_ACHIEVEMENT)
{
    public override void Init()
    {
        Subscriptions.Listen(EventDefine.OnAchievementUpdate, _ => Reckon());
        Reckon();
    }

    void Reckon() => Value = API.DataService.Running<AchievementRecordService>()?.GetAchievementAward() == true;
}

/// <summary>A daily gift waits. Only the server knows: it is asked each day, and after each gift.</summary>
public sealed class LoginActivityRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_LOGIN_ACTIVITY)
{
    const int SubCommand = 2, FirstState = 6, ValuesOfOne = 3, List = 0, Get = 1;

    public override void Init()
    {
        Subscriptions.Receive(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, args =>
        {
            if (args.GetInt(SubCommand) == Get) LoginActivityPart.QueryRewardList();
            if (args.GetInt(SubCommand) != List) return;
            var waits = false;
            for (var at = FirstState; at < args.GetCount(); at += ValuesOfOne) waits |= args.GetInt(at) == (int)GetAwardState.ACT_AWARD_STATE_CAN;
            Value = waits;
        });
        Subscriptions.Follow(RolePropertyManager.MONTHLYLOGINCOUNT, LoginActivityPart.QueryRewardList);
        Subscriptions.Request(LoginActivityPart.QueryRewardList);
    }
}
