namespace Ordovan.GameLogic.Net;

/// <summary>Errors of the game server that the client knows by name.</summary>
public enum EnumErrorCode
{
    GS_NONE = 0,
    GS_KICK_ASSEMBLY_LINE = 20116,
    GS_ZENIT = 20125,
    GS_REPLACE_ERROR = 21130,
    GS_PLATFORM_ERROR = 21138,
    GS_OTHER_PLATFORM = 21139,
    GS_FIGHT_SERVER_CLOSE = 22004,
    GS_LOGIN_PASSWORD_ERROR = 51002,
}

/// <summary>
/// Brings a broken connection back without sending the player to the login: connects to the same server every few seconds,
/// and is done when the server has sent the player's world again.
/// </summary>
public sealed class NetBlockConnect
{
    const string OnNetBlockTimerKey = "OnNetBlockTimer";
    const float mfConnectTimeInterval = 5;
    const int UsualTries = 5, TriesForDevelopers = 9999999;
    const int Endless = 99999999;
    const int FramesUntilDone = 3;

    Action? mBlackConnectCallBack;
    int miCurrentCount;
    bool entered;

    /// <summary>While the server's last error stands, nothing reconnects by itself.</summary>
    public int ErrorCode { get; set; }

    /// <summary>A broken connection is being brought back.</summary>
    public bool Mending { get; private set; }

    static int miMaxCount => Config.debugModel ? TriesForDevelopers : UsualTries;

    /// <param name="onGivenUp">Runs when all tries were in vain.</param>
    /// <returns>False when it runs already or must not run.</returns>
    public bool StartConnect(Action onGivenUp)
    {
        if (Mending || ErrorCode != (int)EnumErrorCode.GS_NONE) return false;
        LogHelper.Log("The connection broke and is being mended.");
        Helper.Net.Record.SetCreateRecordFinished(OnRecordViewFinished);
        Helper.Net.View.SetCreateViewFinished(OnRecordViewFinished);
        Mending = true;
        mBlackConnectCallBack = onGivenUp;
        API.CommonUI.OpenWaitPanel(Endless, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT);
        Helper.Timer.CreateRepeatTimer(OnNetBlockTimerKey, mfConnectTimeInterval, OnNetBlockTimer);
        OnNetBlockTimer(null);
        return true;
    }

    void OnNetBlockTimer(VarStore? varStore)
    {
        // In the game again, and nothing more came: this player has no records or no heroes to wait for.
        if (entered && Helper.Net.Connected()) ConnectSucceed(null);
        else if (++miCurrentCount > miMaxCount) EndConnect();
        else ConnectNet();
    }

    void ConnectNet()
    {
        LogHelper.LogWarning("Reconnecting, try ", miCurrentCount);
        entered = false;
        API.Connect.LoginGame.Reset();
        Helper.Net.Disconnect();
        NetGatewayConnect.ConnecToMember(NetServerInfo.GetCurrentServer());
    }

    /// <summary>The server answers: the next try comes a full period from now.</summary>
    public void ResetTimeIntral()
    {
        if (!Mending) return;
        Helper.Timer.DestroyTimer(OnNetBlockTimerKey);
        Helper.Timer.CreateRepeatTimer(OnNetBlockTimerKey, mfConnectTimeInterval, OnNetBlockTimer);
    }

    /// <summary>The player's own object is back.</summary>
    public void OnEntered()
    {
        entered = true;
        ResetTimeIntral();
    }

    void OnRecordViewFinished()
    {
        if (Helper.Net.Record.Finished && (Helper.Net.View.Finished || API.Scene.CurSceneType == SceneType.CreatScene))
            API.NextFrame.Add(FramesUntilDone, ConnectSucceed);
    }

    void ConnectSucceed(VarStore? varStore)
    {
        // It may have broken again since: the next try comes by itself.
        if (!Helper.Net.Connected() || !StopConnect()) return;
        LogHelper.LogWarning("The connection is mended.");
        ErrorCode = (int)EnumErrorCode.GS_NONE;
        // The game may have moved on while the player was away.
        CheckUpdateUtils.AskForUpdates(static offer => offer?.Invoke(static () => { }));
    }

    /// <summary>Whether it was running.</summary>
    public bool StopConnect()
    {
        if (!Mending) return false;
        Clear();
        return true;
    }

    void EndConnect()
    {
        var givenUp = mBlackConnectCallBack;
        Clear();
        givenUp?.Invoke();
    }

    public void Clear()
    {
        Mending = entered = false;
        miCurrentCount = 0;
        mBlackConnectCallBack = null;
        Helper.Timer.DestroyTimer(OnNetBlockTimerKey);
        API.CommonUI.CloseWaitPanel();
    }
}
