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
