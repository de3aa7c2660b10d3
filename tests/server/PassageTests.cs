using Server.World;

/// <summary>Tests of who can march through the land of others in later eras, and of rallies at a fort.</summary>
public sealed class PassageTests
{
    static readonly Lazy<Realm> realm = new(static () => new Realm());

    [Fact]
    public async Task Passage_is_free_until_somebody_holds_the_province_and_then_for_sale()
    {
        await using var server = new LocalServer(
            new() { Places = new RealmPlaces(static () => realm.Value), FixedTime = TestClock.Start }
        );
        using var anna = TestClient.Settled(server, province: TestClient.ProvinceOfRealm);
        using var bert = TestClient.Settled(server, "Bert", TestClient.ProvinceOfRealm);
        const long copper = 1_000_000;
        // Choose a province where Anna doesn't live, but where her armies can go.
        var (home, goal, province) = server.Loop.Ask(() =>
        {
            Eras.Begin(server.World, era: 6, TestClock.Start);
            foreach (var (name, alliance) in new (string, string)[] { ("Anna", "Owls"), ("Bert", "Foxes") })
                Alliances.Found(server.Player(name), alliance, alliance[..3].ToUpperInvariant(), TestClock.Start);
            Purse.GiveMoney(server.Player("Anna"), Purse.Copper, copper);
            var home = Cities.HomeOf(server.Player("Anna"))!.Value;
            var own = server.Places.AreaAt(home.X, home.Y).Province;
            var next = realm
                .Value.FamousCities.Keys.Where(other => other != own)
                .MinBy(other => Away(realm.Value.CentreOf(realm.Value.FamousCities[other]), home));
            var town = server.Places.Free(next, new HashSet<(int, int)>())!.Value;
            return (home, town, next);
        });
        Assert.True(Way() > 1);

        server.Loop.Ask(() =>
        {
            var (x, y) = realm.Value.CentreOf(realm.Value.FamousCities[province]);
            return Alliances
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
        Assert.Equal(0, Way());
        Assert.Equal(PassageOffer.ForSale, State());
        Assert.Null(BuyPassage());
        // The alliance that holds the province is told, too.
        Assert.Single(bert.ReadNews(), static news => news.StartsWith("UIAlliance_PassageBought#Owls"));
        Assert.True(Way() > 1);
        const int price = 19_000;
        Assert.Equal((PassageOffer.Held, copper - price), (State(), server.Money("Anna", Purse.Copper)));
        // Anna's client must learn of the passage immediately, because it calculates the same routes.
        server.Clock.Advance(1);
        Assert.Equal([province], anna.Answer<ProvinceList>(MarchAnswers.SC_MSG_GUILD_ADD_PASS).Provinces);
        server.Clock.Advance(3 * Day);
        Assert.Equal(0, Way());
        Assert.Single(anna.ReadNews(), static news => news.StartsWith("UIAlliance_PassageEnded#Owls"));
        Assert.Equal(
            "March_NoPassage",
            bert.Refusal(
                AllianceOrders.CS_GUILD_BUY_PASS_RIGHT,
                new BuyPassage { Province = province, Offer = PassageOffer.ForSale }
            )
        );

        // A city can only move to where its armies can go.
        Assert.Equal("CityMove_NoTown", MoveCity());
        Assert.Null(BuyPassage());
        Assert.Null(MoveCity());

        // Returns the number of places on the route to the town, or 0 if there is none.
        int Way() => server.Loop.Ask(() => server.Roads.FindRoute(server.Player("Anna"), home, goal).Count);
        string? BuyPassage() =>
            anna.Refusal(
                AllianceOrders.CS_GUILD_BUY_PASS_RIGHT,
                new BuyPassage { Province = province, Offer = PassageOffer.ForSale }
            );
        string? MoveCity() =>
            anna.Refusal(C2S_CONVERTCITY_MSG.CS_SUB_MSG_MAIN_MIGRATION_PAY, new MapPoint { X = goal.X, Y = goal.Y });
        PassageOffer State()
        {
            anna.Ask(AllianceOrders.CS_GUILD_QUERY_PASS_RIGHT, province);
            return anna.Answer<PassageState>(AllianceAnswers.SC_GUILD_QUERY_PASS_RIGHT).Offer;
        }
        static double Away((int X, int Y) one, (int X, int Y) other) =>
            Math.Pow(one.X - other.X, 2) + Math.Pow(one.Y - other.Y, 2);
    }

    [Fact]
    public async Task Taking_a_bridge_closes_only_the_bridge()
    {
        await using var server = new LocalServer(
            new() { Places = new RealmPlaces(static () => realm.Value), FixedTime = TestClock.Start }
        );
        using var anna = TestClient.Settled(server, province: TestClient.ProvinceOfRealm);
        using var bert = TestClient.Settled(server, "Bert", TestClient.ProvinceOfRealm);
        // Choose a bridge that leads into another province.
        var bridge = realm.Value.Crossings.First(crossing =>
            crossing.Kind == AreaKind.Bridge
            && realm.Value.ProvinceOf(realm.Value.Grid.AreaAt(crossing.X, crossing.Y))
                != realm.Value.ProvinceOf(crossing.Area)
        );
        server.Loop.Ask(() =>
        {
            var victor = server.Player("Anna");
            Alliances.Found(victor, "Owls", "OWL", TestClock.Start);
            FamousCities.Take(server, victor, Cities.At(server, bridge.X, bridge.Y)!);
        });
        Assert.Equal((int)bridge.Area, bert.Answer<CrossingHolder>(LinkAnswers.SC_SUB_MSG_UPDATE_LINK).Area);
        server.Clock.Advance(1);
        var province = realm.Value.ProvinceOf(bridge.Area);
        bert.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, province);
        var answer = new ReceivedValues(bert.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION));
        var holders = ProvinceHolders.Read(answer);
        Assert.Equal(province, holders.Province);
        Assert.Equal((int)bridge.Area, holders.AreasOfAlliances[^1].Area);
    }

    [Fact]
    public async Task An_officer_calls_all_members_to_a_fort_and_rests_before_the_next_call()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        var (fort, province) = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Bert");
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            // The second fort is larger, so it would be the server's own choice.
            foreach (var level in new int[] { 1, 2 })
                server.AddFort(owls, x + 6 * level, y, level: level);
            return ((X: x + 6, Y: y), server.Places.AreaAt(x + 6, y).Province);
        });
        Assert.Equal(
            "UIAlliance_NoRight",
            bert.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province)
        );
        Assert.Equal("Fort_Gone", anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province + 1));
        var rally = new AllianceRally
        {
            Province = province,
            X = fort.X,
            Y = fort.Y,
        };
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, rally));
        Assert.Contains(
            $"{fort.X},{fort.Y}",
            bert.ReadNews().Single(static news => news.StartsWith("UIAlliance_Rally"))
        );
        // The tile of the fort tells only members about the rally.
        Assert.True(bert.AskForTile(fort.X, fort.Y).RallyEnds > server.Clock.Now);
        Assert.Equal(0, carl.AskForTile(fort.X, fort.Y).RallyEnds);
        Assert.Equal(
            "AllianceAssemblyCool",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province)
        );
        // A cancelled rally ends for all members, but the waiting time before the next one remains.
        Assert.Equal(
            "UIAlliance_NoRight",
            bert.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province)
        );
        Assert.Equal(
            "UIAlliance_NoRally",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province + 1)
        );
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province));
        Assert.Single(bert.ReadNews(), static news => news.StartsWith("UIAlliance_RallyEnded"));
        Assert.Equal(
            "UIAlliance_NoRally",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province)
        );
        Assert.Equal(
            "AllianceAssemblyCool",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province)
        );
        server.Clock.Advance(6 * Hour);
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province));
        // Members who were away get mails.
        Assert.Equal(
            3,
            server.Loop.Ask(() =>
                Mails.Box(server.Player("Bert")).Count(static mail => mail.Title == "AllianceAssemblyTitle")
            )
        );
    }
}
