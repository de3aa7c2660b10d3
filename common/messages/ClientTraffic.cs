namespace Common;

/// <summary>
/// The bytes of an open connection, as the client counts them. A server on the same machine compares them with its own
/// numbers, to find out whether data is still in transit.
/// </summary>
/// <param name="Port">The client's port.</param>
/// <param name="Sent">The bytes that the client has sent, or that are waiting to be sent.</param>
/// <param name="Arrived">The bytes that have arrived, including those that the client hasn't processed yet.</param>
public readonly record struct ClientTraffic(int Port, long Sent, long Arrived);
