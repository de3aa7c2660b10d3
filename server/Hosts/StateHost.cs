using Server.Wire;

namespace Server.Hosts;

/// <summary>The listener that sends the list of game servers with their states, which contains only this one.</summary>
public sealed class StateHost(LocalServer server) : Host(server)
{
    const int RequestLength = 28;
    const int HeaderLength = 24;

    /// <summary>
    /// Returns the description of this server as clients read it: id, name, address and port of the gateway, whether it
    /// is recommended (1) or new (2), whether it is open, its load, and an unused field.
    /// </summary>
    string DescribeServer(string here) => $"{LocalServer.Id}/{LocalServer.Name}/{here}/{Server.Gateway.Port}/1/1/0/0";

    protected override async Task Serve(Connection connection)
    {
        var request = new byte[RequestLength];
        for (var received = 0; received < RequestLength; )
        {
            var count = await connection.Read(request.AsMemory(received));
            if (count == 0)
                return;
            received += count;
        }
        if (BitConverter.ToInt32(request) != RequestLength - sizeof(int))
            throw new BadMessage("unknown request");
        var records = new MessageWriter();
        records.Int(1).ZeroTerminated(DescribeServer(connection.Here));
        // The header consists of the length of the whole reply and of zeros.
        var reply = new MessageWriter()
            .Int(HeaderLength + records.Length)
            .Bytes(stackalloc byte[HeaderLength - sizeof(int)])
            .Bytes(records.Written);
        connection.Send(reply.ToArray());
        // Wait until the client has read the reply and disconnects.
        await connection.Read(request);
    }
}
