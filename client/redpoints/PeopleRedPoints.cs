namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// Whether there is unread mail, mail with gifts to collect, or an unread private message, and how many there are.
/// </summary>
public sealed class MailRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_MAIL)
{
    public override void Init() => Listen(EventDefine.MailRecord_Change, EventDefine.OnCheckSecretMsg);

    protected override bool IsOn() =>
        (RedNum = API.DataService.Running<MailDataService>()?.GetUnreadMailCount() ?? 0) > 0;
}

/// <summary>Whether there are friend requests.</summary>
public sealed class FriendRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_FRIEND)
{
    public override void Init() => Listen(EventDefine.FriendApplyRecord_Change);

    protected override bool IsOn() => API.DataService.Running<FriendsDataService>()?.ApplyFriendsData.Count > 0;
}

/// <summary>
/// Whether a request to join the player's alliance, or an offer from another alliance, waits for the player's decision.
/// </summary>
public sealed class GuildRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_GUILD)
{
    readonly HashSet<S2C_ALI_NOITIFY_TYPE> openMatters = [];

    public override void Init() => Receive<OfficerRedPointState>(S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD, matter =>
        {
            if (matter.State.IsOn)
                openMatters.Add(matter.Kind);
            else
                openMatters.Remove(matter.Kind);
            QueueCheck();
        });

    protected override bool IsOn() => openMatters.Count > 0;
}

/// <summary>Whether the player can take portions of red packets, the gifts for their alliance, and of how many.</summary>
public sealed class HongBaoRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_HBGIFT, S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET)
{
    int gifts;

    protected override void OnNotify(RedPointState state)
    {
        base.OnNotify(state);
        gifts = state.Count ?? 0;
    }

    protected override bool IsOn()
    {
        RedNum = gifts;
        return base.IsOn();
    }
}
