namespace ClientNet;

/// <summary>
/// Not in use. Sorts datagram messages by their numbers. Those that arrive too early wait for the missing ones.
/// </summary>
public sealed class UdpOrder(SocketRevMsgHandle dispatcher)
{
    const int SocketHeader = 5;
    const int DatagramHeader = 37;
    const int MaxWaitingMessages = 256;

    readonly Dictionary<uint, byte[]> mUdpMsgCacheDict = [];
    uint muCurrentOrder;

    public void InitUdpStatus()
    {
        muCurrentOrder = 0;
        mUdpMsgCacheDict.Clear();
    }

    public void ProcessUdpOrderMsg(uint order, ReadOnlySpan<byte> data, bool datagram)
    {
        var header = datagram ? DatagramHeader : SocketHeader;
        if (
            order < muCurrentOrder
            || data.Length <= header
            || mUdpMsgCacheDict.Count >= MaxWaitingMessages && order != muCurrentOrder
        )
            return;
        mUdpMsgCacheDict[order] = data[header..].ToArray();
        while (mUdpMsgCacheDict.Remove(muCurrentOrder, out var message))
        {
            muCurrentOrder++;
            dispatcher.HandleMessage(message, message.Length);
        }
    }
}
