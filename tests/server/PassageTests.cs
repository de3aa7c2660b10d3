/*
 * Runs a local server with two clients to check how a province that an alliance holds closes the
 * roads for others, and how a passage opens them again. The constructor builds the situation for
 * the tests: two alliances, money for Anna, and a free town in the nearest foreign province. Most
 * tests then call LetFoxesTakeTheProvince and compare what the roads, the offer and the purchase
 * say before and after. World data is read and changed inside server.Loop.Ask, while the clients
 * send the same requests as the game. Time moves when a test advances the clock.
 */
using Server.World;

/// <summary>
/// Tests of who can march through the land of others. Anna's alliance is called Owls, Bert's Foxes. In later eras,
/// alliances sell the passage through their provinces.
/// </summary>
public sealed class PassageTests : ServerTest
{
    const long Copper = 1_000_000;
    /// <summary>
    /// What one purchase must cost: Anna starts with 1,000,000 copper and must have 981,000 left.
    /// </summary>
    const int Price = 19_000;

    /// <summary>
    /// Loaded once, on first use, and shared by the tests of this class, so no test may change it.
    /// What a test changes belongs to its own server.
    /// </summary>
    static readonly Lazy<Realm> realm = new(static () => new Realm());

    readonly TestClient anna;
    readonly TestClient bert;
    readonly (int X, int Y) home;

    /// <summary>A province where Anna doesn't live, but where her armies can go.</summary>
    readonly int province;

    /// <summary>A free town in the province.</summary>
    readonly (int X, int Y) town;

    public PassageTests()
    {
        // The server must exist before the clients, which connect to it.
        server = new(new() { Places = new RealmPlaces(static () => realm.Value), FixedTime = TestClock.Start });
        anna = TestClient.Settled(server, province: TestClient.ProvinceOfRealm);
        bert = TestClient.Settled(server, "Bert", TestClient.ProvinceOfRealm);
        (home, province, town) = server.Loop.Ask(() =>
        {
            Eras.Begin(server.World, era: 6, TestClock.Start);
            server.FoundAlliance("Owls", "Anna");
            server.FoundAlliance("Foxes", "Bert");
            Purse.GiveMoney(server.Player("Anna"), Purse.Copper, Copper);
            var home = Cities.HomeOf(server.Player("Anna"))!.Value;
            var own = server.Places.AreaAt(home.X, home.Y).Province;
            // The keys are provinces and the values their famous cities. The province whose city
            // lies nearest to Anna's home wins, and her own is left out because its distance would
            // be the smallest.
            var next = realm
                .Value.FamousCities.Keys.Where(other => other != own)
                .MinBy(other => Distance(realm.Value.CentreOf(realm.Value.FamousCities[other]), home));
            // If the province has no free town, Value throws here and the test stops in its setup.
            return (home, next, server.Places.Free(next, new HashSet<(int, int)>())!.Value);
        });

        // The square root is left out because the distances are only compared: from (0, 0) to (3,
        // 4) gives 25, and the order stays the same.
        static double Distance((int X, int Y) one, (int X, int Y) other) =>
            Math.Pow(one.X - other.X, 2) + Math.Pow(one.Y - other.Y, 2);
    }

    public override async Task DisposeAsync()
    {
        anna.Dispose();
        bert.Dispose();
        await server.DisposeAsync();
    }

    /// <summary>Whether Anna's armies find a route to the town.</summary>
    bool IsTownReachable => server.Loop.Ask(() => server.Roads.FindRoute(server.Player("Anna"), home, town).Count > 1);

    /// <summary>
    /// Each read sends a new query, so the result shows the state at that moment.
    /// </summary>
    PassageOffer Offer
    {
        get
        {
            anna.Ask(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, province);
            return anna.Answer<PassageState>(AllianceAnswers.SC_GUILD_QUERY_PASS_RIGHT).Offer;
        }
    }

    /// <summary>
    /// Returns null if the purchase went through, otherwise the key of the refusal.
    /// </summary>
    string? BuyPassage(TestClient buyer) =>
        buyer.Refusal(
            AllianceOrders.CS_GUILD_BUY_PASS_RIGHT,
            new BuyPassage { Province = province, Offer = PassageOffer.ForSale }
        );

    /// <summary>
    /// Puts a city straight into the list of Bert's alliance, at the centre of the province's
    /// famous city, so no siege is needed. The clock then moves on by one before a test looks at
    /// the roads.
    /// </summary>
    void LetFoxesTakeTheProvince()
    {
        server.Loop.Ask(() =>
        {
            var (x, y) = realm.Value.CentreOf(realm.Value.FamousCities[province]);
            Alliances
                .Of(server.Player("Bert"))!
                .Cities.Add(
                    new()
                    {
                        X = x,
                        Y = y,
                        Kind = (int)AreaKind.FamousCity,
                        Level = 6,
                        Name = "Foxhole",
                    }
                );
        });
        server.Clock.Advance(1);
    }

    [Fact]
    public void Passage_is_free_until_somebody_holds_the_province_and_then_for_sale()
    {
        // A route counts from two points on, so an empty result means that there is no way.
        Assert.True(IsTownReachable);
        LetFoxesTakeTheProvince();
        Assert.False(IsTownReachable);
        Assert.Equal(PassageOffer.ForSale, Offer);
        // Bert's own alliance holds the province, so it has nothing to buy there.
        Assert.Equal("March_NoPassage", BuyPassage(bert));
    }

    [Fact]
    public void A_passage_lasts_three_days()
    {
        LetFoxesTakeTheProvince();
        Assert.Null(BuyPassage(anna));
        // The alliance that holds the province is told, too.
        Assert.Single(bert.ReadNews(), static news => news.StartsWith("UIAlliance_PassageBought#Owls"));
        Assert.True(IsTownReachable);
        Assert.Equal((PassageOffer.Held, Copper - Price), (Offer, server.Money("Anna", Purse.Copper)));
        // Anna's client must learn of the passage immediately, because it calculates the same routes.
        server.Clock.Advance(1);
        Assert.Equal([province], anna.Answer<ProvinceList>(MarchAnswers.SC_MSG_GUILD_ADD_PASS).Provinces);
        // With the step of 1 above, the clock is now just past three days after the purchase.
        server.Clock.Advance(3 * Day);
        Assert.False(IsTownReachable);
        Assert.Single(anna.ReadNews(), static news => news.StartsWith("UIAlliance_PassageEnded#Owls"));
    }

    [Fact]
    public void A_city_can_only_move_to_where_its_armies_can_go()
    {
        LetFoxesTakeTheProvince();
        // The same move is tried twice, and only the purchase in between turns the refusal into
        // null.
        Assert.Equal("CityMove_NoTown", MoveCity());
        Assert.Null(BuyPassage(anna));
        Assert.Null(MoveCity());

        string? MoveCity() =>
            anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = town.X, Y = town.Y });
    }

    [Fact]
    public void Taking_a_bridge_closes_only_the_bridge()
    {
        // Choose a bridge that leads into another province.
        var bridge = realm.Value.Crossings.First(crossing =>
            crossing.Kind == AreaKind.Bridge
            && realm.Value.ProvinceOf(realm.Value.Grid.AreaAt(crossing.X, crossing.Y))
                != realm.Value.ProvinceOf(crossing.Area)
        );
        server.Loop.Ask(() => FamousCities.Take(server, server.Player("Anna"), Cities.At(server, bridge.X, bridge.Y)!));
        Assert.Equal((int)bridge.Area, bert.Answer<CrossingHolder>(LinkAnswers.SC_SUB_MSG_UPDATE_LINK).Area);
        server.Clock.Advance(1);
        // This is the province of the bridge's own area, which differs from the province of the
        // ground at its coordinates. The bridge must be listed under the former.
        var provinceOfBridge = realm.Value.ProvinceOf(bridge.Area);
        bert.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, provinceOfBridge);
        var holders = bert.Answer<ProvinceHolders>(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION);
        Assert.Equal(provinceOfBridge, holders.Province);
        Assert.Equal((int)bridge.Area, holders.AreasOfAlliances[^1].Area);
    }
}
