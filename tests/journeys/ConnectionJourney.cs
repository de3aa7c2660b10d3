using System.Text;
using ClientNet;
using Ordovan.Core.Net;
using Ordovan.GameLogic.Net;
using Ordovan.Launch.Utils;

/// <summary>
/// Tests that players get from the server list into the game, and back into it after the connection was lost.
/// </summary>
public sealed class ConnectionJourney : ServerJourney
{
    public ConnectionJourney()
        : base(new LocalServer(new() { FixedTime = Noon })) => Until(() => In(SceneType.LoginScene));

    void Until(Func<bool> reached) => Player.Until(reached, "The expected state was not reached");

    static GameSceneObj? PlayerObject => Helper.Net.GetCurrentPlayer();
    static bool IsReconnecting => API.Connect.Block.IsReconnecting;

    /// <summary>Requests the server list, and connects to the first server.</summary>
    void Connect()
    {
        using var web = new HttpClient();
        Config.SetUpdateGuideInfo(web.GetStringAsync($"{Server.HttpAddress}/1.0.0/Config/Config_Android.xml").Result);
        var answered = false;
        var servers = ServerStateManager.GetInstance();
        servers.RequestServerState(() => answered = true);
        Until(() => answered);
        var first = servers.serverList.Values.First();
        Assert.Equal("S1 Ordovan", first.Name);
        Assert.True(API.Connect.Gateway.ConnectToGateway(first.IP, first.Port, "anna", "secret"));
    }

    /// <summary>Gives a new account a role, a province and a main city.</summary>
    void Begin(string name)
    {
        Connect();
        Until(() => In(SceneType.CreatScene));
        Newcomer.WaitForForm(Player);
        const int portrait = 1001;
        Assert.True(Helper.Net.CreateRole(VarStores.Of(0, new WideText(name), portrait)));
        Until(() => PlayerObject != null);
        Assert.True(Helper.Net.Send(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, TestClient.Province));
        Until(() => API.Role.IsMainCityExist);
        // A second later, the land around the city belongs to the player.
        Player.Wait(2);
    }

    /// <summary>
    /// Returns the properties and tables of the client's player as text. Stocks are left out, because they grow every
    /// minute.
    /// </summary>
    static string DescribePlayer()
    {
        var text = new StringBuilder();
        foreach (var property in Schema.Properties(Schema.PlayerOwner).Fields)
        {
            var value = "";
            if (PlayerObject!.QueryPropString(property.Name, ref value))
                text.Append(property.Name).Append('=').Append(value).Append('\n');
        }
        foreach (var layout in Schema.Records.Where(static layout => layout.Name != "resource_rec"))
        {
            var record = PlayerObject!.GetRecord(layout.Name);
            for (var row = 0; row < record?.GetRowCount(); row++)
            {
                text.Append(layout.Name);
                for (var column = 0; column < record.GetColcount(); column++)
                    text.Append(' ').Append(record.GetRow(row)!.GetString(column));
                text.Append('\n');
            }
        }
        return text.ToString();
    }

    [Fact]
    public void A_new_player_founds_a_city_and_sees_it()
    {
        // A listener that was added before the player existed must be called, too.
        var heard = "";
        API.Role.BindProp(RolePropertyManager.NAME, () => heard = API.Role.Name);
        Begin("Anna");
        Assert.Equal("Anna", heard);
        const int uidColumn = 3;
        var uid = "";
        Assert.True(PlayerObject!.QueryPropString("MainCityUID", ref uid));
        Assert.Equal("Anna", API.Role.Name);
        Assert.Equal(uid, PlayerObject.GetRecord("city_rec")!.GetRow(0)!.GetString(uidColumn));
        object? city = null;
        API.Recived.CreateVirtualObject(uid, (_, seen) => city = seen);
        Until(() => city != null);
    }

    /// <summary>
    /// Breaks the connection during the game. The new connection breaks as well, after the given number of messages.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)] // the server's first message
    [InlineData(4)] // the list of roles
    [InlineData(6)] // the player
    [InlineData(7)] // a record
    public void A_broken_connection_is_mended_and_the_world_is_the_same(int messages)
    {
        Begin("Anna");
        var dataBefore = DescribePlayer();
        Server.Game.Faults.Clear();
        Server.Game.Faults.CutAfterMessages(messages);
        Helper.Net.Disconnect();
        Assert.True(IsReconnecting);
        Until(() => !IsReconnecting);
        Assert.True(Helper.Net.Connected());
        Assert.Equal(dataBefore, DescribePlayer());
    }

    /// <summary>
    /// An open window must be told of everything that changed while the connection was broken, and repeat its requests.
    /// </summary>
    [Fact]
    public void Subscribers_are_told_of_all_changes_after_a_reconnect()
    {
        Begin("Anna");
        var subscriptions = new Subscriptions();
        var cities = new CityRecord();
        var toldExploit = 0;
        var changesOfName = 0;
        var requests = 0;
        subscriptions.Follow(RolePropertyManager.EXPLOITCUR, () => toldExploit = API.Role.ExploitCur);
        subscriptions.Follow(RolePropertyManager.NAME, () => changesOfName++);
        subscriptions.Keep(cities);
        subscriptions.Request(() => requests++);
        Assert.Single(cities.Data);

        Helper.Net.Disconnect();
        const int exploit = 777;
        Server.Loop.Ask(() => Anna.Role.ExploitCur = exploit);
        Until(() => !IsReconnecting);
        Player.Wait(0.1);
        Assert.Equal((exploit, 0, 2), (toldExploit, changesOfName, requests));
        Assert.Single(cities.Data);

        subscriptions.End();
        API.Role.CatchUp();
        API.Role.Back.Raise();
        Assert.Empty(cities.Data);
        Assert.Equal(2, requests);
    }

    [Fact]
    public void A_server_that_refuses_for_some_seconds_is_tried_again()
    {
        Begin("Anna");
        var server = NetServerInfo.GetCurrentServer();
        var port = server.iPort;
        const int closedPort = 1;
        server.iPort = closedPort;
        Helper.Net.Disconnect();
        Player.Wait(7);
        server.iPort = port;
        Until(() => !IsReconnecting);
        Assert.True(Helper.Net.Connected());
        Assert.Equal(SceneType.MainScene, API.Scene.CurSceneType);

        // If the player goes back to the login screen during a reconnect, the reconnect must not log them in.
        Helper.Net.Disconnect();
        Assert.True(IsReconnecting);
        API.Scene.GoBackLogin();
        for (var second = 0; second < 7; second++)
            GameLoop.Step(1);
        Assert.False(IsReconnecting || Helper.Net.Connected());
    }

    /// <summary>
    /// The player logs in on another computer, and then here again, without having confirmed the message about the other
    /// login.
    /// </summary>
    [Fact]
    public void A_player_who_returns_after_a_login_elsewhere_is_reconnected_as_before()
    {
        Begin("Anna");
        using (TestClient.Back(Server))
            Until(() => !Helper.Net.Connected());
        Player.Until("MessagePanel");
        var reason = TextOf("MessagePanel/hideNode/Bg/content");
        // Nothing else may replace the message, for example an update that is offered at this moment.
        API.CommonUI.ShowMsgBox("Another message");
        Assert.Equal(reason, TextOf("MessagePanel/hideNode/Bg/content"));
        API.Scene.GoBackLogin();
        Connect();
        Until(() => In(SceneType.MainScene) && PlayerObject != null);
        Helper.Net.Disconnect();
        Assert.True(IsReconnecting, "The broken connection is not restored");
    }

    [Fact]
    public void A_login_that_breaks_off_can_be_tried_again()
    {
        Begin("Anna");
        var dataBefore = DescribePlayer();
        for (var messages = 0; messages <= 5; messages++)
        {
            API.Scene.GoBackLogin();
            Assert.False(Helper.Net.Connected());
            Server.Game.Faults.Clear();
            Server.Game.Faults.CutAfterMessages(messages);
            Connect();
            Until(Helper.Net.Connected);
            Until(() => !Helper.Net.Connected());
            Assert.Equal(SceneType.LoginScene, API.Scene.CurSceneType);
        }
        Connect();
        Until(() => In(SceneType.MainScene));
        // The scene opens before all of the player's data has arrived.
        Until(() => PlayerObject != null && DescribePlayer() == dataBefore);
    }
}
