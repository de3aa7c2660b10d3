namespace Server.Hosts;

/// <summary>Faults on order, for one kind of connection. Applied below everything else, so that no feature knows of them.</summary>
public sealed class FaultPlan
{
    const int Never = -1;

    int sent, cutAfter = Never;

    /// <summary>The listener takes no connection.</summary>
    public bool Refuse { get; set; }

    /// <summary>Connections are taken and never answered.</summary>
    public bool Silence { get; set; }

    /// <summary>It happens once, so that a client that comes again is served.</summary>
    public void CutAfterMessages(int count) => cutAfter = count;

    /// <summary>No more faults.</summary>
    public void Clear()
    {
        (sent, cutAfter) = (0, Never);
        Refuse = Silence = false;
    }

    /// <summary>Whether the connection ends in place of the next message.</summary>
    internal bool Cuts()
    {
        if (Silence) return false;
        if (sent != cutAfter)
        {
            sent++;
            return false;
        }
        cutAfter = Never;
        return true;
    }
}
