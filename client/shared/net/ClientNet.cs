namespace ClientNet;

/// <summary>The game connection and all that belongs to it, put together. <see cref="Ordovan.Core.Net.NetSystem"/> is what runs it in the game.</summary>
public sealed class ClientNet
{
    GameSock? m_gameSock;
    GameClient? m_gameClient;

    public GameClient? GetGameClient() => m_gameClient;
    public GameSock? GetGameSock() => m_gameSock;

    /// <param name="on_log">Takes each line of the connection's own trace.</param>
    public bool Init(string strDeviceUid, Action<string>? on_log = null)
    {
        qyVerify.Initalize(strDeviceUid);
        if (on_log is not null) Diagnostics.Log.SetLogCallBack(on_log);
        m_gameSock?.Disconnect();
        m_gameClient = new();
        m_gameSock = new(m_gameClient);
        return true;
    }

    /// <summary>Once a frame.</summary>
    public void Excutue() => m_gameSock?.ProcessMessage();

    /// <param name="bClearAll">Forgets the server's objects too.</param>
    public bool ShutDown(bool bClearAll)
    {
        m_gameSock?.Disconnect();
        if (bClearAll) m_gameClient?.ClearAll();
        return true;
    }

    public bool UnInit()
    {
        qyVerify.UnInitalize();
        m_gameSock?.Disconnect();
        m_gameSock = null;
        Diagnostics.Log.CloseFile();
        return true;
    }
}
