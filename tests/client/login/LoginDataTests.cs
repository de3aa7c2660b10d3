/*
 * Checks how LoginDataManager picks a server and restores the account that was saved last.
 * SetServers fills the shared server list, and LoadCookieInfo then chooses from that list and the
 * saved data. The order matters: the list must be filled before loading, and changes survive a
 * reload only after SaveAccountInfoByCookie.
 */
using Ordovan.Core.Helpers;
using Ordovan.Core.Net;
using Ordovan.GameLogic.Service;
using Xunit;

namespace ClientTests;

/// <summary>Tests of what the client remembers about its player from one start to the next.</summary>
public sealed class LoginDataTests : GameTest
{
    public LoginDataTests() => Helper.Create();

    static LoginDataManager Login => LoginDataManager.Instance;

    /// <summary>Fills the server list. Each text holds id, name, number and mark, as in "12 North 3 best".</summary>
    static void SetServers(params string[] servers)
    {
        // The list belongs to a shared instance, so it is cleared before new servers are added.
        var list = ServerStateManager.GetInstance().serverList;
        list.Clear();
        foreach (var server in servers)
        {
            var parts = server.Split(' ');
            list[server] = new()
            {
                ID = parts[0],
                Name = parts[1],
                No = int.Parse(parts[2]),
                IP = parts[1],
                Port = 4000,
                Recommend = parts.Length > 3 ? ServerStyle.Recommend : ServerStyle.Normal,
            };
        }
    }

    /// <summary>
    /// Recommended servers come before others, even with a lower number: 2 beats 9 in the second
    /// case. Among equals the higher number wins, and at a tie the later server, as with B in the
    /// first case.
    /// </summary>
    [Theory]
    [InlineData("B", "1 A 5 best", "2 B 5 best", "3 C 9")]
    [InlineData("A", "1 A 2 best", "2 B 9")]
    [InlineData("C", "1 A 2", "2 B 9", "3 C 9", "4 D 1")]
    [InlineData("")]
    public void A_new_player_gets_the_newest_recommended_server(string chosen, params string[] servers)
    {
        SetServers(servers);
        Login.LoadCookieInfo();
        Assert.Equal(chosen, Login.strLastLoginSvrName);
    }

    [Fact]
    public void Account_and_servers_are_remembered_and_the_password_is_in_no_file()
    {
        SetServers("12 North 1", "7 East 2");
        Login.LoadCookieInfo();
        Login.ChangeAccount("alice", "open sesame");
        Login.InsertLastLoginSvrId("7", "East");
        Login.InsertLastLoginSvrId("12", "North");
        Login.SaveAccountInfoByCookie();

        Login.ChangeAccount("bob", password: "");
        // An empty password leaves the current one in place, but the servers of the previous
        // account are dropped. Bob is never saved, so loading brings Alice back.
        Assert.Equal(("open sesame", 0), (Login.strCurrentPassword, Login.LastSvrIDList.Count));
        Login.LoadCookieInfo();
        Assert.Equal(
            ("alice", "open sesame", "North"),
            (Login.strCurrentUserName, Login.strCurrentPassword, Login.strLastLoginSvrName)
        );
        // The server used last comes first, although 7 was inserted before 12.
        Assert.Equal(["12", "7"], Login.LastSvrIDList);
        Assert.All(Directory.EnumerateFiles(UserFolder, "*", SearchOption.AllDirectories), file =>
            Assert.DoesNotContain("sesame", File.ReadAllText(file))
        );

        // A server with a different name is a different server, even if its id is the same.
        SetServers("12 South 1", "7 East 2");
        Login.LoadCookieInfo();
        // The saved 12 North no longer matches 12 South, so the next remembered server is taken.
        Assert.Equal("East", Login.strLastLoginSvrName);
    }
}
