using Server.Wire;

namespace Server.Hosts;

/// <summary>The connection that the game is played over: escaped frames, each one message.</summary>
public sealed class GameHost(int port, Loop loop, Func<Connection, FaultPlan, Session> enter, Action<string> log, Action<Exception> fault) : Host(port, log, fault)
{
    const int LongestMessage = 1 << 20;

    protected override async Task Serve(Connection connection, CancellationToken closing)
    {
        var session = loop.Ask(() => enter(connection, Faults));
        var frames = new Frames.Collector(LongestMessage);
        var buffer = new byte[16384];
        try
        {
            while (true)
            {
                var count = await connection.Read(buffer, closing);
                if (count == 0) return;
                frames.Add(buffer.AsSpan(0, count), message => loop.Post(() => session.Receive(message)));
            }
        }
        finally { loop.Post(session.Leave); }
    }
}
