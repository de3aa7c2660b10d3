namespace Ordovan.GameLogic.Net;

/// <summary>
/// The recovery of a broken connection without sending the player back to the login. The client connects to the same
/// server every few seconds, until the server has sent the player's data again or all attempts have failed.
/// </summary>
public sealed class NetBlockConnect
{
    const string OnNetBlockTimerKey = "OnNetBlockTimer";
    const float mfConnectTimeInterval = 5;
    const int MaxTries = 5;
    const int MaxTriesInDebug = 9999999;
    const int FramesUntilDone = 3;

    Action? mBlackConnectCallBack;
    int miCurrentCount;

    /// <summary>Whether the player's own object has arrived again since the last attempt.</summary>
    bool hasPlayerReturned;

    /// <summary>The server's last error. While it is set, the client doesn't reconnect automatically.</summary>
    public int ErrorCode { get; set; }

    /// <summary>Whether a broken connection is being restored.</summary>
    public bool IsReconnecting { get; private set; }

    static int miMaxCount => Config.debugModel ? MaxTriesInDebug : MaxTries;

    /// <summary>Starts to restore a broken connection.</summary>
    /// <param name="onGivenUp">Called when all attempts have failed.</param>
    /// <returns>False if a reconnect is already running or isn't allowed.</returns>
    public bool StartConnect(Action onGivenUp)
    {
        if (IsReconnecting || ErrorCode != (int)EnumErrorCode.GS_NONE)
            return false;
        LogHelper.Log("The connection broke and is being mended.");
        Helper.Net.Record.SetCreateRecordFinished(OnRecordViewFinished);
        Helper.Net.View.SetCreateViewFinished(OnRecordViewFinished);
        IsReconnecting = true;
        mBlackConnectCallBack = onGivenUp;
        API.CommonUI.OpenWaitPanel(SystemWaitPanel.NoTimeout, SystemWaitPanel.PANEL_TYPE.TYPE_TIPS_CONNECT);
        Helper.Timer.CreateRepeatTimer(OnNetBlockTimerKey, mfConnectTimeInterval, OnNetBlockTimer);
        OnNetBlockTimer(varStore: null);
        return true;
    }

    void OnNetBlockTimer(VarStore? varStore)
    {
        // The player is back in the game but nothing else has arrived, so they have no records or no heroes to wait
        // for.
        if (hasPlayerReturned && Helper.Net.Connected())
            ConnectSucceed(varStore: null);
        else if (++miCurrentCount > miMaxCount)
            EndConnect();
        else
            ConnectNet();
    }

    void ConnectNet()
    {
        LogHelper.LogWarning("Reconnecting, try ", miCurrentCount);
        hasPlayerReturned = false;
        API.Connect.LoginGame.Reset();
        Helper.Net.Disconnect();
        NetGatewayConnect.ConnecToMember(NetServerInfo.GetCurrentServer());
    }

    /// <summary>
    /// Called when the server answers. Restarts the interval, so that the server has the full time before the next
    /// attempt.
    /// </summary>
    public void ResetTimeIntral()
    {
        if (!IsReconnecting)
            return;
        Helper.Timer.DestroyTimer(OnNetBlockTimerKey);
        Helper.Timer.CreateRepeatTimer(OnNetBlockTimerKey, mfConnectTimeInterval, OnNetBlockTimer);
    }

    /// <summary>Called when the player's own object has arrived again.</summary>
    public void OnEntered()
    {
        hasPlayerReturned = true;
        ResetTimeIntral();
    }

    /// <summary>
    /// Ends the reconnect shortly after the player's data has begun to arrive. The server sends all of it together.
    /// </summary>
    void OnRecordViewFinished()
    {
        if (Helper.Net.Record.Finished && (Helper.Net.View.Finished || API.Scene.CurSceneType == SceneType.CreatScene))
            API.NextFrame.Add(FramesUntilDone, ConnectSucceed);
    }

    /// <summary>
    /// Ends the reconnect. If the connection has broken again in the meantime, the timer starts the next attempt
    /// instead.
    /// </summary>
    void ConnectSucceed(VarStore? varStore)
    {
        if (!Helper.Net.Connected() || !StopConnect())
            return;
        LogHelper.LogWarning("The connection is mended.");
        ErrorCode = (int)EnumErrorCode.GS_NONE;
        // The game may have been updated while the player was disconnected.
        CheckUpdateUtils.AskForUpdates(static offer => offer?.Invoke(static () => { }));
    }

    /// <summary>Stops the reconnect. Returns whether one was running.</summary>
    public bool StopConnect()
    {
        if (!IsReconnecting)
            return false;
        Clear();
        return true;
    }

    void EndConnect()
    {
        var onGivenUp = mBlackConnectCallBack;
        Clear();
        onGivenUp?.Invoke();
    }

    /// <summary>Stops the reconnect and closes the waiting panel, without calling back.</summary>
    public void Clear()
    {
        IsReconnecting = hasPlayerReturned = false;
        miCurrentCount = 0;
        mBlackConnectCallBack = null;
        Helper.Timer.DestroyTimer(OnNetBlockTimerKey);
        API.CommonUI.CloseWaitPanel();
    }
}
