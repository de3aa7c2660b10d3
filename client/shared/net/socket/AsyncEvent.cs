using System.Diagnostics.CodeAnalysis;
using System.Threading.Channels;

namespace ClientNet;

/// <summary>The events that a worker thread reports about its connection.</summary>
public enum e_SocketEvent
{
    E_SOCKETEVENT_CONNECTED = 0,
    E_SOCKETEVENT_CONNECTFAILED = 1,
    E_SOCKETEVENT_CLOSED = 2,
}

/// <summary>
/// The queue in which a socket's worker thread passes data and events to the main thread. Everything stays in order, so
/// the last messages of a server come before the event that it closed the connection. If the main thread falls behind,
/// reading slows down.
/// </summary>
public sealed class AsyncEvent
{
    public const int ASYNCRECVBUF_LENGTH = 4096;
    const int MaxEntries = 1024;

    /// <summary>An entry of the queue: either an event or received bytes.</summary>
    public sealed class EventData
    {
        public e_SocketEvent? m_eEvent;
        public readonly byte[] m_abyRecvBuffer = new byte[ASYNCRECVBUF_LENGTH];
        public int m_iRecvSize;
    }

    readonly Channel<EventData> entries = Channel.CreateBounded<EventData>(MaxEntries);
    readonly System.Collections.Concurrent.ConcurrentBag<EventData> freeBuffers = [];

    /// <summary>Whether the queue is full. Reading then waits until the main thread has taken something out.</summary>
    public bool IsFull => entries.Reader.Count >= MaxEntries;

    /// <summary>Returns a buffer for received data, if possible one that was used before.</summary>
    public EventData GetBufferData() => freeBuffers.TryTake(out var buffer) ? buffer : new();

    /// <summary>Takes back a buffer, so that it can be used again.</summary>
    public void PushFreeData(EventData data) => freeBuffers.Add(data);

    /// <summary>Adds received data to the queue. Waits as long as the queue is full.</summary>
    public ValueTask PushRecvData(EventData data, CancellationToken stop) => entries.Writer.WriteAsync(data, stop);

    /// <summary>Adds an event of the connection to the queue. Waits as long as the queue is full.</summary>
    public ValueTask PushEvent(e_SocketEvent eEvent, CancellationToken stop) =>
        entries.Writer.WriteAsync(new() { m_eEvent = eEvent }, stop);

    /// <summary>Takes the next entry out of the queue. Returns false if the queue is empty.</summary>
    public bool PeekData([NotNullWhen(true)] out EventData? data) => entries.Reader.TryRead(out data);
}
