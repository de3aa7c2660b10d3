namespace Common;

/// <summary>Numbers of the custom messages that belong to the connection itself.</summary>
public static class CustomHeader
{
    public const int CUSTOMMSG_GM = 1;
    public const int CLIENT_CUSTOMMSG_GMCC_MSG = 2;
    public const int CLIENT_CUSTOMMSG_CONTAINER = 3;
    public const int CLIENT_CUSTOMMSG_DELAY_TIME = 4;
    public const int CLIENT_CUSTOMMSG_TOKEN = 11;
    public const int CLIENT_CUSTOMMSG_ESCAPE_LOCK = 12;
    public const int CLIENT_CUSTOMMSG_PUSH_CONFIG = 13;
    public const int CLIENT_CUSTOMMSG_HEART_BEAT = 17;
    public const int CLIENT_CUSTOMMSG_BACKGROUND = 18;
}
