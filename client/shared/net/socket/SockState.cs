namespace ClientNet;

/// <summary>The state of a socket.</summary>
public enum SockState
{
    /// <summary>The socket has no connection.</summary>
    Idle = 0,
    Connecting = 1,
    Connected = 2,

    /// <summary>Not in use: the socket is waiting for incoming connections.</summary>
    Listening = 3,

    /// <summary>The connection failed or broke.</summary>
    Failed = 4,
}
