using System.Text;
using Server.Wire;

namespace Server.Hosts;

/// <summary>The listener that tells clients in one line of text where the game server is.</summary>
public sealed class GatewayHost(LocalServer server) : Host(server)
{
    const int MaxLineLength = 4096;

    protected override async Task Serve(Connection connection)
    {
        var buffer = new byte[MaxLineLength];
        var have = 0;
        while (have < buffer.Length)
        {
            var count = await connection.Read(buffer.AsMemory(have));
            if (count == 0)
                return;
            have += count;
            var end = buffer.AsSpan(0, have).IndexOf("\r\n"u8);
            if (end < 0)
                continue;
            var words = Encoding.ASCII.GetString(buffer, 0, end).Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The dollar marks a text, otherwise the client would take an address for a number.
            var known = words is ["svrlist", var version] && int.TryParse(version, out _);
            connection.Send(
                Encoding.ASCII.GetBytes(
                    known ? $"svrlist $local ${connection.Here} {Server.Game.Port} 0\r\n" : "version_error\r\n"
                )
            );
            have = 0;
        }
        throw new BadMessage("line too long");
    }
}
