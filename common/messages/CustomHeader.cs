namespace Common;

/// <summary>Numbers of the client's custom messages that are not in <see cref="ClientMsgDefine"/>.</summary>
public static class CustomHeader
{
    /// <summary>A command from the console for testing. Values: the text that was typed.</summary>
    public const int CUSTOMMSG_GM = 1;

    /// <summary>Orders about players who misbehave.</summary>
    public const int CLIENT_CUSTOMMSG_GMCC_MSG = 2;

    /// <summary>Says on which platform the client runs. This server needs no such message.</summary>
    public const int CLIENT_CUSTOMMSG_TOKEN = 11;

    /// <summary>Asks for an answer after the application was in the background, to check the connection.</summary>
    public const int CLIENT_CUSTOMMSG_BACKGROUND = 18;

    // ---------- not in use

    public const int CLIENT_CUSTOMMSG_CONTAINER = 3;
    public const int CLIENT_CUSTOMMSG_DELAY_TIME = 4;
    public const int CLIENT_CUSTOMMSG_ESCAPE_LOCK = 12;
    public const int CLIENT_CUSTOMMSG_PUSH_CONFIG = 13;

    /// <summary>Shows that the connection still works.</summary>
    public const int CLIENT_CUSTOMMSG_HEART_BEAT = 17;
}
