using System.Net;
using System.Net.Sockets;
using ClientTests.Net;
using Common;
using Ordovan.Core.Helpers;
using Xunit;

namespace ClientTests.Data;

/// <summary>Base class of tests with a player in the game. A socket plays the part of the server.</summary>
public abstract class OnlineTest : GameTest
{
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly Socket connection;
    long sentBytes;

    protected OnlineTest()
    {
        StartGame();
        server.Start();
        Helper.Net.Connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        connection = server.AcceptSocket();
        // Leave out the first message, which names a chat server that these tests don't have.
        SendToClient([.. Golden.EntryMessages.Skip(1)]);
    }

    public override void Dispose()
    {
        Helper.Net.Disconnect();
        connection.Dispose();
        server.Dispose();
        base.Dispose();
    }

    protected void SendToClient(params byte[][] messages)
    {
        foreach (var message in messages)
            sentBytes += connection.Send(MessageFrames.Pack(message));
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    Steps(1);
                    return Helper.Net.HandledBytes == sentBytes;
                },
                TimeSpan.FromSeconds(60)
            )
        );
    }
}
