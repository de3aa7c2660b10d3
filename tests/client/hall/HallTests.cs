/*
 * Checks the link to the hall, with a local HttpListener in the hall's role, and the rule for when
 * a new day starts. The helper gets its login data and port as arguments, connects as a websocket
 * and sends its commands as JSON.
 */
using System.Net;
using System.Text;
using ClientTests.Platform;
using Common;
using Ordovan.Core.Helpers;
using Xunit;

namespace ClientTests.Hall;

public sealed class HallTests : GameTest
{
    /// <summary>A midnight on the hall's clock, in seconds since 1970.</summary>
    const long HallsMidnight = 1_699_977_600;

    [Fact]
    public async Task The_game_reports_to_the_hall_and_follows_its_window_commands()
    {
        using var listener = new HttpListener();
        var port = FreePort.Find();
        listener.Prefixes.Add($"http://localhost:{port}/");
        listener.Start();
        var hall = new QQMsgHelper(["game", "id=anna", "key=k", "pfkey=p", $"port={port}"]);
        Assert.Equal(("anna", "k", "p"), (hall.openID, hall.openKey, hall.pfkey));
        hall.OnSystemLoad();
        var request = await listener.GetContextAsync();
        Assert.Equal("/websocket/anna", request.Request.Url!.AbsolutePath);
        var socket = (await request.AcceptWebSocketAsync(null)).WebSocket;
        var message = new byte[1000];
        // The read is started before anything is sent and ends the loop below when the first
        // command arrives. Later repeats are left unread.
        var received = socket.ReceiveAsync(message, default);
        // The game sends nothing before it knows about the connection, so repeat the command.
        while (!received.IsCompleted)
        {
            hall.OpenPayUrl("goods");
            await Task.WhenAny(received, Task.Delay(20));
        }
        Assert.Equal("""{"cmd":"pay","param":"goods"}""", Encoding.UTF8.GetString(message, 0, (await received).Count));
        hall.OnSystemDestroy();
    }

    /// <summary>
    /// HallsMidnight is 16:00 in UTC, so the hall's day runs eight hours ahead of it. One second
    /// can separate two days, while 86399 seconds after midnight is still the same day.
    /// </summary>
    [Theory]
    [InlineData(0, 1_700_000_000, true)]
    [InlineData(HallsMidnight - 1, HallsMidnight, true)]
    [InlineData(HallsMidnight, HallsMidnight + 86399, false)]
    public void A_new_day_begins_at_the_halls_own_midnight(long lastTime, long now, bool isNew) =>
        Assert.Equal(isNew, HallDays.IsNew(lastTime, now));
}
