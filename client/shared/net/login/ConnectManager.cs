namespace Ordovan.GameLogic.Net;

/// <summary>
/// The way into the game. <see cref="Gateway"/> asks for a server and opens the game socket; <see cref="ConnectGame"/> hears that
/// it stands and calls <see cref="LoginGame"/>, which logs in and leads into the game. When the line breaks, ConnectGame hears of
/// it and starts <see cref="Block"/>: that connects to the same server again until LoginGame has brought the player back.
/// </summary>
/// <remarks>
/// How the connection is, from the wire up:
/// <list type="bullet">
/// <item><see cref="Core.Helpers.NetHelper.Connected"/>: the socket stands at this moment.</item>
/// <item><see cref="NetLoginConnect.mbRecvMsgVersion"/>: the server has spoken its first word on it.</item>
/// <item><see cref="NetGameConnect.mConnectState"/>: what became of the last connection; None once it was ended on purpose.</item>
/// <item><see cref="NetBlockConnect.Mending"/>: a broken one is being brought back.</item>
/// </list>
/// What a Reset does, by its class:
/// <list type="bullet">
/// <item><see cref="ConnectManager"/>: ends the connection, for a new login.</item>
/// <item><see cref="NetLoginConnect"/>: waits for the first word of a new connection.</item>
/// <item><see cref="Core.Helpers.NetHelper"/>: forgets who follows records and views, when the player logs out.</item>
/// <item><see cref="NetReciveManager"/>: drops the server's tables and virtual objects; who listens to messages stays.</item>
/// <item><see cref="RolePropertyManager"/>: takes the player's new object after a mended connection; who follows it stays.</item>
/// <item><see cref="ServerRecord{TRecord, T}"/>: forgets its rows and listeners, and goes on following the server.</item>
/// </list>
/// </remarks>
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

    /// <summary>The server has taken a step of the way in: whoever waits gives it the same time for the next one.</summary>
    internal void Heard()
    {
        Block.ResetTimeIntral();
        API.CommonUI.WaitOn();
    }

    /// <summary>A message box whose only way out is the login scene.</summary>
    internal static void ShowAndGoToLogin(string text) => API.CommonUI.ShowMsgBox(text, okCall: GoToLogin, cancelCall: GoToLogin);

    static void GoToLogin(VarStore? varStore)
    {
        API.CommonUI.CloseWaitPanel();
        API.Setting.BackToLogin();
    }
}
