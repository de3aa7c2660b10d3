namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// Whether the player can take portions of red packets, the gifts for their alliance, and of how many.
/// </summary>
public sealed class HongBaoRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_HBGIFT, S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET)
{
    int packets;

    protected override void OnNotify(RedPointState state)
    {
        base.OnNotify(state);
        packets = state.Count ?? 0;
    }

    protected override bool IsOn()
    {
        RedNum = packets;
        return base.IsOn();
    }
}
