namespace Common;

/// <summary>
/// The first words of the lines that clients and the gateway exchange. Clients ask the gateway where the game server
/// is.
/// </summary>
public static class GatewayWords
{
    /// <summary>
    /// Asks for the address of the game server. The client's version follows. The answer begins with the same word,
    /// then come the server's name, its address, its port, and a number without a meaning.
    /// </summary>
    public const string ServerList = "svrlist";

    /// <summary>The gateway doesn't understand the client's question.</summary>
    public const string VersionError = "version_error";
}
