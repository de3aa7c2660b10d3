/*
 * Loading creates a client and a socket around it, each update lets the socket process its
 * messages, and unloading or destroying disconnects and drops the socket.
 */
namespace Ordovan.Core.Net;

/// <summary>Owns the game connection and pumps it once a frame.</summary>
public sealed class NetSystem : ISystem
{
    const int MINDURATION = 5;

    float m_BeatDuration, m_BeatStartTime;

    public GameClient? GameClient { get; private set; }
    public GameSock? GameSock { get; private set; }

    /// <summary>Asks the game itself for signs of life, beside those of the connection. Nothing turns it on.</summary>
    public bool mbSendBeat { get; set; }

    public override void OnSystemCreate() => SetPrior(SystemPrior.PRIOR_MIDDLE);

    public override void OnSystemLoad()
    {
        qyVerify.Initalize("");
        // Loading again must first close the earlier socket, since the reference to it is replaced
        // below.
        GameSock?.Disconnect();
        GameClient = new();
        GameSock = new(GameClient);
    }

    public override void OnSystemUpdate()
    {
        GameSock?.ProcessMessage();
        if (mbSendBeat && GameSock != null) SendGameHeartBeat(GameSock);
    }

    void SendGameHeartBeat(GameSock sock)
    {
        // Zero means that no beat has been timed yet. The first call starts the clock and fixes
        // the duration: an interval of 3 gives 5, and 8 stays 8.
        if (m_BeatDuration == 0)
        {
            m_BeatStartTime = Time.RealNow;
            m_BeatDuration = Math.Max(MINDURATION, sock.GetGameReceiver().BeatInterval);
        }
        if (Time.RealNow - m_BeatStartTime < m_BeatDuration) return;
        m_BeatStartTime = Time.RealNow;
        sock.GetGameSender().Custom(CustomHeader.CLIENT_CUSTOMMSG_HEART_BEAT, null);
    }

    public override void OnSystemUnload()
    {
        GameSock?.Disconnect();
        GameClient?.ClearAll();
        GameSock = null;
    }

    public override void OnSystemDestroy()
    {
        qyVerify.UnInitalize();
        // After an unload the socket is already null, so this does nothing.
        GameSock?.Disconnect();
        GameSock = null;
    }
}
