using Server.Wire;

namespace Server.Hosts;

/// <summary>
/// Faults on order, for one kind of connection and the bytes that the server sends on it. Applied below everything
/// else, so that no feature knows of them. Some wait for the first test that needs them.
/// </summary>
public sealed class FaultPlan
{
    readonly Dictionary<int, double> delays = [];
    readonly HashSet<int> dropped = [], doubled = [];
    readonly List<(int Id, int Offset, int Value)> patches = [];
    readonly Queue<byte[]> raw = [];
    int pieces, cutAfterBytes = -1, cutBefore = -1, cutAfterMessages = -1;
    long sentBytes;
    int sentMessages;

    /// <summary>The listener takes no connection.</summary>
    public bool Refuse { get; set; }

    /// <summary>Connections are taken and never answered.</summary>
    public bool Silence { get; set; }

    public FaultPlan SplitEvery(int bytes) { pieces = bytes; return this; }
    public FaultPlan CutAfterBytes(int bytes) { cutAfterBytes = bytes; return this; }
    public FaultPlan CutAfterMessages(int count) { cutAfterMessages = count; return this; }
    public FaultPlan CutBefore(int messageId) { cutBefore = messageId; return this; }
    public FaultPlan Delay(int messageId, double seconds) { delays[messageId] = seconds; return this; }
    public FaultPlan Drop(int messageId) { dropped.Add(messageId); return this; }
    public FaultPlan Duplicate(int messageId) { doubled.Add(messageId); return this; }
    public FaultPlan PatchLength(int messageId, int offset, int value) { patches.Add((messageId, offset, value)); return this; }

    /// <summary>Bytes that go out as they are before the next message.</summary>
    public FaultPlan Raw(params byte[] bytes) { raw.Enqueue(bytes); return this; }

    /// <summary>No more faults; a cut happens once, so that a client that comes again is served.</summary>
    public void Clear()
    {
        delays.Clear();
        dropped.Clear();
        doubled.Clear();
        patches.Clear();
        raw.Clear();
        pieces = 0;
        cutAfterBytes = cutBefore = cutAfterMessages = -1;
        sentBytes = sentMessages = 0;
        Refuse = Silence = false;
    }

    /// <summary>By the world's clock, which may stand.</summary>
    internal Func<double, Task> Wait { get; set; } = static seconds => Task.Delay(TimeSpan.FromSeconds(seconds));

    internal double DelayOf(int messageId) => delays.GetValueOrDefault(messageId);
    internal bool TakeRaw(out byte[] bytes) => raw.TryDequeue(out bytes!);

    /// <summary>How often the message goes out: 0, 1 or 2 times; -1 cuts the connection instead.</summary>
    internal int Times(byte[] message)
    {
        if (Silence) return 0;
        var id = message[0];
        if (id == cutBefore || sentMessages == cutAfterMessages)
        {
            cutBefore = cutAfterMessages = -1;
            return -1;
        }
        sentMessages++;
        foreach (var patch in patches)
            if (patch.Id == id) BitConverter.TryWriteBytes(message.AsSpan(patch.Offset), patch.Value);
        return dropped.Contains(id) ? 0 : doubled.Contains(id) ? 2 : 1;
    }

    /// <summary>The pieces in which bytes leave; the last one is followed by a cut when it says so.</summary>
    internal IEnumerable<(ReadOnlyMemory<byte> Piece, bool ThenCut)> Pieces(ReadOnlyMemory<byte> bytes)
    {
        if (cutAfterBytes >= 0 && sentBytes + bytes.Length >= cutAfterBytes)
        {
            var rest = (int)(cutAfterBytes - sentBytes);
            cutAfterBytes = -1;
            yield return (bytes[..rest], true);
            yield break;
        }
        sentBytes += bytes.Length;
        var size = pieces > 0 ? pieces : bytes.Length;
        for (var at = 0; at < bytes.Length; at += size) yield return (bytes.Slice(at, Math.Min(size, bytes.Length - at)), false);
    }
}
