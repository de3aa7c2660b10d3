using System.Text;
using Server.World;

/// <summary>
/// Tests that the server only believes what the partner confirms when the partner keeps the accounts.
/// </summary>
public sealed class PartnerTests
{
    /// <summary>The order that requests the reward for a confirmed phone number.</summary>
    const int Phone = ClientMsgDefine.CLIENT_CUSTOMMSG_PHONE_BIND;
    const int PhoneValue = 1;

    const EnumErrorCode Unconfirmed = EnumErrorCode.GS_PLATFORM_ERROR;
    const EnumErrorCode Expired = EnumErrorCode.GS_LOGIN_EXPIRED;

    /// <summary>A partner whose tickets contain the name and number of an account, and are valid once.</summary>
    sealed class Partner : IPartner
    {
        readonly HashSet<string> usedTickets = [];

        /// <summary>The accounts with a confirmed phone number.</summary>
        public HashSet<string> WithPhone { get; } = [];

        /// <summary>Answers about phone numbers wait until this is completed. If it is null, they don't wait.</summary>
        public TaskCompletionSource<bool>? PhoneDelay { get; set; }

        public Task<PartnerAccount?> Owner(string ticket, string claimed) =>
            ticket.Split(' ') is [var name, var number, ..] && usedTickets.Add(ticket)
                ? Task.FromResult<PartnerAccount?>(new(name, int.Parse(number)))
            : ticket == "down" ? throw new InvalidOperationException($"no answer about {ticket}")
            : Task.FromResult<PartnerAccount?>(null);

        public async Task<bool> HasPhone(PartnerAccount account) =>
            (PhoneDelay is null || await PhoneDelay.Task) && WithPhone.Contains(account.Name);

        /// <summary>Returns a membership for Anna, and null for everybody else.</summary>
        public Task<HallMember?> Member(PartnerAccount account, HallLogin login) =>
            Task.FromResult(account.Name == "Anna" && login.Key == "key" ? new HallMember(9) : null);

        public Task<bool> MayDelete(PartnerAccount account, string login, string token) =>
            Task.FromResult(token == $"bye {account.Number}");
    }

    readonly Partner partner = new();
    readonly List<string> log = [];

    LocalServer Start() =>
        new(
            new()
            {
                FixedTime = TestClock.Start,
                Partner = partner,
                Log = log.Add,
            }
        );

    static TestClient Connect(LocalServer server)
    {
        var client = new TestClient(server);
        client.Until(GlobalServerMsg.SERVER_MSG_VERSION);
        return client;
    }

    static EnumErrorCode Refused(
        LocalServer server,
        string account,
        string password,
        string ticket = "",
        LoginWay way = LoginWay.Ticket
    )
    {
        using var client = Connect(server);
        client.Login(account, password, ticket, way, "Anna");
        return client.NextError();
    }

    /// <summary>Logs in with a ticket. Returns the client, and the key for logging in again.</summary>
    static (TestClient Client, string Key) Enter(LocalServer server, string ticket, string role, string claimed = "")
    {
        var client = Connect(server);
        client.Login(claimed, "", ticket, LoginWay.Ticket);
        var key = Encoding
            .UTF8.GetString(client.Until(GlobalServerMsg.SERVER_CHARGE_VALIDSTRING).AsSpan(1))
            .TrimEnd('\0');
        if (client.CountRoles() == 0)
        {
            client.CreateRole(role);
            client.CountRoles();
        }
        client.ChooseRole(role);
        client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE);
        return (client, key);
    }

    [Fact]
    public async Task A_valid_partner_ticket_logs_in_and_its_key_reconnects()
    {
        await using var server = Start();
        var (anna, key) = Enter(server, "Anna 7 $tjxm$pay", "Anna");
        Assert.EndsWith("$tjxm$pay", key);
        Assert.Equal(("Anna", 7), server.Loop.Ask(() => (Anna().Role.Account, Anna().Role.AccountID)));
        anna.Dispose();

        // The server must refuse a ticket that was used already, an empty one, an invalid one, and one with which the
        // partner's service fails. It must also refuse other ways to log in.
        foreach (var ticket in new string[] { "Anna 7 $tjxm$pay", "", "Anna", "down" })
            Assert.Equal(Unconfirmed, Refused(server, "Anna", "", ticket));
        Assert.Equal(Unconfirmed, Refused(server, "Anna", "secret", way: LoginWay.Password));
        Assert.Equal(Unconfirmed, Refused(server, "Anna", "", way: LoginWay.Password));
        Assert.Equal(Expired, Refused(server, "Anna", "", "Anna 7 x", LoginWay.Reconnect));

        // Bert claims to be Anna but brings his own ticket, so he is logged in as himself.
        var (bert, bertsKey) = Enter(server, "anna 8", "Bert", claimed: "Anna");
        bert.Dispose();

        using (var back = Connect(server))
        {
            back.Login("Anna", "", key, LoginWay.Reconnect, "Bert");
            Assert.Equal(1, back.CountRoles());
            Assert.Null(server.Loop.Ask(() => server.Sessions.GetValueOrDefault(Anna())));
            back.Login("Anna", "", key, LoginWay.Reconnect, "Anna");
            Assert.Equal(1, back.CountRoles());
            back.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CREATE_ROLE);
        }
        Enter(server, "Anna 7 again", "Anna").Client.Dispose();
        Assert.Equal(Expired, Refused(server, "Anna", "", key, LoginWay.Reconnect));
        server.Clock.Advance(Day);
        Assert.Equal(Expired, Refused(server, "Anna", "", bertsKey, LoginWay.Reconnect));
        Assert.DoesNotContain(log, line => line.Contains("down") || line.Contains("$tjxm$") || line.Contains(key[..8]));

        Player Anna() => server.Player("Anna");
    }

    [Fact]
    public async Task A_confirmed_phone_number_brings_its_reward_once()
    {
        await using var server = Start();
        var (client, _) = Enter(server, "Anna 7", "Anna");
        using var anna = client;
        Assert.Equal("Phone_Unconfirmed", Refusal());
        partner.WithPhone.Add("Anna");
        partner.PhoneDelay = new();
        // The player asks several times before the partner has answered.
        for (var i = 0; i < 3; i++)
            anna.Ask(Phone, PhoneValue);
        anna.Refusal(Phone, PhoneValue);
        partner.PhoneDelay.SetResult(true);
        anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_DROP_ITEM);
        Assert.Null(anna.Refusal(Phone, PhoneValue));
        Assert.Equal(
            (true, 2),
            server.Loop.Ask(() =>
            {
                var player = server.Player("Anna");
                return (player.Role.PhoneBindState, Bag.Count(player, "SpeedUp5m"));
            })
        );

        string Refusal()
        {
            anna.Ask(Phone, PhoneValue);
            return anna.NextRefusal();
        }
    }

    [Fact]
    public async Task An_account_can_only_be_deleted_after_signing_in_to_it_again()
    {
        await using var server = Start();
        var (client, key) = Enter(server, "Anna 7", "Anna");
        using var anna = client;
        using var bert = Enter(server, "Bert 8", "Bert").Client;
        Assert.Equal(
            (false, false, false, true),
            (
                MayDelete(anna, number: 7, account: "Anna", role: "Anna", token: "bye 8"),
                MayDelete(anna, number: 8, account: "Bert", role: "Bert", token: "bye 8"),
                MayDelete(anna, number: 8, account: "Anna", role: "Anna", token: "bye 7"),
                MayDelete(anna, number: 7, account: "Anna", role: "Anna", token: "bye 7")
            )
        );
        Assert.Equal(Expired, Refused(server, "Anna", "", key, LoginWay.Reconnect));
        // Another person can take over the account's name at the partner, but must not get Anna's city. At the second
        // login, that person must find their own city.
        for (var login = 0; login < 2; login++)
            Enter(server, $"Anna 9 {login}", "Annabel").Client.Dispose();
        Enter(server, "Anna 7 again", "Anna").Client.Dispose();
    }

    /// <summary>Asks to delete an account, and returns whether the server accepts that.</summary>
    static bool MayDelete(TestClient client, int number, string account, string role, string token)
    {
        client.Ask(
            ChargeNetStateType.CS_DELETE_ACCOUNT,
            new AccountDeletion
            {
                Number = number,
                Account = account,
                Player = role,
                Login = "login",
                Token = token,
            }
        );
        var answer = client.Answer<AccountDeletionAnswer>(PayShopCallBack.SC_DELETE_ACCOUNT);
        Assert.Equal((number, account), (answer.Number, answer.Account));
        return answer.IsAccepted;
    }

    [Fact]
    public async Task Gifts_of_the_hall_come_once_and_to_its_own_members()
    {
        await using var server = Start();
        var (client, _) = Enter(server, "Anna 7", "Anna");
        using var anna = client;
        using var bert = Enter(server, "Bert 8", "Bert").Client;
        Assert.Equal("Arena_NoPrize", anna.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT));
        // Bert asks with Anna's name, too.
        foreach (var one in new TestClient[] { anna, bert })
            one.Ask(
                ChargeNetStateType.CS_GET_QQ_LANZUAN,
                new HallAccount
                {
                    Id = "Anna",
                    Key = "key",
                    PaymentKey = "pay",
                }
            );
        Assert.True(SpinWait.SpinUntil(() => server.Loop.Ask(() => server.Player("Anna").Role.BJLevel) > 0, 10_000));
        foreach (
            var gift in new int[]
            {
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT,
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW,
            }
        )
        {
            anna.Ask(gift);
            anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_DROP_ITEM);
            Assert.Equal(("Arena_NoPrize", "Arena_NoPrize"), (anna.Refusal(gift), bert.Refusal(gift)));
        }
        // Gifts that need a more expensive membership, a server of the game hall or a higher level are refused.
        foreach (
            var gift in new int[]
            {
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT,
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT,
                ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ,
            }
        )
            Assert.Equal("Arena_NoPrize", anna.Refusal(gift));
        Assert.Equal("Arena_NoPrize", anna.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT, 15));
    }

    /// <summary>In older worlds, the gift for level 15 came at level 5.</summary>
    [Fact]
    public async Task A_gift_that_was_taken_in_an_older_world_does_not_come_again()
    {
        const int takeGift = ClientMsgDefine.CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ;
        using var folder = new TempFolder();
        LocalServer Open() =>
            new(
                new()
                {
                    FixedTime = TestClock.Start,
                    Folder = folder.Path,
                    InHall = true,
                }
            );
        await using (var server = Open())
        {
            using var anna = TestClient.Settled(server);
            server.Loop.Ask(() => server.Player("Anna").Role.HallUserGifts.Add(new() { Level = 5 }));
        }
        await using (var server = Open())
        {
            using var anna = TestClient.Back(server);
            server.Loop.Ask(() => server.Player("Anna").Role.Level = 30);
            Assert.Equal("Arena_NoPrize", anna.Refusal(takeGift, 15));
            Assert.Null(anna.Refusal(takeGift, 30));
        }
    }

    /// <summary>The local account "anna" isn't the partner's "anna", and a ticket can't replace its password.</summary>
    [Fact]
    public async Task Without_a_partner_tickets_and_confirmations_are_refused()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        Assert.Equal(Unconfirmed, Refused(server, "anna", "", "Anna 7"));
        foreach (var account in new string[] { "anna", "bert" })
        foreach (var way in new LoginWay[] { LoginWay.Password, LoginWay.Reconnect })
            Assert.Equal(EnumErrorCode.GS_LOGIN_PASSWORD_ERROR, Refused(server, account, "", "Anna 7", way));
        Assert.Equal("Phone_Unconfirmed", anna.Refusal(Phone, PhoneValue));
        var number = server.Loop.Ask(() => server.Player("Anna").Role.AccountID);
        Assert.False(MayDelete(anna, number, "anna", "Anna", "bye"));
    }
}
