namespace ClientNet;

/// <summary>The state of a socket.</summary>
public enum SockState
{
    Idle = 0,
    Connecting = 1,
    Connected = 2,
    Listening = 3,
    Failed = 4,
}
