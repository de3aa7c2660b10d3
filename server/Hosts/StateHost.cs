using Server.Wire;

namespace Server.Hosts;

/// <summary>The listener that sends the list of game servers with their states, which contains only this one.</summary>
public sealed class StateHost(LocalServer server) : Host(server)
{
    const int RequestLength = 28;
    const int HeaderLength = 24;

    /// <summary>Returns the description of this server, which the client's ServerStateManager reads.</summary>
    /// <param name="address">The address of the gateway.</param>
    string DescribeServer(string address)
    {
        const int recommended = 1;
        const int open = 1;
        const int load = 0;
        const int unused = 0;
        return $"{LocalServer.Id}/{LocalServer.Name}/{address}/{Server.Gateway.Port}/{recommended}/{open}/{load}/{unused}";
    }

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
        const int serverCount = 1;
        var records = new MessageWriter().Int(serverCount).ZeroTerminated(DescribeServer(connection.ReachedAddress));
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
