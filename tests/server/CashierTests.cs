/// <summary>
/// Tests of purchases for which the server first requests an order from a partner, such as a game hall.
/// </summary>
public sealed class CashierTests
{
    sealed class Hall : ICashier
    {
        public TaskCompletionSource<string?> Answer { get; private set; } = new();
        public List<string> Asked { get; } = [];

        public TaskCompletionSource<string?> Number { get; } = new();

        Task<string?> ICashier.Order(PartnerAccount player, IReadOnlyDictionary<string, string> product) => Number.Task;

        Task<string?> ICashier.HallOrder(HallLogin player, IReadOnlyDictionary<string, string> product)
        {
            Asked.Add($"{player.Id} {player.Key} {player.Pay} {product["ID"]} {product["MoneyCost"]}");
            return Answer.Task;
        }
    }

    [Fact]
    public async Task A_hall_makes_one_order_at_a_time_at_our_own_price()
    {
        var hall = new Hall();
        await using var server = new LocalServer(
            new()
            {
                FixedTime = TestClock.Noon,
                ShopList = GameData.ExampleShopList,
                Cashier = hall,
            }
        );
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
        // The server asks the hall in the background, so wait for it.
        Assert.True(SpinWait.SpinUntil(() => hall.Asked.Count > 0, 10_000));
        Assert.Equal(["A7 key pf Silver1 5"], hall.Asked);
        hall.Answer.SetResult("""{"ret":"0","token":"T1","url_params":"page"}""");
        Assert.Equal(
            ["""{"ret":"0","token":"T1","url_params":"page"}"""],
            client.Answer(PayShopCallBack.SC_GET_QQ_ORDER)
        );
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
        hall.Number.SetResult("1001");
        await using var server = new LocalServer(
            new()
            {
                FixedTime = TestClock.Noon,
                ShopList = GameData.ExampleShopList,
                Cashier = hall,
            }
        );
        using var thief = TestClient.Settled(server, "Bert");
        using var client = TestClient.Settled(server);
        thief.Refusal(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, TestWorld.OrderOf("Silver1", "1001", 1));
        client.Refusal(ChargeNetStateType.CS_STARM_ORDER, "Silver1");
        // The cashier answers in the background, and the client gets no message when the order exists.
        Assert.True(
            SpinWait.SpinUntil(() => server.Loop.Ask(() => server.Player("Anna").Role.StoreOrders.Count) == 1, 10_000)
        );
        Assert.True(server.Paid("1001", "silver.1"));
        Assert.Equal((500, 0), server.Loop.Ask(() => (Rebates("Anna") * 10, Rebates("Bert"))));

        int Rebates(string name) => (int)server.Player(name).Role.Rebate;
    }

    /// <summary>
    /// The platform asks the player for the money even after the connection is lost, so the order must be recorded.
    /// </summary>
    [Fact]
    public async Task An_order_can_be_paid_even_if_the_player_left_before_it_was_created()
    {
        var hall = new Hall();
        await using var server = new LocalServer(
            new()
            {
                FixedTime = TestClock.Noon,
                ShopList = GameData.ExampleShopList,
                Cashier = hall,
            }
        );
        using (var client = TestClient.Settled(server))
            client.Refusal(ChargeNetStateType.CS_STARM_ORDER, "Silver1");
        Assert.True(SpinWait.SpinUntil(() => server.Loop.Ask(() => server.Sessions.Count) == 0, 10_000));
        hall.Number.SetResult("1001");
        Assert.True(SpinWait.SpinUntil(() => server.Paid("1001", "silver.1"), 10_000));
    }
}
