using System.Net.Sockets;

namespace Ordovan.Core.Net;

/// <summary>A single request to a server, on its own connection that is closed after the answer.</summary>
public static class Question
{
    /// <summary>
    /// Returns the length of the answer in the received bytes, 0 while it is incomplete, or -1 if it is invalid.
    /// </summary>
    public delegate int Complete(ReadOnlySpan<byte> received);

    const int FirstCapacity = 4096;

    /// <summary>
    /// Returns the server's answer, or null if none arrives or if it is incomplete, invalid or longer than the limit.
    /// </summary>
    public static async System.Threading.Tasks.Task<byte[]?> Ask(
        string address,
        int port,
        ReadOnlyMemory<byte> question,
        Complete lengthOfAnswer,
        int limit,
        CancellationToken stop
    )
    {
        if (IPEndPointTool.GetIPEndPoint(address, port) is not { } server)
            return null;
        using var socket = new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            await socket.ConnectAsync(await ClientNet.NamedHost.FindReachable(server), stop);
            await socket.SendAsync(question, stop);
            var received = new byte[FirstCapacity];
            for (var count = 0; ; )
            {
                if (count == received.Length)
                    Array.Resize(ref received, Math.Min(limit, count * 2));
                if (count == limit)
                    return null;
                var size = await socket.ReceiveAsync(received.AsMemory(count), stop);
                if (size == 0)
                    return null;
                count += size;
                var length = lengthOfAnswer(received.AsSpan(0, count));
                if (length != 0)
                    return length < 0 ? null : received[..length];
            }
        }
        catch (SocketException e)
        {
            LogHelper.LogWarning("No answer from ", address, ":", port, ": ", e.Message);
            return null;
        }
        catch (OperationCanceledException)
        {
            return null;
        }
    }
}
