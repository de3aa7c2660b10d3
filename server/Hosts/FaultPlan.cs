namespace Server.Hosts;

/// <summary>
/// Simulated network faults for one kind of connection, for tests. They work on the lowest level, so no feature needs
/// to know of them.
/// </summary>
public sealed class FaultPlan
{
    const int Never = -1;

    int sent;
    int cutAfter = Never;

    /// <summary>Whether new connections are refused.</summary>
    public bool Refuse { get; set; }

    /// <summary>Whether connections stay open, but the server sends nothing to clients.</summary>
    public bool Silence { get; set; }

    /// <summary>
    /// Cuts a connection after the server has sent a number of messages, counted from its start or the last <see
    /// cref="Clear"/>. This happens only once, so a client can reconnect.
    /// </summary>
    public void CutAfterMessages(int count) => cutAfter = count;

    public void Clear()
    {
        sent = 0;
        cutAfter = Never;
        Refuse = false;
        Silence = false;
    }

    /// <summary>Counts a message. Returns whether the connection is cut instead of sending it.</summary>
    internal bool TryCut()
    {
        if (Silence)
            return false;
        if (sent != cutAfter)
        {
            sent++;
            return false;
        }
        cutAfter = Never;
        return true;
    }
}
