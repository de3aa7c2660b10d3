using System.Net;
using System.Net.WebSockets;
using System.Text;
using Common;
using Engine;
using Ordovan.Core.Helpers;
using Xunit;

namespace ClientTests.Hall;

public sealed class HallTests : GameTest
{
    [Fact]
    public async Task The_game_reports_to_the_hall_and_follows_its_window_commands()
    {
        using var listener = new HttpListener();
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            var port = ((IPEndPoint)free.LocalEndpoint).Port;
            listener.Prefixes.Add($"http://localhost:{port}/");
            free.Stop();
            listener.Start();
            var hall = new QQMsgHelper(["game", "id=anna", "key=k", "pfkey=p", $"port={port}"]);
            Assert.Equal(("anna", "k", "p"), (hall.openID, hall.openKey, hall.pfkey));
            hall.OnSystemLoad();
            var asked = await listener.GetContextAsync();
            Assert.Equal("/websocket/anna", asked.Request.Url!.AbsolutePath);
            var link = (await asked.AcceptWebSocketAsync(null)).WebSocket;
            var message = new byte[1000];
            var heard = link.ReceiveAsync(message, default);
            // The game sends nothing before it knows about the connection, so repeat the command.
            while (!heard.IsCompleted)
            {
                hall.OpenPayUrl("goods");
                await Task.WhenAny(heard, Task.Delay(20));
            }
            Assert.Equal("""{"cmd":"pay","param":"goods"}""", Encoding.UTF8.GetString(message, 0, (await heard).Count));
            hall.OnSystemDestroy();
        }
    }

    [Theory]
    [InlineData(0, 1_700_000_000, true)]
    [InlineData(1_699_977_600 - 1, 1_699_977_600, true)] // midnight on the hall's clock
    [InlineData(1_699_977_600, 1_699_977_600 + 86399, false)]
    public void A_new_day_begins_at_the_halls_own_midnight(long taken, long now, bool isNew) =>
        Assert.Equal(isNew, HallDays.IsNew(taken, now));
}
