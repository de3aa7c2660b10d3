namespace Ordovan.GameLogic.Service;

/// <summary>A red packet: a gift for the alliance, from which each member can take a portion.</summary>
public sealed class RedPacketItemData(RedPacket packet) : IRowAbout
{
    object IRowAbout.About => sGiftUID;

    /// <summary>The name of the player whose purchase brought the red packet.</summary>
    public string mSender { get; } = packet.Sender;

    /// <summary>The time at which the alliance received the red packet, in seconds since 1970.</summary>
    public long mSendTimer { get; } = packet.Time;

    public string sGiftUID { get; } = packet.Id;

    /// <summary>The number of portions that members have taken.</summary>
    public int HasGetCount { get; private set; } = packet.PortionsTaken;

    /// <summary>The number of portions in all.</summary>
    public int TotalCount { get; private set; } = packet.Portions;

    public RedPacketState State { get; private set; } = StateOf(packet.PortionsTaken, packet.Portions, packet.HasTaken);

    public void UpdateValue(RedPacketTaken answer)
    {
        HasGetCount = answer.PortionsTaken;
        TotalCount = answer.Portions;
        State = StateOf(answer.PortionsTaken, answer.Portions, answer.HasTaken);
    }

    static RedPacketState StateOf(int portionsTaken, int portions, bool hasTaken) =>
        portionsTaken >= portions ? RedPacketState.None
        : hasTaken ? RedPacketState.HasGet
        : RedPacketState.NoGet;
}

/// <summary>Whether a red packet still has a portion for the player.</summary>
public enum RedPacketState
{
    /// <summary>The player can still take a portion.</summary>
    NoGet,

    /// <summary>The player has taken a portion, and there are some left for others.</summary>
    HasGet,

    /// <summary>All portions are taken.</summary>
    None,
}
