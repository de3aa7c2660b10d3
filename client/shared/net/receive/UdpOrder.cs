namespace ClientNet;

/// <summary>
/// Not in use. Sorts datagram messages by their numbers. Those that arrive too early wait for the missing ones.
/// </summary>
public sealed partial class UdpOrder(SocketRevMsgHandle dispatcher) { }
