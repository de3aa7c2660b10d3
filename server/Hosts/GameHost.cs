using Common;
using Server.Wire;

namespace Server.Hosts;

/// <summary>The connection that the game is played over: escaped frames, each one message.</summary>
public sealed class GameHost(LocalServer server) : Host(server)
{
    /// <summary>Whoever has not logged in yet has little to say, and thousands may come.</summary>
    const int LongestMessage = 1 << 16, LongestLogin = 1 << 14;

    protected override async Task Serve(Connection connection)
    {
        var session = new Session(Server, connection, Faults);
        Server.Loop.Post(session.Greet);
        var frames = new Frames.Collector(LongestLogin);
        var messages = new Queue<byte[]>();
        var buffer = new byte[16384];
        try
        {
            while (await connection.Read(buffer) is > 0 and var count)
            {
                frames.Add(buffer.AsSpan(0, count), messages.Enqueue);
                // One after the other: whoever asks without a pause waits for himself, not others for him.
                while (messages.TryDequeue(out var message))
                    if (message[0] == GlobalClineMsgId.CLIENT_LOGIN) await session.Login(message);
                    else await Server.Loop.Run(() => session.Receive(message));
                if (session.IsKnown) frames.Longest = LongestMessage;
            }
        }
        finally { Server.Loop.Post(session.Leave); }
    }
}
