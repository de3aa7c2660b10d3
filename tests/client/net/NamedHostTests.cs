using System.Net;
using ClientNet;
using Xunit;

namespace ClientTests.Net;

/// <summary>Tests of a server that the player has entered by its address.</summary>
public sealed class NamedHostTests : ClientTest
{
    public override void Dispose()
    {
        NamedHost.Name = "";
        NamedHost.Port = 0;
        base.Dispose();
    }

    [Theory]
    [InlineData("203.0.113.7", "192.168.1.20", "203.0.113.7")] // through a router
    [InlineData("203.0.113.7", "203.0.113.9", "203.0.113.9")] // another public address
    [InlineData("192.168.1.20", "192.168.1.21", "192.168.1.21")] // the same network
    [InlineData("", "127.0.0.1", "127.0.0.1")]
    public async Task A_server_behind_a_router_is_reached_where_the_player_looked_for_it(
        string named,
        string announced,
        string reached
    )
    {
        NamedHost.Name = named;
        Assert.Equal(
            new(IPAddress.Parse(reached), 8701),
            await NamedHost.FindReachable(new IPEndPoint(IPAddress.Parse(announced), 8701))
        );
        Assert.Equal($"http://{reached}:8700/rank", NamedHost.FindReachable($"http://{announced}:8700/rank"));
    }

    /// <summary>Several servers can run behind the same router. Then only their ports differ.</summary>
    [Fact]
    public void Servers_at_other_ports_share_neither_files_nor_passwords()
    {
        NamedHost.Name = "203.0.113.7";
        Assert.NotEqual(At(8700), At(8710));

        static (string, string) At(int port)
        {
            NamedHost.Port = port;
            return (NamedHost.Folder, Ordovan.GameLogic.Service.LoginDataManager.KeyPassword);
        }
    }
}
