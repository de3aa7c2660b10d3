using Server.Wire;

namespace Server.Hosts;

/// <summary>Lists the game servers with their states.</summary>
public sealed class StateHost(int port, Func<IReadOnlyList<string>> servers, Action<string> log, Action<Exception> fault) : Host(port, log, fault)
{
    const int RequestLength = 28;

    protected override async Task Serve(Connection connection, CancellationToken closing)
    {
        var request = new byte[RequestLength];
        for (var have = 0; have < RequestLength;)
        {
            var count = await connection.Read(request.AsMemory(have), closing);
            if (count == 0) return;
            have += count;
        }
        if (BitConverter.ToInt32(request) != RequestLength - 4) throw new BadMessage("unknown request");
        var records = new MessageWriter();
        var list = servers();
        records.Int(list.Count);
        foreach (var server in list) records.ZeroEnded(server);
        var reply = new MessageWriter().Int(24 + records.Length).Int(0).Bytes(stackalloc byte[16]).Bytes(records.Written);
        connection.Send(reply.ToArray());
        await connection.Read(request, closing);  // until the client has read it and leaves
    }
}
