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

    /// <summary>Whether connections are accepted but never answered.</summary>
    public bool Silence { get; set; }

    /// <summary>
    /// Cuts the connection after a number of messages. This happens only once, so a client can reconnect.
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
