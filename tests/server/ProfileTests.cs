/*
 * Runs whole servers and checks levels, ranks, mottos, friendships and letters through the orders
 * that clients send. Each test, except the one that only compares game tables, starts its own
 * server, so players and cities of one test don't reach another. A client sends an order with Ask
 * or Refusal, and the test then reads the effect from the answer or from the server's data. Direct
 * reads and changes of that data run inside server.Loop.Ask, for Anna's role by way of the helper
 * Of. The steps of a test build on each other, so their order matters.
 */
using Server.World;

/// <summary>Tests of a player's level and rank, and of what other players see.</summary>
public class ProfileTests
{
    const BuildType Castle = BuildType.BUILD_TYPE_CASTLE;
    const int CastlePlot = 1;

    /// <summary>
    /// The clock starts at a fixed time, so results don't depend on when the tests run.
    /// </summary>
    static LocalServer NewServer() => new(new() { FixedTime = TestClock.Start });

    /// <summary>Reads or changes Anna's data.</summary>
    static T Of<T>(LocalServer server, Func<Role, T> ask) => server.Loop.Ask(() => ask(server.Player("Anna").Role));

    /// <summary>
    /// Raises the castle by one level with two orders: the first begins the building, the second
    /// finishes it at once. The resources come first, so the costs can't stop the order. The
    /// answers aren't checked here, so a caller has to look at the effect.
    /// </summary>
    static void RaiseCastle(LocalServer server, TestClient client, string city)
    {
        server.Loop.Ask(() => server.Player("Anna").GiveResources(100_000));
        client.Ask(BuildOperteType.Build, TestOrders.Building(Castle, CastlePlot, city));
        client.Ask(BuildOperteType.CS_BUILD_QUICK, TestOrders.FinishForFree(Castle, CastlePlot, city));
    }

    [Fact]
    public async Task Buildings_earn_prestige_and_a_new_level_allows_more()
    {
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        var city = client.City;
        // These are the limits with which a settled player begins. The land limit of 20 is
        // compared again after the rise in level.
        Assert.Equal(
            (20, 1, 0, 1),
            Of(server, role => (role.GridMaxAmount, role.CreateArmyMaxCounts, role.SubCityCount, role.PlayerCityCounts))
        );

        // Set directly, so that the 20 points for the castle make 90 + 20 = 110, which is enough
        // for level 2.
        Of(server, role => role.Prestige = 90);
        RaiseCastle(server, client, city);
        var gain = client.Answer<PrestigeGain>(ServerMsgDefine.SERVER_CUSTOMMSG_PRESTIGE);
        // For a building, the two fields that could hold coordinates carry the building type and
        // its plot instead.
        Assert.Equal(
            (ExpSouce.PRESTIGE_BUILD_LEVEL_UP, (int)Castle, CastlePlot, 20, city),
            (gain.Source, gain.XOrBuilding, gain.YOrPlace, gain.Amount, gain.City)
        );
        Assert.Equal((110, 2, 25), Of(server, role => (role.Prestige, role.Level, role.GridMaxAmount)));
    }

    /// <summary>In older worlds, the same prestige brought a lower level.</summary>
    [Fact]
    public async Task Levels_of_older_worlds_are_counted_again()
    {
        // Declared before the servers, the folder is deleted last. Both servers use it, so the
        // second one loads what the first one saved.
        using var folder = new TempFolder();
        LocalServer Start() => new(new() { FixedTime = TestClock.Start, Folder = folder.Path });
        // The block disposes of the first server before the second one opens the same folder.
        await using (var server = Start())
        {
            using var client = TestClient.Settled(server);
            // This pair doesn't fit the present rules: 1801 points are level 11, as the second
            // server finds out when it starts. The limits for land and armies must follow the new
            // level, too.
            Of(server, role => (role.Prestige, role.Level) = (1801, 4));
            server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna").ApplyLevel = 3);
        }
        await using (var server = Start())
        {
            Assert.Equal((11, 35, 2), Of(server, role => (role.Level, role.GridMaxAmount, role.CreateArmyMaxCounts)));
            // The level that the alliance asks of applicants is converted along with the players'
            // levels, here from 3 to 6.
            Assert.Equal(6, server.Loop.Ask(() => Alliances.Of(server.Player("Anna"))!.ApplyLevel));
        }
    }

    [Fact]
    public async Task A_rank_needs_a_grown_city_and_an_honour_only_exploits()
    {
        const int knight = 3;
        const int baronet = 4;
        const int none = 0;
        // This is also 0, but it stands in the first place of an answer, while "none" stands in
        // the second.
        const int refused = 0;
        const int granted = 1;
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        // The answers say whether the player has got the rank, and which rank of this kind the player has now.
        List<object> Rise(int rank)
        {
            client.Ask(NobilityOrders.CS_NOBILITY_MSG_PROMOTE, rank);
            return client.Answer(NobilityAnswers.SC_NOBILITY_MSG_PROMOTE);
        }
        // Honours have an order and an answer of their own. They share the numbers of the ranks,
        // but holding one doesn't bring the rank with the same number.
        List<object> RiseInHonour(int rank)
        {
            client.Ask(NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE, rank);
            return client.Answer(NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE);
        }

        Assert.Equal([refused, none], RiseInHonour(baronet));
        Of(server, role => role.ExploitTotal = 500L);
        // With an empty stock, the 1000 crops counted below can only be the reward for the honour.
        server.Loop.Ask(() => Purse.Stock(server.Player("Anna"), Purse.Crop).Amount = 0);
        Assert.Equal([granted, baronet], RiseInHonour(baronet));
        Assert.Equal(1000, server.Loop.Ask(() => Purse.Resource(server.Player("Anna"), Purse.Crop)));
        // The same honour isn't granted twice, although the exploits are still there.
        Assert.Equal([refused, baronet], RiseInHonour(baronet));
        Assert.Equal([refused, none], Rise(baronet));

        Assert.Equal([granted, knight], Rise(knight));
        Assert.Equal(25, Of(server, role => role.GridMaxAmount));
        Assert.Equal([refused, knight], Rise(99)); // there is no such rank
        // Two things now differ from the earlier refusal of this rank: Anna is a knight, and her
        // city has level 5.
        Of(server, role => role.Cities[0].Level = 5);
        Assert.Equal([granted, baronet], Rise(baronet));
    }

    [Fact]
    public void No_rank_asks_for_a_higher_castle_than_there_is()
    {
        // The highest castle is the last level that the building table knows. A rank that asked
        // for more could never be reached. A limit of 0 is allowed.
        var highest = GameTables
            .Get<InnerCityLevelupConfig>()
            .Rows.Where(static building => building.BuildType == BuildType.BUILD_TYPE_CASTLE)
            .Max(static building => building.Level);
        Assert.All(GameTables.Get<NobilityConf>().Rows, rank => Assert.InRange(rank.CityLevelLimit, 0, highest));
    }

    [Fact]
    public async Task Others_read_what_a_player_published()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        anna.Ask(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, "Peace");
        Assert.Empty(anna.Answer(SC_SUBMSG_PLAYER.S_C_NOTICE_CHANGE));
        // A refused motto must not replace the saved one. Bert still reads "Peace" below.
        Assert.Equal("UILordPanel035", anna.Refusal(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, new string('x', 141))); // "Your motto could not be saved."

        // The name is written in small letters on purpose: the search ignores case, and the answer
        // carries the name as Anna spells it.
        bert.Ask(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, "anna");
        var seen = bert.Answer<PlayerProfile>(SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY);
        Assert.Equal(("Anna", "Peace", 0L), (seen.Name, seen.Notice, seen.MedalCount));
        Assert.Equal(PlayerNames.NotFound, bert.Refusal(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, "Carl"));
    }

    [Fact]
    public async Task Friends_are_friends_of_each_other_and_a_blocked_player_hears_so()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        // Lists the rows of one table for all players as "owner>name in the row", sorted, so that
        // the order of players doesn't matter. "Bert>Anna" among the requests means that Bert
        // holds a request from Anna. An empty text means that nobody has a row.
        string People(string list) =>
            server.Loop.Ask(() =>
                string.Join(
                    ' ',
                    server
                        .World.Players.SelectMany(player =>
                            player.Role.Table(list).Rows.Select(row => player.Name + ">" + row.GetText("player name"))
                        )
                        .Order()
                )
            );

        Assert.Equal(
            "UIFunc_Yourself",
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Anna", Greeting = "" }
            )
        );
        // Accepting a request that was never made isn't refused, but it must not create a
        // friendship either.
        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, "Anna"));
        Assert.Equal("", People(RecordNameDefine.RECORDNAME_FRIENDS));
        Assert.Null(
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Bert", Greeting = "Hello" }
            )
        );
        // Anna can't withdraw her request. Otherwise she could repeat it without end.
        Assert.Null(anna.Refusal(FriendOrders.CS_FRIEND_DELETE_APPLY, "Bert"));
        Assert.Equal("Bert>Anna", People(RecordNameDefine.RECORDNAME_APPLYFRIENDS));
        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, "Anna"));
        // Accepting removes the request and writes one row for each of the two players.
        Assert.Equal(
            ("", "Anna>Bert Bert>Anna"),
            (People(RecordNameDefine.RECORDNAME_APPLYFRIENDS), People(RecordNameDefine.RECORDNAME_FRIENDS))
        );
        Assert.Equal(
            "UIFunc_FriendsAlready",
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Bert", Greeting = "Hello" }
            )
        );
        // Only Anna ends the friendship, yet the rows of both players must go.
        Assert.Null(anna.Refusal(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, "Bert"));
        Assert.Equal("", People(RecordNameDefine.RECORDNAME_FRIENDS));

        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_ADD_BLACKLIST, "Anna"));
        anna.Ask(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, new AskIfBlocked { Player = "Bert", PlayerId = "" });
        anna.Answer(S2CFrienMsg.S2C_MSG_IN_BLACK);
        // The request of a blocked player gets no refusal, but it isn't stored with Bert, as the
        // empty list below shows.
        Assert.Null(
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Bert", Greeting = "Please" }
            )
        );
        Assert.Equal("", People(RecordNameDefine.RECORDNAME_APPLYFRIENDS));
    }

    [Fact]
    public async Task Requests_and_letters_show_a_changed_name_and_an_answer_ends_both_requests()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        // This letter is sent before Anna changes her name, so it shows whether stored letters
        // follow the change.
        server.Loop.Ask(() =>
            Mails.Send(
                server.Player("Bert"),
                SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD,
                server.Player("Anna"),
                "To arms",
                server.Clock.Now
            )
        );
        Assert.Null(
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Bert", Greeting = "Hello" }
            )
        );
        Assert.Equal(
            "UIFunc_AskedAlready",
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Bert", Greeting = "Hello" }
            )
        );
        // Now each of the two holds an open request from the other.
        Assert.Null(
            bert.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Anna", Greeting = "Hello" }
            )
        );
        Assert.Null(anna.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, "Annabel"));
        Assert.Equal(
            ("Annabel", "Annabel"),
            server.Loop.Ask(() =>
                (
                    server.Player("Bert").Role.FriendRequests.Single().PlayerName,
                    Mails.Box(server.Player("Bert"))[^1].Sender
                )
            )
        );
        // The request is found by the new name. Accepting it also ends the request that Bert
        // himself had sent, so neither list keeps a row.
        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, "Annabel"));
        Assert.Equal(
            (0, 0),
            server.Loop.Ask(() =>
                (server.Player("Annabel").Role.FriendRequests.Count, server.Player("Bert").Role.FriendRequests.Count)
            )
        );
    }
}
