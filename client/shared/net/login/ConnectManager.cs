namespace Ordovan.GameLogic.Net;

/// <summary>
/// The way into the game. <see cref="Gateway"/> asks for a game server and opens the socket. When it is connected, <see
/// cref="ConnectGame"/> calls <see cref="LoginGame"/>, which logs in and enters the game. If the connection breaks
/// later, ConnectGame starts <see cref="Block"/>, which tries to reconnect to the same server.
/// </summary>
/// <remarks>
/// The state of the connection, from the socket upwards:
/// <list type="bullet">
/// <item><see cref="Core.Helpers.NetHelper.Connected"/>: whether the socket is connected at the moment.</item>
/// <item><see cref="NetLoginConnect.mbRecvMsgVersion"/>: whether the server has sent its first message on it.</item>
/// <item><see cref="NetGameConnect.mConnectState"/>: the result of the last connection. None before the first
/// one, and after a connection was closed on purpose or given up.</item>
/// <item><see cref="NetBlockConnect.IsReconnecting"/>: whether a broken connection is being restored.</item>
/// </list>
/// What the Reset methods of the classes do:
/// <list type="bullet">
/// <item><see cref="ConnectManager"/>: closes the connection, so that a new login can start.</item>
/// <item><see cref="NetLoginConnect"/>: waits for the first message of a new connection.</item>
/// <item><see cref="Core.Helpers.NetHelper"/>: removes all listeners for records and views when the player logs
/// out.</item>
/// <item><see cref="NetReciveManager"/>: drops the server's tables and virtual objects, but keeps the message
/// handlers.</item>
/// <item><see cref="RolePropertyManager"/>: switches to the player's new object after a reconnect, but keeps the
/// listeners.</item>
/// <item><see cref="ServerRecord{TRecord, T}"/>: removes its rows and listeners, but keeps following the server.</item>
/// </list>
/// </remarks>
public sealed class ConnectManager
{
    public NetGatewayConnect Gateway { get; } = new();
    public NetGameConnect ConnectGame { get; } = new();
    public NetLoginConnect LoginGame { get; } = new();
    public NetBlockConnect Block { get; } = new();

    public void Init()
    {
        LoginGame.RegistCallback();
        ConnectGame.RegistCallback();
    }

    /// <summary>Closes the connection, so that a new login can start.</summary>
    public void Reset()
    {
        Gateway.Cancel();
        Block.Clear();
        // The player may not have confirmed the last error, because the login scene closes all messages.
        Block.ErrorCode = (int)EnumErrorCode.GS_NONE;
        ConnectGame.Close();
        LoginGame.Reset();
    }

    /// <summary>Stops the search for a game server, and no longer reacts to events of the connection.</summary>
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

    /// <summary>
    /// Called when the server has answered a step of the login. Restarts the timeouts for the next step.
    /// </summary>
    internal void OnServerReply()
    {
        Block.ResetTimeIntral();
        API.CommonUI.RestartWaitTimeout();
    }

    /// <summary>Shows a message. Whichever button the player clicks, they return to the login scene.</summary>
    internal static void ShowAndGoToLogin(string text) =>
        API.CommonUI.ShowMsgBox(text, okCall: GoToLogin, cancelCall: GoToLogin, mustBeRead: true);

    static void GoToLogin(VarStore? varStore)
    {
        API.CommonUI.CloseWaitPanel();
        LoginSceneService.Return();
    }

    // ---------- not in use

    /// <summary>The ticket for a battle room, or empty if the player isn't in one.</summary>
    public string RoomValidateString { get; set; } = "";

    /// <summary>Whether the player is in a battle room, a server that is only for battles.</summary>
    public bool fightState => RoomValidateString.Length > 0;
}
