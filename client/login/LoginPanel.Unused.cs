namespace Ordovan.GameLogic.UI;

// Members that nothing calls: the steps of the login, which the service performs.
public sealed partial class LoginPanel
{
    /// <inheritdoc cref="LoginPanelService.SureEnterGame"/>
    public void SureEnterGame() => API.UIService.Running<LoginPanelService>()?.SureEnterGame();

    /// <inheritdoc cref="LoginPanelService.LoginGame"/>
    public void LoginGame() => API.UIService.Running<LoginPanelService>()?.LoginGame();
}
