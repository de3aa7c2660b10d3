/*
 * Checks what the server does when Anna exchanges one resource for another at the market. The
 * constructor runs before each test: it builds the market for her and sets 1000 crop and no wood,
 * so the expected numbers start from there. The tests send orders through Exchange and compare the
 * refusal it returns, while Set, Stocks and Room change or read her stores directly on the server.
 */
using Server.World;

/// <summary>Tests of exchanging resources at the market.</summary>
public sealed class MarketTests : PlayerTest
{
    const ResType Crop = ResType.RESOURCE_TYPE_CROP;
    const ResType Wood = ResType.RESOURCE_TYPE_WOOD;

    public MarketTests()
    {
        Ask(() => server.Build(Anna, BuildType.BUILD_TYPE_TRADE));
        Set(Crop, 1000);
        Set(Wood, 0);
    }

    /// <summary>The limit of the store for wood.</summary>
    long Room => Ask(() => Purse.Stock(Anna, (int)Wood).Maximum);

    void Set(ResType kind, long amount) => Ask(() => Purse.Stock(Anna, (int)kind).Amount = amount);

    (long Crop, long Wood) Stocks() => Ask(() => (Purse.Resource(Anna, (int)Crop), Purse.Resource(Anna, (int)Wood)));

    /// <summary>
    /// Sends one exchange order and returns the key of the refusal text, or null if the server
    /// accepted it.
    /// </summary>
    string? Exchange(ResType given, long amount, ResType wanted) =>
        client.Refusal(
            MarketOrders.C2S_SUB_MSG_MARKET_EXCHANGE,
            new ResourceExchange
            {
                Given = given,
                Amount = amount,
                Wanted = wanted,
            }
        );

    [Fact]
    public void The_market_keeps_a_share_of_what_it_exchanges()
    {
        Assert.Null(Exchange(Crop, 100, Wood));
        var (crop, wood) = Stocks();
        Assert.Equal(900, crop);
        // Wood started at 0, so something must arrive, but less than the 100 crop that were given.
        Assert.InRange(wood, 1, 99);
    }

    [Fact]
    public void Exchanges_that_make_no_sense_are_refused()
    {
        Assert.Equal("ui_resTrade_cannotSame", Exchange(Crop, 10, Crop));
        Assert.Equal("ui_resTrade_cannotZero", Exchange(Crop, -10, Wood));
        Assert.Equal("ui_resTrade_sourceNoEnough", Exchange(Crop, 1_000_000, Wood));
        // For a single unit the player would get nothing.
        Assert.Equal("ui_resTrade_cannotZero", Exchange(Crop, 1, Wood));
        // Refused orders must leave both stores as the constructor set them.
        Assert.Equal((1000, 0), Stocks());
    }

    /// <summary>The largest amount that the window offers must still fit into the store.</summary>
    [Fact]
    public void An_exchange_never_overfills_the_stores()
    {
        // With room for a single unit, the wood for 100 crop can't fit.
        Set(Wood, Room - 1);
        Assert.Equal("ui_resTrade_desMaxUpLimit", Exchange(Crop, 100, Wood));

        // Checks the limit from both sides: one unit more than MaxAmount allows is refused, the
        // amount itself is accepted. The 1000 crop must cover that amount.
        Set(Wood, Room - 101);
        var most = ResourceExchangeRules.MaxAmount(100, Ask(() => Anna.Role.MarketExchange));
        Assert.Equal("ui_resTrade_desMaxUpLimit", Exchange(Crop, most + 1, Wood));
        Assert.Null(Exchange(Crop, most, Wood));
    }
}
