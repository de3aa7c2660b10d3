namespace Ordovan.GameLogic.Net;

public enum ConnectState
{
    None = 0,
    Connected = 1,
    ConnectFailed = 2,
    ConnectBlocked = 3,
}

/// <summary>
/// The handlers for the events of the game socket: they log in when it is connected, and reconnect when it breaks.
/// </summary>
public sealed class NetGameConnect
{
    const string ResumeTimer = "NetGameConnectResume";
    const float ResumeWait = 2;

    public ConnectState mConnectState { get; private set; }

    static bool OnLoginScene => API.Scene.CurSceneType == SceneType.LoginScene;

    public void RegistCallback()
    {
        Helper.Net.RegistSockCallBack(NetEventCode.on_connected, on_connected);
        Helper.Net.RegistSockCallBack(NetEventCode.on_connect_fail, on_connect_fail);
        Helper.Net.RegistSockCallBack(NetEventCode.on_connect_block, on_connect_block);
        Helper.Net.RegistSockCallBack(NetEventCode.on_close, on_close);
    }

    public void UnRegistCallback()
    {
        foreach (
            var code in new[]
            {
                NetEventCode.on_connected,
                NetEventCode.on_connect_fail,
                NetEventCode.on_connect_block,
                NetEventCode.on_close,
            }
        )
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
    /// Checks the connection after the application was in the background. If the server doesn't answer and the socket
    /// has been closed meanwhile, the client reconnects at once. If the socket is still open, the usual timeout
    /// applies.
    /// </summary>
    public void ApplicationPaused()
    {
        Helper.Net.SendCustom(CustomHeader.CLIENT_CUSTOMMSG_BACKGROUND);
        Helper.Timer.CreateNormalTimer(ResumeTimer, ResumeWait, OnResetGameNet);
    }

    public void StopCheckTimer() => Helper.Timer.DestroyTimer(ResumeTimer);

    void OnResetGameNet(VarStore? varStore)
    {
        // Don't reconnect if the connection was closed on purpose: the player is reading the reason and then returns to
        // the login.
        if (mConnectState is not (ConnectState.Connected or ConnectState.None) && !OnLoginScene)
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

    void on_connect_block(VarStore args)
    {
        if (!BrokeInGame())
            return;
        mConnectState = ConnectState.ConnectBlocked;
        API.Connect.Block.StartConnect(BlockConnectEnd);
    }

    void on_close(VarStore args)
    {
        if (!BrokeInGame())
            return;
        if (API.Connect.Block.StartConnect(BlockConnectEnd))
            mConnectState = ConnectState.ConnectBlocked;
    }

    /// <summary>
    /// Returns whether the connection broke during the game. If it broke during the login, the player is told and can
    /// try again.
    /// </summary>
    bool BrokeInGame()
    {
        if (mConnectState != ConnectState.Connected)
            return false;
        if (!OnLoginScene)
            return true;
        Close();
        API.CommonUI.CloseWaitPanel();
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("on_close"));
        return false;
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
