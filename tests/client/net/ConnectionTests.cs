using System.Net;
using System.Net.Sockets;
using ClientNet;
using Common;
using Xunit;

namespace ClientTests.Net;

/// <summary>Tests of the game connection over a real local socket.</summary>
public sealed class ConnectionTests : ClientTest
{
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly GameSock sock = new(new GameClient());
    readonly List<string> heard = [];
    double now;

    public ConnectionTests()
    {
        server.Start();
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
            sock.RegistCallBack(code, _ => heard.Add($"{code}"));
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
        Wait($"{NetEventCode.on_connected}");
        return accepted;
    }

    void Wait(string last) =>
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    sock.ProcessMessage();
                    return heard.LastOrDefault() == last;
                },
                TimeSpan.FromSeconds(60)
            ),
            string.Join(" ", heard)
        );

    static void Send(Socket to, byte[] message) => to.Send(new FrameDecoder(0).Encode(message));

    static string Receive(Socket from, int size)
    {
        var bytes = new byte[size];
        for (var got = 0; got < size; )
            got += from.Receive(bytes, got, size - got, SocketFlags.None);
        return Convert.ToHexString(bytes);
    }

    [Fact]
    public void The_servers_last_messages_are_handled_before_the_disconnect()
    {
        using var accepted = Connect();
        Assert.Equal("09EEEE", Receive(accepted, 3));
        Send(accepted, Listener.Message(GlobalServerMsg.SERVER_ERROR_CODE, to => to.WriteInt32(20116)));
        accepted.Close();
        Wait($"{NetEventCode.on_close}");
        Assert.Equal(["12", "error 20116", "9"], heard);
        Assert.False(sock.Connected());

        using var again = Connect();
        Assert.True(sock.Connected());
    }

    [Fact]
    public void A_refused_connection_is_reported()
    {
        var port = Port;
        server.Stop();
        Assert.True(sock.Connect("127.0.0.1", port));
        Wait($"{NetEventCode.on_connect_fail}");
        Assert.False(sock.Connect("example.org", port));
    }

    [Fact]
    public void A_silent_server_is_sent_heartbeats_and_then_reported_once()
    {
        using var accepted = Connect();
        Receive(accepted, 3);
        Send(accepted, Listener.Message(GlobalServerMsg.SERVER_MSG_VERSION, to =>
            {
                foreach (var b in new[] { 0, 10, 25, 0, (int)BeatType.Beat })
                    to.WriteInt8(b);
                to.WriteString("");
                to.WriteString("");
            }));
        Wait("version");
        // The game itself stood still for a while, which must not count as silence of the server.
        now = 1000;
        sock.ProcessMessage();
        Assert.False(sock.IsNetBlock());
        for (now = 1001; now <= 1040; now++)
            sock.ProcessMessage();
        Assert.Equal("19EEEE19EEEE", Receive(accepted, 6));
        Assert.Equal(0, accepted.Available);
        Assert.Equal(["12", "version", "10"], heard);
        Assert.True(sock.IsNetBlock());
    }
}
