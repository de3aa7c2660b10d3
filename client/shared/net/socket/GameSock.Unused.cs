namespace ClientNet;

// Members that nothing calls yet.
public sealed partial class GameSock
{
    public GameUdp GetGameUdp() => m_gameUdp;

    public string GetLocalAddress() => m_scoket.GetLocalAddr();

    public SockState GetState() => m_scoket.GetSockState();

    public bool UdpOpen(string uid, string strIp, int nPort, string strServerIP)
    {
        m_gameUdp.Init(strIp, nPort, strServerIP);
        m_gameReceiver.ClearUdpBuffer();
        return m_gameSender.UdpOpen(uid, nPort);
    }

    public bool UdpClose()
    {
        m_gameUdp.Close();
        return m_gameSender.UdpClose();
    }

    public void OnPause() => mNetDumper.OnPause();

    public void OnResume() => mNetDumper.OnResume();

    /// <summary>
    /// Not in use. Returns whether the last connection was given up because the server didn't answer.
    /// </summary>
    public bool IsNetBlock() => mbSocketBlock;
}
