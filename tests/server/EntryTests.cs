/*
 * Plays clients, strangers and browsers against a running server, to check who gets in, who is
 * refused with which error, and who is disconnected. The tests start their own server, talk to it
 * through a TestClient or a bare socket, and look at or change its state through server.Loop.Ask,
 * which runs the code on the server's loop. Sending does not wait for the server, so a test reads
 * an answer before it relies on the effect of a message. Where the server should close a
 * connection, IsTurnedAway reads until the end. Limits on time before the login run in real time,
 * while game time only moves with server.Clock.
 */
using System.Net.Sockets;
using System.Text;
using Server.Wire;

/// <summary>Tests of the way from the first connection to a main city, over real sockets.</summary>
public class EntryTests
{
    /// <summary>
    /// Two servers that get the same folder one after the other stand for a restart. Tests that
    /// need no restart pass no folder.
    /// </summary>
    static LocalServer NewServer(string? folder = null) =>
        new(new ServerOptions { FixedTime = TestClock.Start, Folder = folder });

    [Fact]
    public async Task A_new_player_gets_a_city_that_is_there_after_a_restart()
    {
        using var folder = new TempFolder();
        string city;
        // The block ends with the server closed, so that the next one can open the same folder and
        // find what was saved.
        await using (var server = NewServer(folder.Path))
        {
            using var client = TestClient.Settled(server);
            city = client.City;
            client.Ask(CitySyncOrders.Whole, city);
            Assert.Equal([city, "CityNpc"], client.Answer(CitySyncAnswers.Shown)[..2]);
        }
        await using (var server = NewServer(folder.Path))
        {
            using var client = new TestClient(server);
            // The account was made in small letters. Finding its one role shows that capitals lead
            // to the same account and not to a new, empty one.
            client.Login("ANNA", "secret");
            Assert.Equal(1, client.CountRoles());
            client.ChooseRole("Anna");
            client.Until(GlobalServerMsg.SERVER_ADD_OBJECT);
            // Choosing a province is a step for new players. Anna has her city already, so the
            // answer must say so, and her main city must stay the one from before the restart.
            client.Ask(CS_CreateRole.CS_SUB_MSG_SET_BORN_AREA, TestClient.Province);
            Assert.Equal(
                [(int)ChooseProvinceResult.CREATE_ROLE_EXIST_MAIN_CITY],
                client.Answer(SC_CreateRole.SC_SUB_MSG_SET_BORN_AREA)
            );
            Assert.Equal(city, server.Loop.Ask(() => server.Player("Anna").Role.MainCityUID));
        }
    }

    /// <summary>A server may have old nations on one day, and none on the next.</summary>
    [Fact]
    public async Task A_player_without_a_nation_chooses_a_province_once_the_server_has_none()
    {
        using var folder = new TempFolder();
        // The three servers below share one folder and differ only in their extra parts, so the
        // players live on while the rules around them change.
        LocalServer Open(params SWITCH_UPDATA_MODULE[] parts) =>
            new(
                new()
                {
                    FixedTime = TestClock.Start,
                    Folder = folder.Path,
                    ExtraParts = parts,
                }
            );
        await using (var server = Open())
            TestClient.Settled(server, "Bert").Dispose();
        await using (var server = Open(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_MODULE))
        {
            using var bert = TestClient.Back(server, "Bert");
            // Accepted, this order takes the main city of Bert off the map. He is then a player
            // who still has to choose where to live when the next server starts.
            Assert.Null(bert.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_SELECT_BORN_REGION));
            // Makes the role directly in the rules, without the steps of a client, so that Anna
            // exists without having chosen anything.
            server.Loop.Ask(() => server.Rules.NewRole(server.World, "anna", "Anna", portrait: 1));
            await server.Accounts.Check("anna", "secret");
            using var anna = TestClient.Back(server);
            anna.Answer(SC_CreateRole.SC_SUB_MSG_CREATE_ROLE_SUCCESS);
        }
        await using (var server = Open())
        {
            // Bert's reason for having no city must still be that he is choosing a new region,
            // although the server changed its parts in between.
            Assert.Equal(
                LostCityReasonType.LOST_REASON_SELECT_BORN,
                server.Loop.Ask(() => server.Player("Bert").Role.LostCityReason)
            );
            using var anna = TestClient.Back(server);
            // Anna still has no nation. Her client must nevertheless get the message that follows
            // the creation of a role, as it leads her on to the choice of a province.
            Assert.Equal("", server.Loop.Ask(() => server.Player("Anna").Role.CreateRoleCountryNew));
            anna.Answer(SC_CreateRole.SC_SUB_MSG_CREATE_ROLE_SUCCESS);
        }
    }

    /// <summary>
    /// The account "anna" exists with the password "secret", and the names in the test's body are
    /// taken. A name counts as taken if it looks like one of those: in "VVolf" two V stand for the
    /// W of "Wolf". Names with forbidden or misleading characters are bad whether or not they
    /// resemble another.
    /// </summary>
    [Theory]
    [InlineData("anna", "other", "", EnumErrorCode.GS_LOGIN_PASSWORD_ERROR)]
    [InlineData("", "secret", "", EnumErrorCode.GS_LOGIN_PASSWORD_ERROR)]
    [InlineData("bert", "x", "Anna", EnumErrorCode.GS_NAME_TAKEN)]
    [InlineData("bert", "x", "a;b", EnumErrorCode.GS_BAD_NAME)] // would break texts that are split at this character
    [InlineData("bert", "x", "", EnumErrorCode.GS_BAD_NAME)]
    [InlineData("bert", "x", "\u0410nna", EnumErrorCode.GS_NAME_TAKEN)] // a Cyrillic letter that looks the same
    [InlineData("bert", "x", "Bi1Io", EnumErrorCode.GS_NAME_TAKEN)] // looks like "BillO", who exists already
    [InlineData("bert", "x", "\u0412\u0418\u041A\u0422\u041E\u0420", EnumErrorCode.GS_NAME_TAKEN)] // Viktor, in capitals
    [InlineData("bert", "x", "Ri\u0441\u04BBar\u0501", EnumErrorCode.GS_NAME_TAKEN)] // drawn just like "Richard"
    [InlineData("bert", "x", "VVolf", EnumErrorCode.GS_NAME_TAKEN)]
    [InlineData("bert", "x", "\u03BD\u1E7Folf.", EnumErrorCode.GS_NAME_TAKEN)] // the same in Greek, with a dot below
    [InlineData("bert", "x", "Anna\u0E3A", EnumErrorCode.GS_NAME_TAKEN)] // a Thai dot below, hardly visible
    [InlineData("bert", "x", "\uF9E1", EnumErrorCode.GS_BAD_NAME)] // an old sign for Li
    [InlineData("bert", "x", "\u0639\u064B\u064B\u064B\u064B\u064B", EnumErrorCode.GS_BAD_NAME)] // a pile of accents that covers the name above
    [InlineData("bert", "x", "An\u200Bna", EnumErrorCode.GS_BAD_NAME)] // an invisible character
    [InlineData("bert", "x", "\u200C\u0639\u0644\u06CC", EnumErrorCode.GS_BAD_NAME)] // a Persian half-space where it separates nothing
    [InlineData("bert", "x", "\u0639\u0644\u064A \u0631\u0636\u0627", EnumErrorCode.GS_NAME_TAKEN)] // Ali Reza, typed in Arabic
    [InlineData("bert", "x", "\u0639\u064E\u0644\u06CC\u0631\u200C\u0636\u0640\u0627", EnumErrorCode.GS_NAME_TAKEN)]
    [InlineData("bert", "x", "Sixteen of signs", EnumErrorCode.GS_BAD_NAME)]
    public async Task A_refusal_names_its_reason(string account, string password, string role, EnumErrorCode code)
    {
        await using var server = NewServer();
        TestClient.Settled(server).Dispose();
        foreach (var other in new string[] { "Bill0", "Wolf", "Richard", "\u0412\u0438\u043A\u0442\u043E\u0440" })
            TestClient.Settled(server, other).Dispose();
        TestClient.Settled(server, "\u0639\u0644\u06CC\u200C\u0631\u0636\u0627").Dispose();
        using var client = new TestClient(server);
        client.Login(account, password);
        // After a failed login there is no account for which a role could be made, so the login's
        // own error is the one to check.
        if (code != EnumErrorCode.GS_LOGIN_PASSWORD_ERROR)
            client.CreateRole(role);
        Assert.Equal(code, client.NextError());
    }

    /// <summary>
    /// In Turkish, ı becomes I, and i becomes İ. The usual rules for capitals pair i with I, so
    /// they would take "inci" and "İNCİ" for two accounts.
    /// </summary>
    [Theory]
    [InlineData("ışık", "IŞIK")]
    [InlineData("inci", "İNCİ")]
    public async Task An_account_is_the_same_in_Turkish_capitals(string begun, string typed)
    {
        await using var server = NewServer();
        using (var client = new TestClient(server))
        {
            client.Login(begun, "secret");
            // The first login makes an account without roles. A count of 1 after the second login
            // therefore proves that it found this account, as a new one would have 0.
            Assert.Equal(0, client.CountRoles());
            client.CreateRole("Anna");
            Assert.Equal(1, client.CountRoles());
        }
        using var again = new TestClient(server);
        again.Login(typed, "secret");
        Assert.Equal(1, again.CountRoles());
    }

    /// <summary>
    /// The game's own client never sends names of thousands of letters. The server must answer them with the same error
    /// as other bad names.
    /// </summary>
    [Fact]
    public async Task Names_without_an_end_are_refused_like_others()
    {
        var endless = new string('x', 10_000);
        await using var server = NewServer();
        using var client = new TestClient(server);
        // The first pair fails at the login, the second only at the role. Both use the same
        // connection, so the first refusal must not close it.
        foreach (var (account, role) in new (string, string?)[] { (endless, null), ("bert", endless) })
        {
            client.Login(account, "secret");
            if (role is not null)
                client.CreateRole(role);
            Assert.Equal(EnumErrorCode.GS_BAD_NAME, client.NextError());
        }
        // Neither attempt may leave a player behind.
        Assert.Empty(server.Loop.Ask(() => server.World.Players.ToList()));
    }

    [Fact]
    public async Task Two_clients_play_side_by_side_and_one_role_plays_once()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Assert.NotEqual(anna.City, bert.City);
        using var again = new TestClient(server);
        again.Login("anna", "secret");
        again.ChooseRole("Anna");
        // The second client must be in the world before the first one is checked. The first gets
        // an error code and then the end of its connection, for which Next returns null.
        again.Until(GlobalServerMsg.SERVER_ADD_OBJECT);
        anna.Until(GlobalServerMsg.SERVER_ERROR_CODE);
        Assert.Null(anna.Next());

        // The replaced client can still send, but not come back.
        var port = anna.Port;
        anna.ChooseRole("Anna");
        anna.Dispose();
        // Waits until the server has let go of the old connection. Only then is the late attempt
        // to choose the role surely over, and the check that the new client still plays means
        // something.
        SpinWait.SpinUntil(() => server.Game.ConnectionFrom(port) is null);
        again.AssertAccepted();
    }

    [Fact]
    public async Task A_client_that_never_reads_its_answers_is_disconnected()
    {
        const int bigAnswer = 9999; // the number of an order that only this test uses
        const int enough = 1000;
        await using var server = NewServer();
        using var client = TestClient.Settled(server);
        // Each answer holds 30,000 characters, so 1000 orders ask for 30 million. Somewhere on the
        // way the server must give up on a client that takes none of them.
        server.Loop.Ask(() =>
            server.Router.On(bigAnswer, static (session, _) => session.Reply(bigAnswer, new string('x', 30_000)))
        );
        for (var i = 0; i < enough; i++)
            client.Ask(bigAnswer);
        // The client is the only one, so no sessions left means that it was disconnected. The
        // count is read on the server's loop, and the wait is in real time.
        Assert.True(
            SpinWait.SpinUntil(() => server.Loop.Ask(() => server.Sessions.Count) == 0, TimeSpan.FromSeconds(60))
        );
    }

    /// <summary>
    /// A client that sends requests without end, and never reads the answers, must not fill the server's memory. It can
    /// do so even without a login.
    /// </summary>
    [Fact]
    public async Task A_web_client_that_never_reads_its_answers_is_disconnected()
    {
        // Each request has 36 bytes, so the loop sends at most 7.2 million of them.
        const int enough = 200_000;
        await using var server = NewServer();
        using var socket = new TcpClient("127.0.0.1", server.Http.Port);
        var question = "GET /shop_item_full.xml HTTP/1.1\r\n\r\n"u8.ToArray();
        // Writing fails once the server has closed the connection, and that ends the loop early.
        // If all requests could be sent, no exception would come and the test would fail.
        Assert.Throws<IOException>(() =>
        {
            for (var i = 0; i < enough; i++)
                socket.GetStream().Write(question);
        });
    }

    [Fact]
    public async Task Large_messages_before_the_login_are_refused()
    {
        await using var server = NewServer();
        using var stranger = new TestClient(server);
        // These are 32,768 bytes from a client that has not logged in.
        stranger.Send(new byte[1 << 15]);
        Assert.True(IsTurnedAway(stranger));
    }

    /// <summary>Otherwise any web page could change the world of a player who reads it, through the browser.</summary>
    [Theory]
    [InlineData("POST / HTTP/1.1\r\n\r\n")]
    [InlineData("\u0016\u0003\u0001")] // https
    public async Task Messages_inside_a_web_request_are_refused(string beginning)
    {
        await using var server = NewServer();
        using var page = new TestClient(server);
        // A valid login follows on the same connection. A server that skipped the unknown
        // beginning and went on reading would carry it out, as if the browser were a player.
        page.Send(Encoding.ASCII.GetBytes(beginning));
        page.Login("eve", "secret");
        Assert.True(IsTurnedAway(page));
    }

    /// <summary>Without the limit, one address could fill the land with unused cities within minutes.</summary>
    [Fact]
    public async Task New_accounts_from_one_address_are_limited_each_hour()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        const string address = "192.0.2.7";
        const string otherAddress = "192.0.2.8";
        bool IsAdmitted(string account, string from) =>
            server.Loop.Ask(() => server.Accounts.TryAdmit(account, System.Net.IPAddress.Parse(from)));
        // Each account asks twice, and the second time must not count as another new one.
        // Otherwise the limit would be reached after half of the loop.
        for (var i = 0; i < Accounts.MaxNewPerHour; i++)
            Assert.True(IsAdmitted($"bert{i}", address) && IsAdmitted($"bert{i}", address));
        Assert.False(IsAdmitted("carl", address));
        // The limit only concerns new accounts from that one address: Anna, who exists already,
        // still gets in from there, and Carl gets in from elsewhere.
        Assert.True(IsAdmitted("ANNA", address) && IsAdmitted("carl", otherAddress));
        server.Clock.Advance(Hour);
        Assert.True(IsAdmitted("carl", address));
    }

    /// <summary>Otherwise strangers could fill the server with connections on which they send next to nothing.</summary>
    [Fact]
    public async Task A_client_that_never_logs_in_is_disconnected()
    {
        await using var server = NewServer();
        // Set before the client connects, and counted in real time, so the test takes about a
        // second.
        server.Game.MaxTimeBeforeLogin = TimeSpan.FromSeconds(1);
        using var stranger = new TestClient(server);
        // A sign of life is not a login, so it must not keep the connection open.
        stranger.Send([GlobalClineMsgId.CLIENT_BEAT]);
        Assert.True(IsTurnedAway(stranger));
    }

    /// <summary>Without the limit, passwords could be guessed over many connections at once.</summary>
    [Fact]
    public async Task Wrong_passwords_only_slow_down_logins_from_the_same_address()
    {
        if (!OperatingSystem.IsLinux())
            return;
        await using var server = NewServer();
        TestClient.Settled(server).Dispose();
        // The guessers come from a second address of this machine. Anna logs in from the usual
        // one, while their 50 attempts may still be waiting.
        var guessers = Enumerable.Range(0, 50).Select(_ => new TestClient(server, from: "127.0.0.2")).ToList();
        guessers.ForEach(static guesser => guesser.Login("anna", "other"));
        // This must succeed although the same account is under attack, because guesses from
        // elsewhere must not lock out its owner.
        TestClient.Back(server).Dispose();
        // At least one guess is answered, which shows that they reach the password check. More
        // than 20 answers out of 50 would mean that they are not held back.
        Assert.InRange(guessers.Count(IsAnswered), 1, 20);
        guessers.ForEach(static guesser => guesser.Dispose());

        // Guesses that end with a closed connection or without the expected message count as not
        // answered.
        static bool IsAnswered(TestClient guesser)
        {
            try
            {
                return guesser.NextError() == EnumErrorCode.GS_LOGIN_PASSWORD_ERROR;
            }
            catch (Exception e) when (e is InvalidOperationException or IOException)
            {
                return false;
            }
        }
    }

    /// <summary>A partner who accepts all tickets, because checking a password takes a while.</summary>
    sealed class TrustingPartner : IPartner
    {
        /// <summary>
        /// Ignores the claimed name and answers at once. The clients below send the same ticket, so
        /// they get equal accounts.
        /// </summary>
        public Task<PartnerAccount?> Owner(string ticket, string claimed) =>
            Task.FromResult<PartnerAccount?>(new(ticket, Number: 1));
    }

    /// <summary>
    /// One computer must not fill the server, but all players behind a router must get in. Besides their connection to
    /// the game, which logs in, each of them has others that don't, such as those to the web server.
    /// </summary>
    [Fact]
    public async Task Connections_from_one_address_are_limited_more_strictly_without_logins()
    {
        await using var server = new LocalServer(
            new() { FixedTime = TestClock.Start, Partner = new TrustingPartner() }
        );
        var clients = new List<TestClient>();
        while (clients.Count < Server.Hosts.Host.MaxStrangersPerAddress)
            Connect();
        Assert.True(IsFull());

        // Clients that have logged in are no longer strangers, which makes room for more
        // connections from the same address.
        clients.ForEach(LogIn);
        // Every second further client logs in: the one that makes the count odd stays a stranger,
        // the next does not. This keeps strangers below their own limit, so that the limit on all
        // connections is the one that is reached.
        while (clients.Count < Server.Hosts.Host.MaxPerAddress)
        {
            Connect();
            if (clients.Count % 2 == 0)
                LogIn(clients[^1]);
        }
        Assert.True(IsFull());
        clients.ForEach(static client => client.Dispose());

        void Connect()
        {
            clients.Add(new(server));
            // The version arrives once the server has taken the connection. Without this wait, the
            // next client could be judged before this one is counted.
            clients[^1].Until(GlobalServerMsg.SERVER_MSG_VERSION);
        }

        static void LogIn(TestClient client)
        {
            client.Login("", "", ticket: "ticket", LoginWay.Ticket);
            // The number of roles does not matter here. Asking for it waits until the login is
            // done, so that the client no longer counts as a stranger.
            client.CountRoles();
        }

        // Tries one more connection, which is closed again afterwards and is not added to the
        // list.
        bool IsFull()
        {
            using var oneTooMany = new TestClient(server);
            return IsTurnedAway(oneTooMany);
        }
    }

    [Fact]
    public async Task A_flood_does_not_fill_the_log()
    {
        const int failingOrder = 9999; // the number of an order that only this test uses
        var lines = 0;
        var faults = 0;
        // The server may report from several threads, so the counters are raised with Interlocked.
        await using var server = new LocalServer(
            new()
            {
                FixedTime = TestClock.Start,
                Log = _ => Interlocked.Increment(ref lines),
                Fault = _ => Interlocked.Increment(ref faults),
            }
        );
        server.Loop.Ask(() =>
            server.Router.On(failingOrder, static (_, _) =>
                throw new InvalidOperationException("nobody thought of this")
            )
        );
        using var anna = TestClient.Settled(server);
        // These orders break off after their first byte, and each could cause a line in the log.
        for (var i = 0; i < 5000; i++)
            anna.Send([GlobalClineMsgId.CLIENT_CUSTOM, 1]);
        // Once this is answered, the server has dealt with the 5000 messages before it, so the
        // lines can be counted. It also shows that the client is still connected.
        anna.AssertAccepted();
        // The lower bound shows that bad messages are still logged, the upper one that most of the
        // 5000 are left out.
        Assert.InRange(lines, 100, 1000);
        // Waits for the answer to each order, so all 500 have failed before the faults are
        // counted. Between 10 and 100 of them may be reported.
        for (var i = 0; i < 500; i++)
            anna.Refusal(failingOrder);
        Assert.InRange(faults, 10, 100);
    }

    /// <summary>
    /// Reads past whatever the server still sends, such as its version, until the connection ends.
    /// A reset counts as an end too, since a system sends one when a connection is closed with data
    /// unread. Other failures, such as a timeout, do not count.
    /// </summary>
    static bool IsTurnedAway(TestClient client)
    {
        try
        {
            while (client.Next() is not null) { }
            return true;
        }
        catch (IOException e)
        {
            return e.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionReset };
        }
    }

    [Fact]
    public async Task Invalid_data_closes_only_its_own_connection()
    {
        await using var server = NewServer();
        using var bad = new TestClient(server);
        // This login and the order after it are too short to be read in full.
        bad.Send([GlobalClineMsgId.CLIENT_LOGIN, 1, 2]);
        bad.Send([GlobalClineMsgId.CLIENT_CUSTOM]);
        using (var socket = new TcpClient("127.0.0.1", server.Game.Port))
            socket.GetStream().Write([0xEE, 0x01]);
        // The client that sent the two short messages must still be able to log in and settle, and
        // the socket that was closed after two bytes must not disturb it.
        bad.Settle("anna", "Anna");
    }

    /// <summary>
    /// On Linux, all addresses 127.* belong to this machine, so a second one can stand for an address in the network.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Others_on_the_network_reach_the_whole_server_only_if_it_listens_there(bool forAll)
    {
        if (!OperatingSystem.IsLinux())
            return;
        await using var server = new LocalServer(
            new()
            {
                FixedTime = TestClock.Start,
                Address = forAll ? System.Net.IPAddress.Any : System.Net.IPAddress.Loopback,
            }
        );
        using var web = new HttpClient();
        // Not awaited yet, because the request should fail in one case and succeed in the other.
        var asked = web.GetStringAsync($"http://127.0.0.2:{server.Http.Port}/1.0.0/Config/Config_Android.xml");
        if (!forAll)
        {
            await Assert.ThrowsAsync<HttpRequestException>(() => asked);
            return;
        }
        // The configuration must name the address through which the client came, as one that only
        // works on the server's own machine would be useless to others.
        Assert.Contains($"127.0.0.2:{server.States.Port}", await asked);
        // Behind a router with forwarded ports, the client must fetch the files from the address that it asked first.
        web.DefaultRequestHeaders.Host = "friend.example:81";
        Assert.Contains(
            "\"http://friend.example:81/patch\"",
            await web.GetStringAsync($"http://127.0.0.2:{server.Http.Port}/1.0.0/Config/Config_Android.xml")
        );
    }

    [Fact]
    public async Task A_client_can_measure_its_latency()
    {
        await using var server = NewServer();
        using var client = new TestClient(server);
        const int time = 123456;
        const int type = 0;
        const int number = 7;
        const int furtherServers = 0;
        client.Send(
            new MessageWriter(GlobalClineMsgId.CLIENT_TRACERT)
                .Int(time)
                .Byte(type)
                .Int(number)
                .Short(furtherServers)
                .ToArray()
        );
        // The fields are read in the order in which they were written, after the byte with the
        // message's number. C# evaluates the parts of a tuple from left to right, so each call
        // gets its own field.
        var echo = new MessageReader(client.Until(GlobalServerMsg.SERVER_MSG_TRACERT));
        Assert.Equal(
            (GlobalServerMsg.SERVER_MSG_TRACERT, time, type, number, furtherServers),
            (echo.Byte(), echo.Int(), echo.Byte(), echo.Int(), echo.Short())
        );
    }

    [Fact]
    public async Task Requested_parts_of_a_city_are_sent_and_can_be_requested_again()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        client.Ask(
            CitySyncOrders.Parts,
            new CityParts
            {
                City = client.City,
                Properties = ["MarketRefresh"],
                Tables = ["UnlockAreaRec"],
            }
        );
        // After the city and its kind come the number of properties, each with its name and value,
        // and then the number of tables. The rows of the table follow, and are not compared.
        Assert.Equal(
            [client.City, "CityNpc", 1, "MarketRefresh", 0, 1, "UnlockAreaRec"],
            client.Answer(CitySyncAnswers.Shown)[..7]
        );
        // The second request names no properties, so their number is 0 and the table comes right
        // after it. The answer has another number than the first.
        client.Ask(
            ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN,
            new CityParts
            {
                City = client.City,
                Properties = [],
                Tables = ["UnlockAreaRec"],
            }
        );
        Assert.Equal([client.City, "CityNpc", 0, 1, "UnlockAreaRec"], client.Answer(CitySyncAnswers.Renewed)[..5]);
    }

    /// <summary>A library that fails at every login, because strangers can send it anything.</summary>
    sealed class FailingLibrary : IVerification
    {
        public int Version => LoginVersion.Usual;

        public VerificationValues Begin() => new(new byte[32], 1, 2, 3, new byte[16], []);

        /// <summary>
        /// The message of the exception is the very password with which the test logs in. A server
        /// that logged the exception's text would give the password away.
        /// </summary>
        public (string, string)? Read(int key, byte[] block, byte[] account, byte[] password) =>
            throw new FormatException("secret");
    }

    [Fact]
    public async Task A_login_at_which_the_verification_library_fails_is_refused_and_its_password_logged_nowhere()
    {
        var log = new List<string>();
        await using var server = new LocalServer(
            new()
            {
                FixedTime = TestClock.Noon,
                Verification = new FailingLibrary(),
                Log = log.Add,
            }
        );
        using var client = new TestClient(server);
        client.Login("anna", "secret");
        // Reading the error first makes sure that the login has failed before the log is searched.
        // The client only learns that its login expired, not what went wrong.
        Assert.Equal(EnumErrorCode.GS_LOGIN_EXPIRED, client.NextError());
        Assert.DoesNotContain(log, static line => line.Contains("secret"));
    }
}
