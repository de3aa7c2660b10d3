using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using Ordovan.GameLogic.RedPoint;

/// <summary>
/// A stand-in for the partner's game hall. It starts the game and exchanges messages with it, and answers the server's
/// questions about members and payments.
/// </summary>
sealed class GameHall : IPartner, ICashier, IDisposable
{
    const string Key = "KEY7";
    const string Pay = "PAY7";
    static readonly PartnerAccount anna = new("Anna", 7);

    readonly HttpListener listener = new();
    readonly BlockingCollection<string> received = [];
    readonly int port;
    volatile WebSocket? game;

    public HallMember? Membership { get; set; }

    public GameHall()
    {
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, port: 0))
        {
            free.Start();
            port = ((IPEndPoint)free.LocalEndpoint).Port;
        }
        listener.Prefixes.Add($"http://localhost:{port}/websocket/");
        listener.Start();
        _ = Listen();
    }

    /// <summary>The options with which the hall starts the game.</summary>
    public string[] Options => ["--edition", "QQ", $"id={anna.Name}", $"key={Key}", $"pfkey={Pay}", $"port={port}"];

    async Task Listen()
    {
        try
        {
            game = (await (await listener.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
            var message = new byte[10_000];
            while (await game.ReceiveAsync(message, default) is { MessageType: WebSocketMessageType.Text } part)
                received.Add(Encoding.UTF8.GetString(message, 0, part.Count));
        }
        catch (Exception e) when (e is HttpListenerException or WebSocketException or ObjectDisposedException) { }
    }

    public void Send(string message) =>
        game!.SendAsync(Encoding.UTF8.GetBytes(message), WebSocketMessageType.Text, true, default).Wait();

    public void CloseConnection() =>
        game!.CloseOutputAsync(WebSocketCloseStatus.EndpointUnavailable, "The hall closes.", default).Wait();

    /// <summary>
    /// Returns the game's next message, which must be this command. Its arguments are a JSON text inside of the JSON.
    /// </summary>
    public JsonNode Receive(string command)
    {
        Assert.True(received.TryTake(out var message, 10_000), $"The game did not send {command}");
        var said = JsonNode.Parse(message)!;
        Assert.Equal(command, (string?)said["cmd"]);
        return said["param"] is { } text ? JsonNode.Parse(Uri.UnescapeDataString((string)text!))! : said;
    }

    public Task<PartnerAccount?> Owner(string ticket, string claimed) =>
        Task.FromResult(ticket == Key && claimed == anna.Name ? anna : null);

    public Task<HallMember?> Member(PartnerAccount account, HallLogin login) =>
        Task.FromResult(account == anna && login == new HallLogin(anna.Name, Key, Pay) ? Membership : null);

    public Task<string?> HallOrder(HallLogin player, IReadOnlyDictionary<string, string> product) =>
        Task.FromResult<string?>($$"""{"ret":"0","token":"ORDER1","url_params":"/goods/{{product["ProductID"]}}"}""");

    public void Dispose() => listener.Close();
}

/// <summary>A player comes from the game hall, becomes a member, takes the gifts, buys something, and leaves.</summary>
public sealed class GameHallJourney : ServerJourney
{
    const string Rows = "FF/Scroll/Content/HallGiftCell";
    const string Hud = "MainPanel/RightMidPart/LayoutGroup/";

    readonly GameHall hall;

    public GameHallJourney()
        : this(new()) { }

    GameHallJourney(GameHall hall)
        : base(
            new LocalServer(
                new()
                {
                    Places = Game.RunningGame.CreatePlaces(),
                    FixedTime = Noon,
                    InHall = true,
                    Partner = hall,
                    Cashier = hall,
                    ShopList =
                        """<Object><Pay_rule><Property ID="Silver1" Name="Chest of silver" ProductID="silver.1" PayType="1" MoneyCost="5" ShowPrice="5" QuorlCoin="500" /></Pay_rule></Object>""",
                }
            ),
            hall.Options
        ) => this.hall = hall;

    public override void Dispose()
    {
        base.Dispose();
        hall.Dispose();
    }

    [Fact]
    public void A_player_from_the_hall_becomes_a_member_takes_gifts_and_buys()
    {
        Player.Until("LoginPanel/UI/ChildLoginPanel/Enter");
        Picture("hall-login");
        Player.Tap("LoginPanel/UI/ChildLoginPanel/Enter");
        Newcomer.WaitForForm(Player);
        Newcomer.FoundCity(Player);
        Player.Until("MainPanel/LeftTopPart/Role");
        Server.Loop.Ask(() => Anna.Role.Level = 30);
        Player.Until("PlayerLvlUpPanel");
        Player.CloseAllWindows();
        Picture("hall-map");

        BecomeAMember();
        TakeTheMembersGifts();
        TakeThePlayersGifts();
        BuySilver();
        TakeGiftsAroundMidnight();
        LoseTheMembership();

        API.Quit();
        Player.Wait(0.1);
        hall.Receive("game_exit");
        Assert.True(GameLoop.Ended);
    }

    void BecomeAMember()
    {
        Player.Tap(Hud + "BlueDiamond");
        Player.Until("BlueDiamondWelfarePanel/" + Rows);
        Picture("hall-stranger");
        Player.Tap("BlueDiamondWelfarePanel/FF/Page");
        Assert.Equal("VIP", (string?)hall.Receive("open_web")["caption"]);
        Player.Tap("BlueDiamondWelfarePanel/FF/Join");
        var wish = hall.Receive("buy_vip");
        Assert.Equal(("openVip", "Anna"), ((string?)wish["action"], (string?)wish["openid"]));

        // The player has paid on the hall's page, and closes it.
        hall.Membership = new(Level: 2, Luxury: true);
        hall.Send("""{"cmd":"buy_vip_close"}""");
        Player.Until(() => API.RedPoint.GetRedResult(RedPointType.BD_Noob), "The player did not become a member");
    }

    void TakeTheMembersGifts()
    {
        TakeAll("BlueDiamondWelfarePanel", "Welcome", RedPointType.BD_Noob, gifts: 1);
        // One gift can't be taken, because it is for members who pay by the year.
        TakeAll("BlueDiamondWelfarePanel", "Daily", RedPointType.BD_DiaryGift, gifts: 2);
        Picture("hall-daily");
        TakeAll("BlueDiamondWelfarePanel", "Levels", RedPointType.BD_UpgradeGift, gifts: 2);
        Player.CloseAllWindows();
    }

    /// <summary>Takes the gifts that all players from the hall get.</summary>
    void TakeThePlayersGifts()
    {
        StaysTrue("QQWelfarePanel", static () => API.UIService.Open<QQWelfarePanelService>());
        Player.Tap(Hud + "QQWelfare");
        Player.Until("QQWelfarePanel/" + Rows);
        TakeAll("QQWelfarePanel", "Welcome", RedPointType.QQDT_Noob, gifts: 1);
        TakeAll("QQWelfarePanel", "Daily", RedPointType.QQDT_DiaryGift, gifts: 1);
        // If the window is open at midnight, the player can take the next day's gift without opening it again.
        Player.SkipTime(TimeSpan.FromDays(1));
        Player.Until(
            static () => API.RedPoint.GetRedResult(RedPointType.QQDT_DiaryGift),
            "The next day's gift did not come"
        );
        TakeAll("QQWelfarePanel", "Daily", RedPointType.QQDT_DiaryGift, gifts: 1);
        TakeAll("QQWelfarePanel", "Levels", RedPointType.QQDT_UpgradeGift, gifts: 2);
        Player.CloseAllWindows();
    }

    void BuySilver()
    {
        API.UIService.Open<ShopPanelService>();
        Player.Until("ShopPanel/FF/LoopVerticalScrollRect/Content/ShopItemCell");
        Picture("hall-shop");
        var silverBefore = API.DataService.Running<CapitalService>()!.Silver;
        Player.Tap("ShopPanel/FF/LoopVerticalScrollRect/Content/ShopItemCell/imgItemBg");
        Player.Wait(1);
        Assert.Equal("/goods/silver.1", (string?)hall.Receive("pay")["goodstokenurl"]);
        Assert.True(Server.Paid("ORDER1", "silver.1"));
        Player.Until(
            () => API.DataService.Running<CapitalService>()!.Silver == silverBefore + 500,
            "The silver that the player paid for did not come"
        );
        Player.CloseAllWindows();
    }

    /// <summary>All daily gifts come again at midnight, even if the window is open and one of them is left.</summary>
    void TakeGiftsAroundMidnight()
    {
        const string window = "BlueDiamondWelfarePanel";
        // After a day without taking anything, the next midnight changes no red point.
        Player.SkipTime(TimeSpan.FromDays(1));
        Player.Tap(Hud + "BlueDiamond");
        Player.Until(window + "/" + Rows);
        TakeGift(window);
        Assert.Single(OpenGifts(window));
        Player.SkipTime(TimeSpan.FromDays(1));
        Assert.Equal(2, OpenGifts(window).Count());
        Player.CloseAllWindows();
    }

    void LoseTheMembership()
    {
        Player.SkipTime(TimeSpan.FromDays(1));
        Player.Until(
            () =>
                API.RedPoint.GetRedResult(RedPointType.BD_DiaryGift)
                && API.RedPoint.GetRedResult(RedPointType.QQDT_DiaryGift),
            "The next day brought no gifts"
        );
        Assert.False(API.RedPoint.GetRedResult(RedPointType.BD_Noob));
        // The membership ends on the partner's side, and the game doesn't report that. The server must find out by
        // itself.
        hall.Membership = null;
        Player.SkipTime(TimeSpan.FromDays(1));
        Player.Until(static () => API.Role.BJLevel == 0, "The membership did not end");
    }

    [Fact]
    public void The_game_ends_when_the_hall_closes()
    {
        Player.Until("LoginPanel/UI/ChildLoginPanel/Enter");
        foreach (
            var nonsense in new string[]
            {
                "no message",
                "[]",
                "{}",
                """{"cmd":["pay"]}""",
                """{"cmd":"boss_key"}""",
                """{"cmd":"bring_to_top"}""",
            }
        )
            hall.Send(nonsense);
        Player.Wait(1);
        Expect("The hall closes.");
        hall.CloseConnection();
        // The connection ends in real time, while the game's own time can pass faster.
        for (var end = Environment.TickCount64 + 10_000; Player.TakeError() is null; Player.RunFrame())
            Assert.True(Environment.TickCount64 < end, "The game did not notice that the hall is gone");
        Player.Until("MessagePanel/hideNode/Bg");
        Picture("hall-gone");
        // Nothing else may replace the message, for example an update that is offered at this moment.
        API.CommonUI.ShowMsgBox("Another message");
        Player.Do("key enter");
        Player.Until(static () => GameLoop.Ended, "The game did not end");
    }

    void TakeAll(string window, string page, RedPointType point, int gifts)
    {
        Player.Tap($"{window}/FF/Menu/{page}");
        Player.Wait(0.5);
        Assert.True(API.RedPoint.GetRedResult(point), $"The red point {point} is missing");
        for (var taken = 0; taken < gifts; taken++)
            TakeGift(window);
        Player.Until(() => !API.RedPoint.GetRedResult(point), $"The red point {point} is still there");
    }

    void TakeGift(string window)
    {
        Hand.Tap(OpenGifts(window).First().Owner);
        Player.Until("RewardPanel");
        Player.UntilGone("RewardPanel");
    }

    /// <summary>Returns the buttons of the gifts that the player can take.</summary>
    static IEnumerable<CButton> OpenGifts(string window) =>
        PartsOf<CButton>(window + "/FF/Scroll")
            .Where(static button => button.Owner.Name == "BtnGet" && button.Interactable);
}
