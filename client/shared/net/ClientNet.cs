namespace ClientNet;

/// <summary>
/// The game connection and everything that belongs to it. In the game, <see cref="Ordovan.Core.Net.NetSystem"/> runs
/// it.
/// </summary>
public sealed class ClientNet
{
    GameSock? m_gameSock;
    GameClient? m_gameClient;

    public GameClient? GetGameClient() => m_gameClient;

    public GameSock? GetGameSock() => m_gameSock;

    /// <summary>Prepares the connection. It is opened later.</summary>
    /// <param name="on_log">Called for each line of the connection's own trace.</param>
    public bool Init(string strDeviceUid, Action<string>? on_log = null)
    {
        qyVerify.Initalize(strDeviceUid);
        if (on_log is not null)
            Diagnostics.Log.SetLogCallBack(on_log);
        m_gameSock?.Disconnect();
        m_gameClient = new();
        m_gameSock = new(m_gameClient);
        return true;
    }

    /// <summary>Handles the received messages. Call this once per frame.</summary>
    public void Excutue() => m_gameSock?.ProcessMessage();

    /// <summary>Closes the connection.</summary>
    /// <param name="bClearAll">Whether to forget the server's objects too.</param>
    public bool ShutDown(bool bClearAll)
    {
        m_gameSock?.Disconnect();
        if (bClearAll)
            m_gameClient?.ClearAll();
        return true;
    }

    /// <summary>Closes the connection and releases the verification library. Always returns true.</summary>
    public bool UnInit()
    {
        qyVerify.UnInitalize();
        m_gameSock?.Disconnect();
        m_gameSock = null;
        Diagnostics.Log.CloseFile();
        return true;
    }
}
