using System.Text;
using Outside.Verification;

namespace ClientNet;

/// <summary>
/// The parameters for the verification library, which come with the server's messages, and the verification blocks for
/// the client's messages. Without a library, or if the server asks for no verification, all blocks are 0 and nothing is
/// encoded.
/// </summary>
public static class qyVerify
{
    const int Unset = -1;

    static string mstrServer = "";
    static int miPort;
    static int miDynamicKey = Unset;
    static string mstrDeviceUid = "";
    static bool mbUseVerify;

    /// <summary>The server's information block, which the client sends back.</summary>
    public static byte[] mbtInfo { get; private set; } = [];

    /// <summary>A number from the server that the verification of the client's messages needs.</summary>
    public static int miAddress { get; private set; } = Unset;

    /// <summary>The verification library. Tests can replace it.</summary>
    public static IClientVerify? Library { get; set; }

    static qyVerify() => StaticState.OnReset(Reset);

    static void Reset()
    {
        Library = null;
        mbUseVerify = false;
        mbtInfo = [];
        miDynamicKey = Unset;
        miAddress = Unset;
        mstrServer = "";
        miPort = 0;
        mstrDeviceUid = "";
    }

    public static void Initalize(string deviceUid)
    {
        mstrDeviceUid = deviceUid;
        Library ??= ClientVerify.QyVerify_GetInterface();
    }

    public static void UnInitalize()
    {
        Library?.QyVerify_Release();
        Library = null;
    }

    /// <summary>Sets whether the server asks for verification.</summary>
    public static void SetVerifyUse(bool use)
    {
        mbUseVerify = use;
        if (use && Library == null)
            LogHelper.LogError(
                "The server asks for client verification, which this build does not have: it will refuse the login."
            );
    }

    /// <summary>Sets the address of the game server, which the verification blocks depend on.</summary>
    public static void SetLoginInfo(string server, int port)
    {
        mstrServer = server;
        miPort = port;
    }

    /// <summary>Stores the verification parameters that the server has sent.</summary>
    /// <param name="encodeId">Not in use.</param>
    public static void SetEncode(byte[] info, int dynamicKey, int encodeId, int address, byte[] condition, byte[] code)
    {
        mbtInfo = info;
        miDynamicKey = dynamicKey;
        miAddress = address;
        Library?.QyVerify_SetClientCond(condition);
        Library?.QyVerify_SetClientCode(code);
    }

    /// <summary>Returns the version of the verification library, or a fixed number if it isn't used.</summary>
    public static int GetVersion() =>
        mbUseVerify && Library != null ? Library.QyVerify_GetVersion() : ClientVerify.VersionWithoutLibrary;

    /// <summary>Fills the verification block for the login. Returns false if there is no verification.</summary>
    public static bool GetLoginVerify(byte[] block)
    {
        if (!mbUseVerify || Library == null)
            return false;
        Library.QyVerify_GetLoginVerify(miPort, mstrServer, mstrDeviceUid, miAddress, miDynamicKey, block);
        return true;
    }

    /// <summary>
    /// Fills the verification block for the answer to the server's parameters. Returns false if there is no
    /// verification.
    /// </summary>
    public static bool GetRetEncodeVerify(byte[] block)
    {
        if (!CanVerify)
            return false;
        Library!.QyVerify_GetRetEncodeVerify(
            mstrServer,
            miDynamicKey,
            miPort,
            mbtInfo,
            mstrDeviceUid,
            miAddress,
            block
        );
        return true;
    }

    /// <summary>
    /// Fills the verification block for the choice of a role. Returns false if there is no verification.
    /// </summary>
    public static bool GetChooseRoleVerify(string roleName, byte[] block)
    {
        if (!CanVerify)
            return false;
        var name = new byte[LoginFields.RoleNameBytes];
        Encoding.Unicode.GetBytes(roleName.AsSpan(0, Math.Min(roleName.Length, RoleData.ROLENAME_MAX_LENGTH)), name);
        Library!.QyVerify_GetChooseRoleVerify(
            mbtInfo,
            mstrServer,
            miPort,
            mstrDeviceUid,
            miDynamicKey,
            name,
            miAddress,
            block
        );
        return true;
    }

    /// <summary>Fills the verification block for a request. Returns false if there is no verification.</summary>
    /// <param name="size">The number of bytes that the arguments take up in their array.</param>
    public static bool GetCustomVerify(int customSerial, int count, byte[] arguments, int size, byte[] block)
    {
        if (!CanVerify)
            return false;
        Library!.QyVerify_GetCustomVerify(
            mstrServer,
            miDynamicKey,
            miPort,
            customSerial,
            count,
            mstrDeviceUid,
            arguments.AsSpan(0, size),
            block
        );
        return true;
    }

    /// <summary>Encodes the account for the login. Returns false if there is no verification.</summary>
    public static bool EncodeAccount(string account, out byte[] encoded)
    {
        encoded = [];
        return mbUseVerify && Library != null && Library.QyVerify_EncodeAccount(account, out encoded);
    }

    /// <summary>Encodes the password for the login. Returns false if there is no verification.</summary>
    public static bool EncodePassword(string password, out byte[] encoded)
    {
        encoded = [];
        return mbUseVerify && Library != null && Library.QyVerify_EncodePassword(password, out encoded);
    }

    /// <summary>
    /// Whether verification blocks can be created. All except the one for the login need the server's information
    /// block.
    /// </summary>
    static bool CanVerify => mbUseVerify && Library != null && mbtInfo.Length > 0;

    // ---------- not in use

    /// <summary>
    /// Fills the verification block for the selection of an object. Returns false if there is no verification.
    /// </summary>
    public static bool GetSelectVerify(int function, int objectSerial, int customSerial, int objectIdent, byte[] block)
    {
        if (!CanVerify)
            return false;
        Library!.QyVerify_GetSelectVerify(
            miDynamicKey,
            function,
            mstrServer,
            miPort,
            mstrDeviceUid,
            objectSerial,
            customSerial,
            objectIdent,
            block
        );
        return true;
    }
}
