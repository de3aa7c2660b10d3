namespace ClientNet;

public static class Const
{
    /// <summary>Twice in a row it ends a message.</summary>
    public const byte MESSAGE_END_SUFFIX = 0xEE;
    /// <summary>Follows an end byte that is data.</summary>
    public const byte MESSAGE_MID_SUFFIX = 0;

    /// <summary>No message of the server comes near this; a longer one means garbage.</summary>
    public const int MaxFrame = 1 << 20;
}

public enum SockState { Idle = 0, Connecting = 1, Connected = 2, Listening = 3, Failed = 4 }
