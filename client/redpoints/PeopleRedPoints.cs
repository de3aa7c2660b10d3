namespace Ordovan.GameLogic.RedPoint;

/// <summary>Letters, gifts or private lines wait.</summary>
public sealed class MailRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_MAIL)
{
    public override void Init()
    {
        Subscriptions.Listen(EventDefine.MailRecord_Change, _ => Reckon());
        Reckon();
    }

    void Reckon() => Value = API.DataService.Running<MailDataService>()?.GetUnreadMailCount() > 0;
}

/// <summary>Somebody wants to be a friend.</summary>
public sealed class FriendRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_FRIEND)
{
    public override void Init()
    {
        Subscriptions.Listen(EventDefine.FriendApplyRecord_Change, _ => Reckon());
        Reckon();
    }

    void Reckon() => Value = API.DataService.Running<FriendsDataService>()?.ApplyFriendsData.Count > 0;
}

/// <summary>Battles were fought that the player has not read of.</summary>
public sealed class ReportRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_BATTLEREPORT)
{
    public override void Init()
    {
        Subscriptions.Follow(RolePropertyManager.UNREAD_REPORT_NUM, Reckon);
        Reckon();
    }

    void Reckon() => (RedNum, Value) = (API.Role.UnreadReportAmount, API.Role.UnreadReportAmount > 0);
}
