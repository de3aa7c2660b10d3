namespace ClientNet;

// Members that nothing calls yet.
public sealed partial class GameSender
{
    public bool LoginByShield(string account, string password, string login_string, string device_uid) =>
        Login(LoginWay.Shield, account, password, login_string, device_uid);

    public bool LoginByQrCode(string device_uid) => Login(LoginWay.QrCode, "", "0", "0", device_uid);

    /// <summary>
    /// Logs in with a password. The caller provides the data with which the server verifies the client.
    /// </summary>
    public bool LoginVerify(string account, string password, string verify, string device_uid) =>
        Login(
            LoginWay.Password,
            account,
            password,
            "",
            device_uid,
            verification: System.Text.Encoding.UTF8.GetBytes(verify)
        );
}
