namespace Ordovan.GameLogic.Net;

/// <summary>
/// The way into the game: the gateway names a server, the game socket connects to it, the login follows, and a broken
/// connection is mended.
/// </summary>
public sealed class ConnectManager
{
    public NetGatewayConnect Gateway { get; } = new();
    public NetGameConnect ConnectGame { get; } = new();
    public NetLoginConnect LoginGame { get; } = new();
    public NetBlockConnect Block { get; } = new();

    /// <summary>The ticket of a battle room, while the player is in one.</summary>
    public string RoomValidateString { get; set; } = "";
    public bool fightState => RoomValidateString.Length > 0;

    public void Init()
    {
        LoginGame.RegistCallback();
        ConnectGame.RegistCallback();
    }

    /// <summary>Ends the connection and is ready for a new login.</summary>
    public void Reset()
    {
        Gateway.Cancel();
        Block.Clear();
        ConnectGame.Close();
        LoginGame.Reset();
    }

    public void Clear()
    {
        Gateway.Cancel();
        ConnectGame.UnRegistCallback();
        LoginGame.UnRegistCallback();
    }

    public void Destroy()
    {
        Clear();
        ConnectGame.Close();
        Block.Clear();
    }

    /// <summary>A message box whose only way out is the login scene.</summary>
    internal static void ShowAndGoToLogin(string text) => API.CommonUI.ShowMsgBox(text, okCall: GoToLogin, cancelCall: GoToLogin);

    static void GoToLogin(VarStore? varStore)
    {
        API.CommonUI.CloseWaitPanel();
        API.Setting.BackToLogin();
    }
}
