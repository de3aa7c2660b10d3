using Server;
using Server.Features;

/// <summary>Orders that a game hall wants from the server.</summary>
public sealed class CashierTests
{
    const int Pay = ClientMsgDefine.CLIENT_CUSTOMMSG_PAY, HallOrder = 18, Ordered = 1;

    sealed class Hall : ICashier
    {
        public TaskCompletionSource<string?> Answer { get; private set; } = new();
        public List<string> Asked { get; } = [];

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
        await using var server = new LocalServer(new() { StandingTime = TestClock.Noon, ShopList = GameData.Sold, Cashier = hall });
        using var client = TestClient.Settled(server);
        object[] Question(string goods) => [HallOrder, "A7", "key", "qqgame", "pf", "0", goods, "name", "", "1"];
        Assert.Equal("UI_NothingSold", client.Refusal(Pay, Question("Nothing*1*1")));
        // A client may write what it likes there.
        for (var i = 0; i < 3; i++) client.Refusal(Pay, Question("Silver1*1*99"));
        Assert.Equal(["A7 key pf Silver1 5"], hall.Asked);
        hall.Answer.SetResult("""{"ret":"0","token":"T1","url_params":"page"}""");
        Assert.Equal([13, """{"ret":"0","token":"T1","url_params":"page"}"""], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY));
        client.Ask(ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER, "Silver1", "T1", 6, "", "page");
        Assert.Equal([1, "T1", "page", "", "T1", ""], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY));
        Assert.True(server.Loop.Ask(() => Payments.Paid(server, "T1", "silver.1")));
    }
}
