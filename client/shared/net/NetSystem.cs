namespace Ordovan.Core.Net;

/// <summary>The owner of the game connection, which it updates once per frame.</summary>
public sealed class NetSystem : ISystem
{
    readonly ClientNet.ClientNet net = new();

    public GameClient? GameClient => net.GetGameClient();
    public GameSock? GameSock => net.GetGameSock();

    public override void OnSystemCreate() => SetPrior(SystemPrior.PRIOR_MIDDLE);

    public override void OnSystemLoad() => net.Init("");

    public override void OnSystemUpdate()
    {
        net.Excutue();
        if (mbSendBeat && GameSock != null)
            SendGameHeartBeat(GameSock);
    }

    public override void OnSystemUnload() => net.ShutDown(bClearAll: true);

    public override void OnSystemDestroy() => net.UnInit();

    // ---------- not in use

    const int MINDURATION = 5;

    float m_BeatDuration;
    float m_BeatStartTime;

    /// <summary>
    /// Whether the game sends its own heartbeats in addition to those of the connection. Nothing switches this on yet.
    /// </summary>
    public bool mbSendBeat { get; set; }

    /// <summary>Sends one of the game's own heartbeats when it is due.</summary>
    void SendGameHeartBeat(GameSock sock)
    {
        if (m_BeatDuration == 0)
        {
            m_BeatStartTime = Time.RealNow;
            m_BeatDuration = Math.Max(MINDURATION, sock.GetGameReceiver().BeatInterval);
        }
        if (Time.RealNow - m_BeatStartTime < m_BeatDuration)
            return;
        m_BeatStartTime = Time.RealNow;
        sock.GetGameSender().Custom(CustomHeader.CLIENT_CUSTOMMSG_HEART_BEAT, null);
    }
}
