using System.Text;
using Common;
using Server.Wire;

namespace Server.Hosts;

/// <summary>The listener that tells clients in one line of text where the game server is.</summary>
public sealed class GatewayHost(LocalServer server) : Host(server)
{
    const int MaxLineLength = 4096;

    protected override async Task Serve(Connection connection)
    {
        var buffer = new byte[MaxLineLength];
        var received = 0;
        while (received < buffer.Length)
        {
            var count = await connection.Read(buffer.AsMemory(received));
            if (count == 0)
                return;
            received += count;
            var end = buffer.AsSpan(0, received).IndexOf("\r\n"u8);
            if (end < 0)
                continue;
            var words = Encoding.ASCII.GetString(buffer, 0, end).Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var isQuestion = words is [GatewayWords.ServerList, var version] && int.TryParse(version, out _);
            // The "$" marks the address as a text. Otherwise the client would read it as a number.
            var answer = isQuestion
                ? $"{GatewayWords.ServerList} $local ${connection.ReachedAddress} {Server.Game.Port} 0\r\n"
                : $"{GatewayWords.VersionError}\r\n";
            connection.Send(Encoding.ASCII.GetBytes(answer));
            received = 0;
        }
        throw new BadMessage("line too long");
    }
}
