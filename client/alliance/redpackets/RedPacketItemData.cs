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

    public RedPacketState State { get; private set; } =
        RedPackets.StateOf(packet.PortionsTaken, packet.Portions, packet.HasTaken);

    public void UpdateValue(RedPacketTaken answer)
    {
        HasGetCount = answer.PortionsTaken;
        TotalCount = answer.Portions;
        State = RedPackets.StateOf(answer.PortionsTaken, answer.Portions, answer.HasTaken);
    }
}
