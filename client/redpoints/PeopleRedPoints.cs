namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// Whether there is unread mail, mail with gifts to collect, or an unread private message, and how many there are.
/// </summary>
public sealed class MailRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_MAIL)
{
    public override void Init() => Listen(EventDefine.MailRecord_Change, EventDefine.OnCheckSecretMsg);

    protected override bool IsOn()
    {
        RedNum = API.DataService.Running<MailDataService>()?.GetUnreadMailCount() ?? 0;
        return RedNum > 0;
    }
}

/// <summary>Whether there are friend requests.</summary>
public sealed class FriendRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_FRIEND)
{
    public override void Init() => Listen(EventDefine.FriendApplyRecord_Change);

    protected override bool IsOn() => API.DataService.Running<FriendsDataService>()?.ApplyFriendsData.Count > 0;
}
