using Server.Wire;

namespace Server.Hosts;

/// <summary>The listener that sends the list of game servers with their states, which contains only this one.</summary>
public sealed class StateHost(LocalServer server) : Host(server)
{
    const int RequestLength = 28;

    /// <summary>
    /// Describes this server: id, names by language, address and port of the gateway, recommended (1) or new (2), open,
    /// load, and an unused field.
    /// </summary>
    string DescribeServer(string here) => $"{LocalServer.Id}/{LocalServer.Name}/{here}/{Server.Gateway.Port}/1/1/0/0";

    protected override async Task Serve(Connection connection)
    {
        var request = new byte[RequestLength];
        for (var have = 0; have < RequestLength; )
        {
            var count = await connection.Read(request.AsMemory(have));
            if (count == 0)
                return;
            have += count;
        }
        if (BitConverter.ToInt32(request) != RequestLength - 4)
            throw new BadMessage("unknown request");
        var records = new MessageWriter();
        records.Int(1).ZeroTerminated(DescribeServer(connection.Here));
        var reply = new MessageWriter()
            .Int(24 + records.Length)
            .Int(0)
            .Bytes(stackalloc byte[16])
            .Bytes(records.Written);
        connection.Send(reply.ToArray());
        await connection.Read(request); // wait until the client has read it and disconnects
    }
}
