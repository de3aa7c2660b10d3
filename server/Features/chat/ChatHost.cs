using System.Buffers.Binary;
using Common;
using Server.Hosts;
using Server.Wire;

namespace Server.Features;

/// <summary>The connection for the chat. Each message begins with its length, followed by its number.</summary>
public sealed class ChatHost(LocalServer server) : Host(server)
{
    const int LongestMessage = 16384;

    protected override async Task Serve(Connection connection)
    {
        var line = new ChatLine(Server, connection);
        var buffer = new byte[ChatMessages.LengthBytes + LongestMessage];
        var have = 0;
        try
        {
            while (await connection.Read(buffer.AsMemory(have)) is > 0 and var count)
            {
                have += count;
                var at = 0;
                while (have - at >= ChatMessages.LengthBytes)
                {
                    var length = BinaryPrimitives.ReadInt32LittleEndian(buffer.AsSpan(at));
                    if (length is < ChatMessages.LengthBytes or > LongestMessage)
                        throw new BadMessage($"a length of {length}");
                    if (have - at < ChatMessages.LengthBytes + length)
                        break;
                    var message = buffer[(at + ChatMessages.LengthBytes)..(at + ChatMessages.LengthBytes + length)];
                    await Server.Loop.Run(() => line.Receive(message));
                    at += ChatMessages.LengthBytes + length;
                }
                buffer.AsSpan(at, have - at).CopyTo(buffer);
                have -= at;
            }
        }
        finally
        {
            Server.Loop.Post(line.Leave);
        }
    }
}
