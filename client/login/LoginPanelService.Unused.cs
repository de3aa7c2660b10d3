namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class LoginPanelService
{
    /// <inheritdoc cref="CheckForUpdates"/>
    public void EnterGame() => CheckForUpdates();

    /// <inheritdoc cref="LogIn"/>
    public void SureEnterGame() => LogIn();

    /// <inheritdoc cref="LogInWithPassword"/>
    public void LoginGame() => LogInWithPassword();

    IEnumerator<Wait?> GetAid() => CheckPlayingTime();

    IEnumerator<Wait?> GetText(string aid) => AskForPlayingTime(aid);

    void GetAccAndPassword(string result, string uin, string sessionid, string loginString) =>
        OnPlatformAnswer(result, uin, sessionid, loginString);

    void OnResolveLoginStr(string uin, string sessionid, string loginString) =>
        UsePlatformAccount(uin, sessionid, loginString);

    /// <summary>Logs in with a ticket from the platform instead of a password.</summary>
    static void OnSendValidateLogin(string validateString) => Connect(password: "", validateString);
}
