using Common;
using System.Buffers.Binary;
using Server.Hosts;
using Server.Wire;

namespace Server.Features;

/// <summary>The connection for the chat. Each message begins with its length, followed by its number.</summary>
public sealed class ChatHost(LocalServer server) : Host(server)
{
    const int LengthBytes = 4, LongestMessage = 16384;

    protected override async Task Serve(Connection connection)
    {
        var line = new ChatLine(Server, connection);
        var buffer = new byte[LengthBytes + LongestMessage];
        var have = 0;
        try
        {
            while (await connection.Read(buffer.AsMemory(have)) is > 0 and var count)
            {
                have += count;
                var at = 0;
                while (have - at >= LengthBytes)
                {
                    var length = BinaryPrimitives.ReadInt32LittleEndian(buffer.AsSpan(at));
                    if (length is < LengthBytes or > LongestMessage) throw new BadMessage($"a length of {length}");
                    if (have - at < LengthBytes + length) break;
                    var message = buffer[(at + LengthBytes)..(at + LengthBytes + length)];
                    await Server.Loop.Run(() => line.Receive(message));
                    at += LengthBytes + length;
                }
                buffer.AsSpan(at, have - at).CopyTo(buffer);
                have -= at;
            }
        }
        finally { Server.Loop.Post(line.Leave); }
    }
}
