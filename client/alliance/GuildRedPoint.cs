namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// Whether a request to join the player's alliance, or an offer from another alliance, waits for the player's decision.
/// </summary>
public sealed class GuildRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_GUILD)
{
    readonly HashSet<S2C_ALI_NOITIFY_TYPE> openMatters = [];

    public override void Init() =>
        Subscriptions.Receive<OfficerRedPointState>(S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD, matter =>
        {
            if (matter.State.IsOn)
                openMatters.Add(matter.Kind);
            else
                openMatters.Remove(matter.Kind);
            QueueCheck();
        });

    protected override bool IsOn() => openMatters.Count > 0;
}
