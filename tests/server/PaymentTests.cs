using Server;
using Server.Features;

/// <summary>The goods of an order come once, whatever the store does.</summary>
public sealed class PaymentTests
{
    const int Pay = ClientMsgDefine.CLIENT_CUSTOMMSG_PAY, Ordered = 1, Cards = 15, Silver = 2;

    static LocalServer Start(string? folder = null) => new(new()
    {
        StandingTime = 1_700_000_000, Folder = folder,
        ShopList = """
            <Object><Pay_rule>
              <Property ID="Silver1" ProductID="silver.1" PayType="1" QuorlCoin="500" />
              <Property ID="MonthCard" ProductID="month" PayType="2" />
            </Pay_rule></Object>
            """,
    });

    static long SilverOf(LocalServer server) => server.Loop.Ask(() => Purse.Money(server.World.PlayerNamed("Anna")!, Silver).Long("value"));

    [Fact]
    public async Task An_order_is_paid_once()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        long before;
        await using (var server = Start(folder))
        {
            using var client = TestClient.Settled(server);
            before = SilverOf(server);
            Assert.Equal("UI_NothingSold", client.Refusal(Pay, Ordered, "Nothing", "A1", 0, "", ""));
            client.Ask(Pay, Ordered, "Silver1", "A1", 0, "", "");
            Assert.Equal([1, "A1", "Silver1", "", "A1", ""], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY));
            client.Ask(Pay, Ordered, "Silver1", "A1", 0, "", "");
            client.Ask(Pay, Ordered, "MonthCard", "A2", 0, "", "");
            client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY);
            Assert.Equal(before, SilverOf(server));                                     // never paid: no goods
            Assert.False(server.Loop.Ask(() => Payments.Paid(server, "B7")));
        }
        await using (var server = Start(folder))
        {
            // Late, while the player is away, and twice.
            for (var i = 0; i < 2; i++)
                foreach (var order in new[] { "A1", "A2" }) Assert.True(server.Loop.Ask(() => Payments.Paid(server, order)));
            Assert.Equal(before + 500, SilverOf(server));
            using var client = TestClient.Back(server);
            client.Ask(Pay, Cards, "1");
            Assert.Equal([11, 1, 30, 0, 0], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_PAY));
        }
        Directory.Delete(folder, true);
    }
}
