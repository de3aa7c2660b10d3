namespace Outside.Verification;

/// <summary>
/// A library that proves to the server that messages come from this client: from what the server has sent, it computes
/// blocks of 16 bytes. It also encrypts account and password. How it does so is up to the library.
/// </summary>
public interface IClientVerify
{
    int QyVerify_GetVersion();
    void QyVerify_SetClientCond(byte[] condition);
    void QyVerify_SetClientCode(byte[] code);
    void QyVerify_GetLoginVerify(int port, string server, string device, int address, int dynamicKey, byte[] block);
    void QyVerify_GetRetEncodeVerify(
        string server,
        int dynamicKey,
        int port,
        byte[] info,
        string device,
        int address,
        byte[] block
    );
    void QyVerify_GetChooseRoleVerify(
        byte[] info,
        string server,
        int port,
        string device,
        int dynamicKey,
        byte[] roleName,
        int address,
        byte[] block
    );
    void QyVerify_GetSelectVerify(
        int dynamicKey,
        int function,
        string server,
        int port,
        string device,
        int objectSerial,
        int customSerial,
        int objectIdent,
        byte[] block
    );
    void QyVerify_GetCustomVerify(
        string server,
        int dynamicKey,
        int port,
        int customSerial,
        int argumentCount,
        string device,
        ReadOnlySpan<byte> arguments,
        byte[] block
    );
    bool QyVerify_EncodeAccount(string account, out byte[] encoded);
    bool QyVerify_EncodePassword(string password, out byte[] encoded);
    void QyVerify_Release();
}

/// <summary>The access to the verification library.</summary>
public static class ClientVerify
{
    /// <summary>The version that a client without a verification library tells the server.</summary>
    public const int VersionWithoutLibrary = 768;

    /// <summary>
    /// Returns null, because there is no library for the desktop yet. If one is added, return it here.
    /// </summary>
    public static IClientVerify? QyVerify_GetInterface() => null;
}
