/*
 * Cuts the byte stream of a chat connection into messages and runs each on the server's loop,
 * where a ChatConnection receives it. Bytes of an incomplete message stay in the buffer until
 * later reads complete it.
 */
using System.Buffers.Binary;
using Common;
using Server.Hosts;
using Server.Wire;

namespace Server.Features;

/// <summary>The listener for the chat. Each message begins with its length and its number.</summary>
public sealed class ChatHost(LocalServer server) : Host(server)
{
    const int MaxMessageLength = 16384;

    protected override async Task Serve(Connection connection)
    {
        var client = new ChatConnection(Server, connection);
        var buffer = new byte[ChatServerFormat.LengthBytes + MaxMessageLength];
        // The number of bytes in the buffer that have not been handled yet.
        var filled = 0;
        try
        {
            while (await connection.Read(buffer.AsMemory(filled)) is > 0 and var count)
            {
                filled += count;
                var start = 0;
                while (filled - start >= ChatServerFormat.LengthBytes)
                {
                    var length = BinaryPrimitives.ReadInt32LittleEndian(buffer.AsSpan(start));
                    // The upper limit also ensures that an incomplete message leaves room in the
                    // buffer. Otherwise a read into no space could return 0 and look like the end
                    // of the connection.
                    if (length is < ChatServerFormat.MinMessageLength or > MaxMessageLength)
                        throw new BadMessage($"a length of {length}");
                    if (filled - start < ChatServerFormat.LengthBytes + length)
                        break;
                    var message = buffer[
                        (start + ChatServerFormat.LengthBytes)..(start + ChatServerFormat.LengthBytes + length)
                    ];
                    await Server.Loop.Run(() => client.Receive(message));
                    start += ChatServerFormat.LengthBytes + length;
                }
                // With 10 bytes filled and 7 handled, the last 3 move to the front, and the next
                // read continues after them.
                buffer.AsSpan(start, filled - start).CopyTo(buffer);
                filled -= start;
            }
        }
        finally
        {
            // Also reached after a BadMessage or a failed read, so the client leaves then too.
            Server.Loop.Post(client.Leave);
        }
    }
}
