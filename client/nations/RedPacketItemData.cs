namespace Ordovan.GameLogic.Service;

/// <summary>A gift for all members of the alliance, divided into portions.</summary>
public sealed class RedPacketItemData(AllianceGift gift) : IRowAbout
{
    object IRowAbout.About => sGiftUID;
    public string mSender { get; } = gift.Sender;

    /// <summary>The time at which the gift was sent, in seconds since 1970.</summary>
    public long mSendTimer { get; } = gift.Time;

    public string sGiftUID { get; } = gift.Id;

    /// <summary>The number of portions that members have taken.</summary>
    public int HasGetCount { get; private set; } = gift.PortionsTaken;

    /// <summary>The number of portions in all.</summary>
    public int TotalCount { get; private set; } = gift.Portions;

    public RedPacketState State { get; private set; } = StateOf(gift.PortionsTaken, gift.Portions, gift.HasTaken);

    public void UpdateValue(AllianceGiftTaken gift)
    {
        HasGetCount = gift.PortionsTaken;
        TotalCount = gift.Portions;
        State = StateOf(gift.PortionsTaken, gift.Portions, gift.HasTaken);
    }

    static RedPacketState StateOf(int portionsTaken, int portions, bool hasTaken) =>
        portionsTaken >= portions ? RedPacketState.None
        : hasTaken ? RedPacketState.HasGet
        : RedPacketState.NoGet;
}

/// <summary>Whether a gift still has a portion for the player.</summary>
public enum RedPacketState
{
    /// <summary>The player can still take a portion.</summary>
    NoGet,

    /// <summary>The player has taken a portion, and there are some left for others.</summary>
    HasGet,

    /// <summary>All portions are taken.</summary>
    None,
}
