/*
 * Connects a GameSock to a listener on the same machine and records the events it reports, in
 * order, in heard. Connect opens the connection from both ends, Wait keeps processing messages
 * until a certain event is the latest, and Send and Receive play the server. The network runs in
 * real time, but the clock of the socket is the field now, so long silences can be tested without
 * waiting.
 */
using System.Net;
using System.Net.Sockets;
using ClientNet;
using Common;
using Xunit;

namespace ClientTests.Net;

/// <summary>Tests of the game connection over a real local socket.</summary>
public sealed class ConnectionTests : ClientTest
{
    // Messages of the client without values, each with the mark at its end.
    const string ClientReady = "09EEEE";
    const string Heartbeat = "19EEEE";

    /// <summary>
    /// Port 0 lets the system choose a free port, so tests don't depend on a fixed one.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly GameSock sock = new(new GameClient());
    readonly List<string> heard = [];
    double now;

    public ConnectionTests()
    {
        server.Start();
        // The function reads the field at each call, so a test moves the clock simply by assigning
        // to now.
        sock.Clock = () => now;
        foreach (
            var code in new[]
            {
                NetEventCode.on_connected,
                NetEventCode.on_connect_fail,
                NetEventCode.on_connect_block,
                NetEventCode.on_close,
            }
        )
            sock.RegistCallBack(code, _ => heard.Add(Listener.NameOf(code)));
        sock.GetGameReceiver().RegistCallBack(NetEventCode.on_error_code, args => heard.Add($"error {args.GetInt(0)}"));
        sock.GetGameReceiver().RegistCallBack(NetEventCode.on_server_msg_version, _ => heard.Add("version"));
    }

    public override void Dispose()
    {
        sock.Disconnect();
        server.Stop();
        base.Dispose();
    }

    int Port => ((IPEndPoint)server.LocalEndpoint).Port;

    Socket Connect()
    {
        Assert.True(sock.Connect("127.0.0.1", Port));
        sock.GetGameSender().ClientReady(); // waits for the connection
        var accepted = server.AcceptSocket();
        Wait(nameof(NetEventCode.on_connected));
        return accepted;
    }

    /// <summary>
    /// Calls ProcessMessage in the condition, since the test has no game loop to do it. Only the
    /// latest event is compared, and on a timeout the events heard so far become the failure
    /// message.
    /// </summary>
    void Wait(string lastEvent) =>
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    sock.ProcessMessage();
                    return heard.LastOrDefault() == lastEvent;
                },
                TimeSpan.FromSeconds(60)
            ),
            string.Join(" ", heard)
        );

    static void Send(Socket to, byte[] message) => to.Send(MessageFrames.Pack(message));

    /// <summary>Receives a message without values: its number, and the two bytes at its end.</summary>
    static string Receive(Socket from)
    {
        var bytes = new byte[3];
        // TCP may deliver the three bytes in pieces, so reading goes on until the buffer is full.
        for (var count = 0; count < bytes.Length; )
            count += from.Receive(bytes, count, bytes.Length - count, SocketFlags.None);
        return Convert.ToHexString(bytes);
    }

    [Fact]
    public void The_servers_last_messages_are_handled_before_the_disconnect()
    {
        using var accepted = Connect();
        Assert.Equal(ClientReady, Receive(accepted));
        Send(accepted, Listener.Message(GlobalServerMsg.SERVER_ERROR_CODE, to => to.WriteInt32(20116)));
        accepted.Close();
        Wait(nameof(NetEventCode.on_close));
        // The error was sent just before the server closed the connection, so it must be heard
        // before on_close and not be lost with it.
        Assert.Equal(["on_connected", "error 20116", "on_close"], heard);
        Assert.False(sock.Connected());

        // The same socket object must be able to connect again after the server has closed the
        // first connection.
        using var nextConnection = Connect();
        Assert.True(sock.Connected());
    }

    [Fact]
    public void A_refused_connection_is_reported()
    {
        var port = Port;
        server.Stop();
        // Nothing listens at this port any more, yet Connect returns true: it only begins the
        // attempt, and the failure follows as an event.
        Assert.True(sock.Connect("127.0.0.1", port));
        Wait(nameof(NetEventCode.on_connect_fail));
        Assert.False(sock.Connect("example.org", port));
    }

    [Fact]
    public void A_silent_server_is_sent_heartbeats_and_then_reported_once()
    {
        using var accepted = Connect();
        // Takes the ClientReady message out of the stream, so that the next bytes read are
        // heartbeats.
        Receive(accepted);
        // The version message sets the intervals, a heartbeat every 10 seconds and a check after
        // 25. The test waits for it before moving the clock.
        Send(accepted, Messages.Version(beatSeconds: 10, checkSeconds: 25, rankAddress: ""));
        Wait("version");
        // The game itself stood still for a while, which must not count as silence of the server.
        now = 1000;
        sock.ProcessMessage();
        Assert.False(sock.IsNetBlock());
        // Forty seconds pass in steps of one. Two heartbeats fit in before the 25 seconds of
        // silence are over. After that no third one is sent, and the block is reported once
        // although the silence goes on.
        for (now = 1001; now <= 1040; now++)
            sock.ProcessMessage();
        Assert.Equal((Heartbeat, Heartbeat), (Receive(accepted), Receive(accepted)));
        Assert.Equal(0, accepted.Available);
        Assert.Equal(["on_connected", "version", "on_connect_block"], heard);
        Assert.True(sock.IsNetBlock());
    }
}
