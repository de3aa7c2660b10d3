namespace Ordovan.GameLogic.Net;

public enum ConnectState { None = 0, Connected = 1, ConnectFailed = 2, ConnectBlocked = 3 }

/// <summary>What happens to the game socket: logs in when it stands, mends it when it breaks.</summary>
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
        foreach (var code in new[] { NetEventCode.on_connected, NetEventCode.on_connect_fail, NetEventCode.on_connect_block, NetEventCode.on_close })
            Helper.Net.UnRegistSockCallBack(code);
    }

    /// <summary>Ends the connection on purpose: nothing tries to mend it.</summary>
    public void Close()
    {
        mConnectState = ConnectState.None;
        Helper.Net.Disconnect();
        Helper.Net.ClearAll();
    }

    /// <summary>
    /// After the application was in the background. Without an answer, a socket that has closed meanwhile is mended at once; one that only keeps
    /// silent is given up later, as at any other time.
    /// </summary>
    public void ApplicationPaused()
    {
        Helper.Net.SendCustom(CustomHeader.CLIENT_CUSTOMMSG_BACKGROUND);
        Helper.Timer.CreateNormalTimer(ResumeTimer, ResumeWait, OnResetGameNet);
    }

    public void StopCheckTimer() => Helper.Timer.DestroyTimer(ResumeTimer);

    void OnResetGameNet(VarStore? varStore)
    {
        // One that was ended on purpose stays so: the player reads why, and his way leads to the login.
        if (mConnectState is not (ConnectState.Connected or ConnectState.None) && !OnLoginScene) API.Connect.Block.StartConnect(BlockConnectEnd);
    }

    void on_connected(VarStore args)
    {
        if (mConnectState == ConnectState.Connected) return;
        mConnectState = ConnectState.Connected;
        API.Connect.LoginGame.UserLogin();
    }

    void on_connect_fail(VarStore args)
    {
        // A server that starts again refuses for some seconds: while a connection is being mended, the next try follows by itself.
        if (mConnectState == ConnectState.ConnectFailed || API.Connect.Block.Mending) return;
        mConnectState = ConnectState.ConnectFailed;
        ConnectManager.ShowAndGoToLogin(API.Text.GetUIString("on_connect_fail"));
    }

    void on_connect_block(VarStore args)
    {
        if (!BrokeInGame()) return;
        mConnectState = ConnectState.ConnectBlocked;
        API.Connect.Block.StartConnect(BlockConnectEnd);
    }

    void on_close(VarStore args)
    {
        if (!BrokeInGame()) return;
        if (API.Connect.Block.StartConnect(BlockConnectEnd)) mConnectState = ConnectState.ConnectBlocked;
    }

    /// <summary>A login that breaks off is the player's to try again: nothing is mended.</summary>
    bool BrokeInGame()
    {
        if (mConnectState != ConnectState.Connected) return false;
        if (!OnLoginScene) return true;
        Close();
        API.CommonUI.CloseWaitPanel();
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("on_close"));
        return false;
    }

    void BlockConnectEnd()
    {
        // The last try may still be answered, and nobody shall play on behind the notice.
        mConnectState = ConnectState.None;
        Helper.Net.Disconnect();
        ConnectManager.ShowAndGoToLogin(API.Text.GetUIString("on_close"));
    }
}
