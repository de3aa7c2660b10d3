/*
 * Builds the login message for all the ways to log in. The short public methods pick a LoginWay
 * and fill in the credentials that this way lacks, and the private Login writes the fields in one
 * fixed order, so a field can't be moved or left out for a single way. The result only says
 * whether the socket accepted the message, not whether the server accepted the login.
 */
namespace ClientNet;

// The part of the sender that writes the login messages.
public sealed partial class GameSender
{
    const int OUTER_PROTOCOL_VERSION = LoginVersion.Usual;

    /// <summary>
    /// Static, so the warning appears at most once for all senders together.
    /// </summary>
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
        // Only a caller that brings its own verification data skips the library's block.
        verification ??= CreateVerifyBlock(qyVerify.GetLoginVerify);
        // The single & runs both encoders even if the first one fails. With &&, safePassword might
        // be unassigned where it is written below.
        var encoded =
            qyVerify.EncodeAccount(account, out var safeAccount)
            & qyVerify.EncodePassword(password, out var safePassword);
        // A ticket login passes an empty password, so it neither logs the warning nor uses it up.
        if (!encoded && password.Length > 0 && !hasWarnedUnencrypted)
        {
            hasWarnedUnencrypted = true;
            LogHelper.LogWarning("There is no verification library: the password travels readable to the game server.");
        }

        var message = BeginMessage(GlobalClineMsgId.CLIENT_LOGIN);
        message.WriteInt32(way == LoginWay.Shield ? OUTER_PROTOCOL_VERSION : qyVerify.GetVersion());
        message.WriteUserDataNoLen(verification);
        // Account and password always travel in the same form: if just one of them could be
        // encoded, both are written as plain strings.
        if (encoded)
        {
            message.WriteUserData(safeAccount);
            message.WriteUserData(safePassword);
        }
        else
        {
            message.WriteString(account);
            message.WriteString(password);
        }
        message.WriteString(ticket);
        message.WriteInt32((int)way);
        message.WriteInt8(inStub ? 1 : 0);
        message.WriteString(device);
        message.WriteString(receiver.GetPropertyTableMd5());
        message.WriteString(receiver.GetRecordTableMd5());
        message.WriteWideStr(roleName);
        message.WriteString(roleInfo);
        message.WriteInt32(PlatformInfo.GetCurPlatform());
        return Send(message);
    }
}
