namespace ClientNet;

// The part of the sender that writes the login messages.
public sealed partial class GameSender
{
    const int OUTER_PROTOCOL_VERSION = LoginVersion.Usual;

    static bool hasWarnedUnencrypted;

    public bool Login(string account, string password, string device_uid) =>
        Login(LoginWay.Password, account, password, ticket: "0", device_uid);

    /// <summary>Logs in with a ticket from an earlier login or from the platform.</summary>
    public bool LoginByString(string account, string login_string, string device_uid) =>
        Login(LoginWay.Ticket, account, password: "", login_string, device_uid);

    /// <summary>Logs in after a broken connection, with the role that was being played.</summary>
    public bool LoginReconnect(
        string account,
        string pswd,
        string validate_string,
        string device_uid,
        bool in_stub,
        string strRoleName,
        string strRoleInfo
    ) => Login(LoginWay.Reconnect, account, pswd, validate_string, device_uid, in_stub, strRoleName, strRoleInfo);

    bool Login(
        LoginWay way,
        string account,
        string password,
        string ticket,
        string device,
        bool inStub = false,
        string roleName = "",
        string roleInfo = "",
        byte[]? verification = null
    )
    {
        verification ??= CreateVerifyBlock(qyVerify.GetLoginVerify);
        var encoded =
            qyVerify.EncodeAccount(account, out var safeAccount)
            & qyVerify.EncodePassword(password, out var safePassword);
        if (!encoded && password.Length > 0 && !hasWarnedUnencrypted)
        {
            hasWarnedUnencrypted = true;
            LogHelper.LogWarning("There is no verification library: the password travels readable to the game server.");
        }

        var ar = BeginMessage(GlobalClineMsgId.CLIENT_LOGIN);
        ar.WriteInt32(way == LoginWay.Shield ? OUTER_PROTOCOL_VERSION : qyVerify.GetVersion());
        ar.WriteUserDataNoLen(verification);
        if (encoded)
        {
            ar.WriteUserData(safeAccount);
            ar.WriteUserData(safePassword);
        }
        else
        {
            ar.WriteString(account);
            ar.WriteString(password);
        }
        ar.WriteString(ticket);
        ar.WriteInt32((int)way);
        ar.WriteInt8(inStub ? 1 : 0);
        ar.WriteString(device);
        ar.WriteString(receiver.GetPropertyTableMd5());
        ar.WriteString(receiver.GetRecordTableMd5());
        ar.WriteWideStr(roleName);
        ar.WriteString(roleInfo);
        ar.WriteInt32(PlatformInfo.GetCurPlatform());
        return Send(ar);
    }
}
