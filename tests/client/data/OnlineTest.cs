using System.Net;
using System.Net.Sockets;
using ClientNet;
using ClientTests.Net;
using Common;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Xunit;
using static ClientTests.Net.Listener;
using static ClientTests.Net.Messages;

namespace ClientTests.Data;

/// <summary>Base class of tests with a player in the game. A socket plays the part of the server.</summary>
public abstract class OnlineTest : GameTest
{
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly Socket line;
    long sent;

    protected OnlineTest()
    {
        StartGame();
        server.Start();
        Helper.Net.Connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        line = server.AcceptSocket();
        SendToClient([
            .. Golden
                .Steps.Where(step => step is { FromServer: true, Number: > 1 and <= 10 })
                .Select(step => step.Message),
        ]);
    }

    public override void Dispose()
    {
        Helper.Net.Disconnect();
        line.Dispose();
        server.Dispose();
        base.Dispose();
    }

    protected void SendToClient(params byte[][] messages)
    {
        foreach (var message in messages)
            sent += line.Send(new FrameDecoder(0).Encode(message));
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    Steps(1);
                    return Helper.Net.Traffic.Handled == sent;
                },
                TimeSpan.FromSeconds(60)
            )
        );
    }

    protected static byte[] Custom(int id, params object[] values) => Message(GlobalServerMsg.SERVER_CUSTOM, to =>
        {
            object[] all = [id, .. values];
            to.WriteInt16(all.Length);
            foreach (var value in all)
            {
                to.WriteInt8(value is int ? VarType.VT_INT : VarType.VT_STRING);
                if (value is int number)
                    to.WriteInt32(number);
                else
                    to.WriteString((string)value);
            }
        });
}
