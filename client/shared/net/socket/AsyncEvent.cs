using System.Diagnostics.CodeAnalysis;
using System.Threading.Channels;

namespace ClientNet;

public enum e_SocketEvent { E_SOCKETEVENT_CONNECTED = 0, E_SOCKETEVENT_CONNECTFAILED = 1, E_SOCKETEVENT_CLOSED = 2 }

/// <summary>
/// What a socket's worker thread hands to the main thread, in the order it happened: the last words of a server
/// come before the news that it hung up. A main thread that falls behind slows the reading down.
/// </summary>
public sealed class AsyncEvent
{
    public const int ASYNCRECVBUF_LENGTH = 4096;
    const int MostWaiting = 1024;

    /// <summary>Either an event, or received bytes.</summary>
    public sealed class EventData
    {
        public e_SocketEvent? m_eEvent;
        public readonly byte[] m_abyRecvBuffer = new byte[ASYNCRECVBUF_LENGTH];
        public int m_iRecvSize;
    }

    readonly Channel<EventData> waiting = Channel.CreateBounded<EventData>(MostWaiting);
    readonly System.Collections.Concurrent.ConcurrentBag<EventData> free = [];

    /// <summary>Reading waits until the main thread has taken something out.</summary>
    public bool Full => waiting.Reader.Count >= MostWaiting;

    public EventData GetBufferData() => free.TryTake(out var buffer) ? buffer : new();
    public void PushFreeData(EventData data) => free.Add(data);
    public ValueTask PushRecvData(EventData data, CancellationToken stop) => waiting.Writer.WriteAsync(data, stop);
    public ValueTask PushEvent(e_SocketEvent eEvent, CancellationToken stop) => waiting.Writer.WriteAsync(new() { m_eEvent = eEvent }, stop);
    public bool PeekData([NotNullWhen(true)] out EventData? data) => waiting.Reader.TryRead(out data);
}
