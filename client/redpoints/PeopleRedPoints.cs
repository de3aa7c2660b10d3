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
public sealed class GuildRedPoint() : NotifiedRedPoint(RedPointType.RED_TYPE_GUILD, S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD)
{
    readonly HashSet<S2C_ALI_NOITIFY_TYPE> openMatters = [];

    protected override void OnNotify(VarStore args)
    {
        var matter = (S2C_ALI_NOITIFY_TYPE)args.GetInt();
        if (args.GetInt() == 1)
            openMatters.Add(matter);
        else
            openMatters.Remove(matter);
        Flag = openMatters.Count > 0;
    }
}

/// <summary>Whether the player can collect gifts from members of their alliance, and how many.</summary>
public sealed class HongBaoRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_HBGIFT, S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET)
{
    int gifts;

    protected override void OnNotify(VarStore args)
    {
        base.OnNotify(args);
        gifts = args.GetInt();
    }

    protected override bool IsOn()
    {
        RedNum = gifts;
        return base.IsOn();
    }
}
