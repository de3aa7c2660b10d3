namespace Ordovan.GameLogic.Net;

/// <summary>The state of the connection to the game server.</summary>
public enum ConnectState
{
    None = 0,
    Connected = 1,

    /// <summary>The client couldn't connect.</summary>
    ConnectFailed = 2,

    /// <summary>The connection broke, and the client tries to reconnect.</summary>
    ConnectBlocked = 3,
}

/// <summary>
/// The handlers for the events of the game socket: they log in when it is connected, and reconnect when it breaks.
/// </summary>
public sealed partial class NetGameConnect
{
    const string ResumeTimer = "NetGameConnectResume";
    const float AnswerTimeout = 2;

    readonly (int Code, OnNetSystemEvent Handler)[] handlers;

    public ConnectState mConnectState { get; private set; }

    static bool IsOnLoginScene => API.Scene.CurSceneType == SceneType.LoginScene;

    public NetGameConnect() =>
        handlers = [
            (NetEventCode.on_connected, on_connected),
            (NetEventCode.on_connect_fail, on_connect_fail),
            (NetEventCode.on_connect_block, on_connect_block),
            (NetEventCode.on_close, on_close),
        ];

    public void RegistCallback()
    {
        foreach (var (code, handler) in handlers)
            Helper.Net.RegistSockCallBack(code, handler);
    }

    public void UnRegistCallback()
    {
        foreach (var (code, _) in handlers)
            Helper.Net.UnRegistSockCallBack(code);
    }

    /// <summary>Closes the connection on purpose, so that the client doesn't reconnect.</summary>
    public void Close()
    {
        mConnectState = ConnectState.None;
        Helper.Net.Disconnect();
        Helper.Net.ClearAll();
    }

    /// <summary>
    /// Checks whether the server still answers after the game was in the background. If there is no answer, and the
    /// connection is known to be broken, the client reconnects. Otherwise the usual timeout applies.
    /// </summary>
    public void CheckConnection()
    {
        Helper.Net.Send(CustomHeader.CLIENT_CUSTOMMSG_BACKGROUND);
        Helper.Timer.CreateNormalTimer(ResumeTimer, AnswerTimeout, OnResetGameNet);
    }

    /// <summary>Called when the server has answered after the return from the background.</summary>
    public void StopCheckTimer() => Helper.Timer.DestroyTimer(ResumeTimer);

    void OnResetGameNet(VarStore? varStore)
    {
        // Don't reconnect if the connection was closed on purpose: the player is reading the reason and then returns to
        // the login.
        if (mConnectState is not (ConnectState.Connected or ConnectState.None) && !IsOnLoginScene)
            API.Connect.Block.StartConnect(BlockConnectEnd);
    }

    void on_connected(VarStore args)
    {
        if (mConnectState == ConnectState.Connected)
            return;
        mConnectState = ConnectState.Connected;
        API.Connect.LoginGame.UserLogin();
    }

    void on_connect_fail(VarStore args)
    {
        // A server that is restarting refuses connections for some seconds. During a reconnect the next attempt follows
        // automatically.
        if (mConnectState == ConnectState.ConnectFailed || API.Connect.Block.IsReconnecting)
            return;
        mConnectState = ConnectState.ConnectFailed;
        ConnectManager.ShowAndGoToLogin(API.Text.GetUIString("on_connect_fail"));
    }

    /// <summary>
    /// Reconnects when the server has been silent for too long. On the login scene, cancels the login instead.
    /// </summary>
    void on_connect_block(VarStore args)
    {
        if (mConnectState != ConnectState.Connected)
            return;
        if (IsOnLoginScene)
        {
            CancelLogin();
            return;
        }
        mConnectState = ConnectState.ConnectBlocked;
        API.Connect.Block.StartConnect(BlockConnectEnd);
    }

    /// <summary>
    /// Reconnects when the connection was closed. On the login scene, cancels the login instead. If the server closed
    /// the connection after an error message, the client doesn't reconnect, and the state stays Connected, so that <see
    /// cref="CheckConnection"/> doesn't do so later either.
    /// </summary>
    void on_close(VarStore args)
    {
        if (mConnectState != ConnectState.Connected)
            return;
        if (IsOnLoginScene)
            CancelLogin();
        else if (API.Connect.Block.StartConnect(BlockConnectEnd))
            mConnectState = ConnectState.ConnectBlocked;
    }

    /// <summary>Tells the player that the connection broke during the login. They can try again.</summary>
    void CancelLogin()
    {
        Close();
        API.CommonUI.CloseWaitPanel();
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("on_close"));
    }

    void BlockConnectEnd()
    {
        // Disconnect, because the last attempt may still succeed, and the player must not continue playing behind the
        // message box.
        mConnectState = ConnectState.None;
        Helper.Net.Disconnect();
        ConnectManager.ShowAndGoToLogin(API.Text.GetUIString("on_close"));
    }
}
