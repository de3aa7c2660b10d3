/// <summary>
/// Tests of purchases for which the server first requests an order from a partner, such as a game hall.
/// </summary>
public sealed class CashierTests
{
    /// <summary>A partner who answers when the test says so.</summary>
    sealed class Hall : ICashier
    {
        /// <summary>The orders that the server has requested from the game hall, with their products and prices.</summary>
        public List<string> Requests { get; } = [];

        /// <summary>The game hall's answer to these requests.</summary>
        public TaskCompletionSource<string?> HallOrder { get; } = new();

        /// <summary>The answer of platforms other than the game hall: the number of the order.</summary>
        public TaskCompletionSource<string?> OrderNumber { get; } = new();

        Task<string?> ICashier.Order(PartnerAccount player, IReadOnlyDictionary<string, string> product) =>
            OrderNumber.Task;

        Task<string?> ICashier.HallOrder(HallLogin player, IReadOnlyDictionary<string, string> product)
        {
            Requests.Add($"{player.Id} {player.Key} {player.Pay} {product["ID"]} {product["MoneyCost"]}");
            return HallOrder.Task;
        }
    }

    static LocalServer Start(Hall hall) =>
        new(
            new()
            {
                FixedTime = TestClock.Noon,
                ShopList = GameData.ExampleShopList,
                Cashier = hall,
            }
        );

    /// <summary>Waits until the server's work in the background has made a condition true.</summary>
    static void Await(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromSeconds(10)));

    [Fact]
    public async Task A_hall_makes_one_order_at_a_time_at_our_own_price()
    {
        var hall = new Hall();
        await using var server = Start(hall);
        using var client = TestClient.Settled(server);
        string? Buy(string goods) =>
            client.Refusal(
                ChargeNetStateType.CS_GET_QQ_ORDER,
                new HallPurchase
                {
                    Id = "A7",
                    Key = "key",
                    PaymentKey = "pf",
                    Price = "0",
                    Goods = goods,
                    Names = "name",
                    Picture = "",
                    Server = "1",
                }
            );
        Assert.Equal("UI_NothingSold", Buy("Nothing*1*1"));
        // A client can send any price, but the server must use its own.
        for (var i = 0; i < 3; i++)
            Buy("Silver1*1*99");
        Await(() => hall.Requests.Count > 0);
        Assert.Equal(["A7 key pf Silver1 5"], hall.Requests);
        const string order = """{"ret":"0","token":"T1","url_params":"page"}""";
        hall.HallOrder.SetResult(order);
        Assert.Equal([order], client.Answer(PayShopCallBack.SC_GET_QQ_ORDER));
        client.Ask(
            ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
            TestWorld.OrderOf("Silver1", "T1", PayOrders.WithPage, "page")
        );
        Assert.Equal("page", client.Answer<RecordedOrder>(PayShopCallBack.SC_PAY_PAYMENT_SERIAL).ProductOrPage);
        Assert.True(server.Paid("T1", "silver.1"));
    }

    [Fact]
    public async Task Guessing_another_players_order_number_brings_nothing()
    {
        var hall = new Hall();
        hall.OrderNumber.SetResult("1001");
        await using var server = Start(hall);
        using var thief = TestClient.Settled(server, "Bert");
        using var client = TestClient.Settled(server);
        thief.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "1001"));
        client.Refusal(ChargeNetStateType.CS_STARM_ORDER, "Silver1");
        // The cashier answers in the background, and the client gets no message when the order exists.
        Await(() => server.Loop.Ask(() => server.Player("Anna").Role.StoreOrders.Count) == 1);
        Assert.True(server.Paid("1001", "silver.1"));
        // Only Anna gets the rebate of a tenth of the 500 silver.
        Assert.Equal((50, 0), server.Loop.Ask(() => (RebateOf("Anna"), RebateOf("Bert"))));

        int RebateOf(string name) => (int)server.Player(name).Role.Rebate;
    }

    /// <summary>
    /// The platform asks the player for the money even after the connection is lost, so the order must be recorded.
    /// </summary>
    [Fact]
    public async Task An_order_can_be_paid_even_if_the_player_left_before_it_was_created()
    {
        var hall = new Hall();
        await using var server = Start(hall);
        using (var client = TestClient.Settled(server))
            client.Refusal(ChargeNetStateType.CS_STARM_ORDER, "Silver1");
        Await(() => server.Loop.Ask(() => server.Sessions.Count) == 0);
        hall.OrderNumber.SetResult("1001");
        Await(() => server.Paid("1001", "silver.1"));
    }
}
