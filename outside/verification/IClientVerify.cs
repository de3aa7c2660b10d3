namespace Outside.Verification;

/// <summary>
/// A client verification library: computes from what the server sent the 16-byte blocks that prove a message comes from
/// this client, and hides account and password. What it computes is its own affair.
/// </summary>
public interface IClientVerify
{
    int QyVerify_GetVersion();
    void QyVerify_SetClientCond(byte[] condition);
    void QyVerify_SetClientCode(byte[] code);
    void QyVerify_GetLoginVerify(int port, string server, string device, int address, int dynamicKey, byte[] block);
    void QyVerify_GetRetEncodeVerify(string server, int dynamicKey, int port, byte[] info, string device, int address, byte[] block);
    void QyVerify_GetChooseRoleVerify(byte[] info, string server, int port, string device, int dynamicKey, byte[] roleName, int address, byte[] block);
    void QyVerify_GetSelectVerify(int dynamicKey, int function, string server, int port, string device,
        int objectSerial, int customSerial, int objectIdent, byte[] block);
    void QyVerify_GetCustomVerify(string server, int dynamicKey, int port, int customSerial, int argumentCount, string device,
        ReadOnlySpan<byte> arguments, byte[] block);
    bool QyVerify_EncodeAccount(string account, out byte[] encoded);
    bool QyVerify_EncodePassword(string password, out byte[] encoded);
    void QyVerify_Release();
}

public static class ClientVerify
{
    /// <summary>What a client without verification tells the server.</summary>
    public const int VersionWithoutLibrary = 768;

    /// <summary>There is no library for the desktop yet; put it here when there is one.</summary>
    public static IClientVerify? QyVerify_GetInterface() => null;
}
