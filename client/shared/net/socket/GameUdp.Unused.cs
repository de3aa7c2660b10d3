using System.Net;
using System.Net.Sockets;

namespace ClientNet;

/// <summary>
/// Not in use. A second channel for the server's messages, which arrive in the same format but as datagrams. Only those
/// from the game server's address are accepted. The receiver keeps the messages for the main thread.
/// </summary>
public sealed class GameUdp(GameReceiver receiver)
{
    const int MaxFrame = 64 << 10;

    UdpClient? m_UdpClient;

    /// <summary>Opens the channel. Returns false if it is already open or can't be opened.</summary>
    public bool Init(string strIp, int nPort, string strServerIP)
    {
        if (m_UdpClient != null || IPEndPointTool.GetIPEndPoint(strIp, nPort) is not { } local)
            return false;
        if (!IPAddress.TryParse(strServerIP, out var server))
            return false;
        try
        {
            m_UdpClient = new(local);
        }
        catch (SocketException e)
        {
            LogHelper.LogWarning("No datagrams from the server: ", e.Message);
            return false;
        }
        _ = AsyncTask.Run(() => Receive(m_UdpClient, server));
        return true;
    }

    public void Close()
    {
        m_UdpClient?.Dispose();
        m_UdpClient = null;
    }

    async AsyncTask Receive(UdpClient from, IPAddress server)
    {
        var frames = new FrameDecoder(MaxFrame);
        try
        {
            while (true)
            {
                var datagram = await from.ReceiveAsync();
                if (!datagram.RemoteEndPoint.Address.Equals(server))
                    continue;
                if (!frames.Decode(datagram.Buffer, (data, size) => receiver.ReceiveUdpMessage(data[..size])))
                    frames.Clear();
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            if (m_UdpClient == from)
                LogHelper.LogWarning("The datagrams from the server ended: ", e.Message);
        }
    }
}
