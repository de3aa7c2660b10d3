/*
 * Each test runs a real server in the test's own process, on a map with two famous cities and a
 * clock that the test moves by hand. Gather founds the alliance of the Owls and TakeCity gives it
 * the first city, so that order matters wherever both are used. Orders then go through test
 * clients, whose Refusal gives null for an accepted order and a text key for a refused one. State
 * that no client shows is read or changed through Ask. After such a change, tests often advance
 * the clock by a second before they check what follows from it.
 */
using Server.World;

/// <summary>Tests of an alliance that takes a famous city, benefits from it, and becomes a nation.</summary>
public sealed class NationTests : ServerTest
{
    const int Wood = (int)ResType.RESOURCE_TYPE_WOOD;
    const int Metal = (int)ResType.RESOURCE_TYPE_METAL;
    const int Stone = (int)ResType.RESOURCE_TYPE_STONE;
    /// <summary>
    /// The colour that the Owls ask for. Another test uses Red + 1 when it needs a different one.
    /// </summary>
    const int Red = 0;

    /// <summary>The famous city near Anna's own. It brings wood.</summary>
    static readonly Landmark famous = TestWorld.FamousCity(1803, 315);

    /// <summary>
    /// A copy that differs in X alone, so name, kind and level are equal and only the coordinates
    /// tell the two cities apart.
    /// </summary>
    static readonly Landmark second = famous with { X = 2200 };

    /// <summary>
    /// Field initializers run before the constructor's body, so the folder exists when Open reads
    /// its path.
    /// </summary>
    readonly TempFolder folder = new();

    /// <summary>
    /// xUnit creates a new instance of the class for each test, so no test sees another's world.
    /// </summary>
    public NationTests() => server = Open();

    public override async Task DisposeAsync()
    {
        // The server keeps its world in the folder, so it has to stop before the folder goes.
        await server.DisposeAsync();
        folder.Dispose();
    }

    /// <summary>
    /// Called a second time by the test that restarts the server: the same folder brings the old
    /// world back, while the clock begins at TestClock.Start again.
    /// </summary>
    LocalServer Open() =>
        new(
            new()
            {
                Places = new FlatPlaces { Landmarks = [famous, second] },
                FixedTime = TestClock.Start,
                Folder = folder.Path,
            }
        );

    /// <summary>
    /// This and the two cities below are looked up at each use, so after a restart they come from
    /// the new server's world. They are read inside Ask, and Owls needs Gather first.
    /// </summary>
    Alliance Owls => Alliances.Named(server.World, "Owls")!;
    MapCity City => Cities.At(server, famous.X, famous.Y)!;
    MapCity Second => Cities.At(server, second.X, second.Y)!;

    /// <summary>
    /// Reads how fast the wood grows, not how much there is, so wood that Bert sends away doesn't
    /// disturb a comparison.
    /// </summary>
    int WoodOf(string name) => Ask(() => Purse.Stock(server.Player(name), Wood).Increment);

    /// <summary>
    /// Returns null if the march sets out, and otherwise the reason for the refusal.
    /// </summary>
    string? Attack(TestClient client, string name)
    {
        // Each call equips another army, so an attack doesn't depend on what the one before it
        // lost.
        var army = server.Arm(name, soldiers: 100_000);
        // The target is one tile beside the city's listed coordinates, and must still count as the
        // city.
        return client.March(army, MarchType.PURPOSE_TYPE_FIGHT, famous.X + 1, famous.Y);
    }

    /// <summary>
    /// Makes Anna the leader of the Owls and Bert a member without an office. Carl is in no alliance.
    /// </summary>
    void Gather() => Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));

    /// <summary>
    /// Hands the city over without a march, so it costs neither soldiers nor game time.
    /// </summary>
    void TakeCity() => Ask(() => Cities.Take(server, server.Player("Anna"), City));

    [Fact]
    public void All_members_benefit_from_a_famous_city_that_one_of_them_conquers()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Assert.Equal(MarchRefusals.ForAlliances, Attack(carl, "Carl"));
        Gather();
        // Measured after the alliance exists and before it has the city, so that only the city can
        // explain a difference.
        var woodBefore = WoodOf("Bert");
        // One attack need not be enough. The limit of 20 keeps a siege that never succeeds from
        // running forever; the check after the loop then fails.
        for (var i = 0; i < 20 && Ask(() => City.Alliance is null); i++)
        {
            Assert.Null(Attack(anna, "Anna"));
            // Gives the army time to arrive and fight before the next look at the owner.
            server.PassTime(10 * Minute);
        }
        Assert.Equal(("Owls", 6), Ask(() => (City.Alliance?.Name, City.Level)));
        // Bert never fought for the city, so the refusal shows that it belongs to the whole
        // alliance.
        Assert.Equal(MarchRefusals.AlreadyOurs, Attack(bert, "Bert"));

        // Bert's production of wood rises, and his list of buffs says so.
        Assert.Equal(woodBefore + 1000, WoodOf("Bert"));
        const string wood = "22";
        bert.Ask(
            C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER,
            new BuffQuestion
            {
                Target = Ask(() => server.Player("Bert").Uid),
                Kind = EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER,
                Form = QUERYTYPE.BUFF,
            }
        );
        Assert.Contains(wood, bert.Answer<BuffList>(S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER).Buffs);

        // Members find the city in a list, and all players can read who conquered it first.
        bert.Ask(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
        // The only entry expected: the second city has the same name, but nobody has taken it.
        var place = new AlliancePlace
        {
            Area = 31181,
            Name = famous.Name,
            Kind = (CityType)famous.Kind,
            X = famous.X,
            Y = famous.Y,
            Level = famous.Level,
        };
        Assert.Equal([place], bert.Answer<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO).Places);
        Assert.Equal(
            $"Anna,{Ask(() => server.Player("Anna").Role.PhotoID)}",
            carl.AskForTile(famous.X, famous.Y).FirstAttackers
        );

        // A player who leaves the alliance loses the city's benefits.
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_QUIT));
        // The loss is checked one second after Bert has left.
        server.Clock.Advance(1);
        Assert.Equal(woodBefore, WoodOf("Bert"));
    }

    [Fact]
    public void Members_fill_a_citys_stores_from_which_officers_pay_for_its_next_level()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Gather();
        var woodBefore = WoodOf("Bert");
        TakeCity();
        // Metal and stone go straight into the stores, which leaves crop and wood for Bert to
        // bring. He gets enough to load 20,000 of each.
        Ask(() =>
        {
            server.Player("Bert").GiveResources(50_000);
            City.State![FamousCities.Stock(Metal)] = 10_000L;
            City.State[FamousCities.Stock(Stone)] = 10_000L;
        });
        // Anna may give this order, but the stores still lack crop and wood.
        Assert.Equal("UI_FortUpgrade_Tip", Raise(anna));
        Assert.Null(
            bert.Carry(server.Arm("Bert", soldiers: 100_000), famous.X, famous.Y, (Purse.Crop, 20_000), (Wood, 20_000))
        );
        // The load counts only once Bert's army has reached the city.
        server.PassTime(10 * Minute);
        // Asked when the stores are full, so that the refusals can only come from who is asking: a
        // member without an office, and a stranger.
        Assert.Equal(("UIAlliance_NoRight", MarchRefusals.Foreign), (Raise(bert), Raise(carl)));
        Assert.Null(Raise(anna));
        // The level that was just ordered keeps a second one from starting right away.
        Assert.Equal("UI_FortUpgrade_Tip", Raise(anna));
        server.PassTime(2 * Hour);
        Assert.Equal((7, 14000), Ask(() => (City.Level, Cities.MaxWallHealth(City))));
        // The city brought 1000 at level 6, as the conquest test shows, and brings 1150 at level
        // 7.
        Assert.Equal(woodBefore + 1150, WoodOf("Bert"));

        static string? Raise(TestClient client) =>
            client.Refusal(
                AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP,
                new MapPoint { X = famous.X, Y = famous.Y }
            );
    }

    [Fact]
    public async Task A_nation_is_founded_everybody_sees_its_colour_and_it_outlives_the_server()
    {
        // These clients have a block of their own, so that they are closed before the server stops
        // below.
        using (var anna = TestClient.Settled(server))
        using (var bert = TestClient.Settled(server, "Bert"))
        using (var carl = TestClient.Settled(server, "Carl"))
        {
            Gather();
            TakeCity();
            anna.Ask(AllianceOrders.CS_GUILD_ESTABLISH_STATE_COND);
            // Holding the city already meets two of the needs. Level and era are still open, and
            // the order of the list counts.
            Assert.Equal(
                [
                    (NationNeed.FamousCities, true),
                    (NationNeed.Level, false),
                    (NationNeed.Era, false),
                    (NationNeed.GreatCities, true),
                ],
                anna.Answer<NationConditionList>(AllianceAnswers.SC_GUILD_ESTABLISH_CONDITION)
                    .Conditions.Select(static condition => (condition.Need, condition.IsMet))
            );
            Assert.Equal("AllianceNation251", anna.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red)); // "Your alliance cannot rise yet."
            // Fulfils the two open needs directly, without playing up to them.
            Ask(() =>
            {
                Eras.Begin(server.World, era: 1, server.Clock.Now);
                Owls.Level = 2;
            });
            // With all needs met, Bert's refusal can only be due to his missing office.
            Assert.Equal("UIAlliance_NoRight", bert.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red));
            Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red));
            var chosen = new NationColourChosen
            {
                IsAccepted = true,
                Colour = new() { Nation = "Owls", Colour = Red },
            };
            // Carl is in no alliance and asked for nothing, so the choice must be sent to
            // outsiders as well.
            Assert.Equal(chosen, carl.Answer<NationColourChosen>(AllianceAnswers.SC_GUILD_STATE_COLOUR));
            Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_ESTABLISH_STATE));
            // The rank is read from Bert's role, not from the alliance, so founding the nation
            // must also reach its ordinary members.
            Assert.Equal(
                (NationRanks.Duchy, 25 + 8),
                Ask(() => (server.Player("Bert").Role.GuildState, Alliances.MaxMembers(Owls)))
            );
            // The nation can't be founded a second time, and can't become a kingdom yet.
            Assert.Equal("AllianceNation251", anna.Refusal(AllianceOrders.CS_GUILD_ESTABLISH_STATE)); // "Your alliance cannot rise yet."
            anna.Ask(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE, NationRanks.Kingdom);
            const int refused = 0;
            Assert.Equal([refused], anna.Answer(AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE));
        }

        // Both servers use the same folder, so the first must have stopped before the second opens
        // it.
        await server.DisposeAsync();
        // Goes into the field, so that the helpers and DisposeAsync work with the new server.
        server = Open();
        // Dora is new to this world, so what she learns about the Owls can only come from what the
        // folder kept.
        using var stranger = TestClient.Settled(server, "Dora");
        server.Clock.Advance(1);
        stranger.Refusal(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR);
        stranger.Ask(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR);
        var province = new NationProvince
        {
            Province = TestClient.Province,
            Colour = Red,
            Nation = "Owls",
        };
        Assert.Equal(
            [province],
            stranger.Answer<NationProvinceList>(AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR).Provinces
        );
    }

    [Fact]
    public void A_nation_loses_its_rank_with_its_cities()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Gather();
        TakeCity();
        // Sets the rank directly, which spares the test the needs for founding a nation.
        Ask(() =>
        {
            Nations.SetRank(server, Owls, NationRanks.Duchy);
            return Owls.Colour = Red + 1;
        });
        server.Clock.Advance(1);
        // All of this runs in one Ask, so the clock stands still between the conquests.
        Ask(() =>
        {
            // With a single city left, a kingdom becomes a duchy. Taking the other city counts as beating a kingdom.
            var foxes = server.FoundAlliance("Foxes", "Carl");
            Cities.Take(server, server.Player("Anna"), Second);
            Owls.State = NationRanks.Kingdom;
            Cities.Take(server, server.Player("Carl"), Second);
            // The victory counts for the rank that the Owls had before the loss: one kingdom
            // beaten and no duchy, although they are a duchy now.
            Assert.Equal(
                (NationRanks.Duchy, 1, 0),
                (
                    Owls.State,
                    Nations.CountBeaten(foxes, NationRanks.Kingdom),
                    Nations.CountBeaten(foxes, NationRanks.Duchy)
                )
            );
            // A nation without cities ends, and another one can use its colour.
            Cities.Take(server, server.Player("Carl"), City);
            // Again the old rank counts. The Owls were a duchy when they lost their last city, so
            // the Foxes now have one beaten duchy.
            Assert.Equal(((int)GuildLevel.Alliance, 1), (Owls.State, Nations.CountBeaten(foxes, NationRanks.Duchy)));
        });
        server.Clock.Advance(1);
        Assert.Equal(
            new EndedNation { Alliance = "Owls" },
            bert.Answer<EndedNation>(AllianceAnswers.SC_GUILD_MSG_STATE_DOWNGRAD_GUILD)
        );
    }

    [Fact]
    public void Points_for_broken_walls_buy_each_offer_once_a_day()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Gather();
        BreakWalls();
        const int buy = ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY;
        const int levelCards = 1;
        Assert.Null(anna.Refusal(buy, levelCards));
        // Of the 10,000 points from BreakWalls, the purchase took 400.
        Assert.Equal(9600, Ask(() => server.Player("Anna").Role.CurAtkCityValue));
        // The alliance's list shows the total exploit of each member, which doesn't go down when a member spends some.
        anna.Ask(AllianceOrders.CS_GUILD_MEMBER_LIST);
        var members = anna.Answer<MemberPage>(AllianceAnswers.SC_GUILD_MEMBER_LIST).Members;
        // Anna has only 9600 left to spend, yet is listed with as many points as Bert, who bought
        // nothing.
        Assert.Equal([10_000, 10_000], members.Select(static member => member.AttackPoints));
        Assert.Equal("CountryShop_HasToday", anna.Refusal(buy, levelCards));

        // The next day brings new goods. A red point shows that until the player has looked at the shop.
        Assert.Equal(0, ShopMark());
        server.Clock.Advance(Day);
        Assert.Equal(1, ShopMark());
        anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, RedNoteType.RNT_CONQUER_SHOP);
        // The clock falls behind the beginning of the day.
        server.Clock.Advance(-Day);
        // The new day's goods have arrived and stay on sale, although the clock shows the day
        // before.
        Assert.Null(anna.Refusal(buy, levelCards));
        // The purchase counts for the new day, so setting the clock back doesn't allow another.
        Assert.Equal("CountryShop_HasToday", anna.Refusal(buy, levelCards));
        Assert.Equal(0, ShopMark());

        // Shifts the shop's bit to the lowest place and masks the rest, as the shift binds tighter
        // than the "&". If the bit were number 3, flags of 8 would give 8 >> 3 & 1 = 1. The sum
        // covers all entries, so 1 means that exactly one has the bit.
        long ShopMark() =>
            Ask(() =>
                server
                    .Player("Anna")
                    .Role.RedPointMarks.Sum(static mark => mark.Flags64 >> (int)RedNoteType.RNT_CONQUER_SHOP & 1)
            );
    }

    const int GoodOfEveryNation = 13121;

    static string? BuyFromNation(TestClient client) =>
        client.Refusal(AllianceOrders.CS_GUILD_BUY_SHOP_WARES, GoodOfEveryNation);

    /// <summary>
    /// Throws if the shop doesn't offer the good, which fails the test. Call it inside Ask, as it
    /// reads the world.
    /// </summary>
    int LeftOf(int good) => Owls.Goods.Find(offer => offer.Award == good)!.Left;

    /// <summary>Gives both members of the Owls exploits, with which they can pay in shops.</summary>
    void BreakWalls() =>
        Ask(() =>
        {
            foreach (var name in new string[] { "Anna", "Bert" })
                Deeds.AddWallDamage(server.Player(name), 10_000);
        });

    [Fact]
    public void A_nations_shop_sells_each_member_a_good_once_a_day()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Gather();
        BreakWalls();
        // The Owls aren't a nation yet, so their shop has nothing to sell, even to a member with
        // enough points.
        Assert.Equal("CountryShopPanel011", BuyFromNation(anna)); // "This is sold out."
        TakeCity();
        Ask(() => Nations.SetRank(server, Owls, NationRanks.Duchy));
        server.Clock.Advance(1);
        Assert.Equal("CountryShop_Newcomer", BuyFromNation(bert));
        // The wait ends Bert's time as a newcomer, and Anna's as well.
        server.Clock.Advance(3 * Day);
        Assert.Null(BuyFromNation(bert));
        // The good cost 2500 of Bert's 10,000 points, and one of five pieces is gone.
        Assert.Equal((7500, 4), Ask(() => (server.Player("Bert").Role.CurAtkCityValue, LeftOf(GoodOfEveryNation))));
        Assert.Equal("CountryShop_HasToday", BuyFromNation(bert));
        // The daily limit holds for each member, so Bert's purchase doesn't stop Anna.
        Assert.Null(BuyFromNation(anna));
        server.Clock.Advance(Day);
        Assert.Null(BuyFromNation(bert));
    }

    /// <summary>Losing cities and taking them again must not add their goods a second time.</summary>
    [Fact]
    public void More_cities_add_goods_to_a_nations_shop_once_a_day()
    {
        const int ofThreeCities = 13122;
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Gather();
        BreakWalls();
        TakeCity();
        Ask(() => Nations.SetRank(server, Owls, NationRanks.Duchy));
        server.Clock.Advance(1);
        server.Clock.Advance(3 * Day);
        // Leaves 4 of 5 pieces, so that a wrong refill would show in the last check.
        Assert.Null(BuyFromNation(bert));
        var goodsBefore = Ask(() => Owls.Goods.Count);
        // The first round brings the new goods. The second repeats the gain on the same day, and
        // must bring nothing.
        for (var again = 0; again < 2; again++)
        {
            Ask(() =>
            {
                // Together with the conquered city, these make three. They exist only in the
                // alliance's list.
                foreach (var x in new int[] { 100, 200 })
                    Owls.Cities.Add(
                        new()
                        {
                            X = x,
                            Y = 100,
                            Kind = (int)AreaKind.FamousCity,
                            Level = 6,
                        }
                    );
            });
            // The server must see the three cities before they are taken away again.
            server.Clock.Advance(1);
            Ask(() =>
            {
                // Skips the conquered city, so the nation keeps one. The copy is needed because a
                // list can't be changed while it is being enumerated.
                foreach (var city in Owls.Cities.Skip(1).ToList())
                    Owls.Cities.Remove(city);
            });
            server.Clock.Advance(1);
        }
        // Two more offers, not four, after two rounds. The new good has its full 5 pieces, and the
        // old one wasn't filled up from 4.
        Assert.Equal(
            (goodsBefore + 2, 5, 4),
            Ask(() => (Owls.Goods.Count, LeftOf(ofThreeCities), LeftOf(GoodOfEveryNation)))
        );
    }

    [Fact]
    public void Orders_buy_a_search_for_treasure()
    {
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Gather();
        const int search = ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE;

        // Ids of the table with the kinds of searches.
        const int forOrders = 1;
        const int forCities = 2;
        Assert.Equal("TreasurePanel009", anna.Refusal(search, forOrders)); // "Opens in the era "{0}"."
        Ask(() => Eras.Begin(server.World, era: 3, server.Clock.Now));
        Assert.Equal(OrderStock.TooSmall, anna.Refusal(search, forOrders));
        // TakeCity isn't called in this test, so the Owls have no city for this kind of search.
        Assert.Equal("TreasurePanel_Cities", anna.Refusal(search, forCities));
        // Enough for five searches at 20 each, so the third one below is refused because of the
        // daily limit and not for want of orders.
        Ask(() => Owls.Orders = 100);
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(search, forOrders));
        Assert.Null(anna.Refusal(search, forOrders));
        Assert.Null(anna.Refusal(search, forOrders));
        Assert.Equal("TreasurePanel_Enough", anna.Refusal(search, forOrders));
        // The day isn't over when the clock falls behind its beginning.
        server.Clock.Advance(-Day);
        Assert.Equal("TreasurePanel_Enough", anna.Refusal(search, forOrders));
        // Returns to the day on which the searches were bought, so both still count as today's.
        server.Clock.Advance(Day);
        anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA);
        // Two searches at 20 orders each leave 60 of 100.
        var state = new TreasureHuntState
        {
            FamousCities = 0,
            Today = 2,
            MostPerDay = 2,
            Week = 2,
            MostPerWeek = 6,
            Orders = 60,
        };
        Assert.Equal(state, anna.Answer<TreasureHuntState>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DATA));
        // Each of the two searches places two treasures near Bert, who bought neither.
        Assert.Equal(
            4,
            Ask(() =>
                server
                    .World.Only<FrontierPiece>()
                    .Treasures.Count(treasure => treasure.Once && treasure.Near == server.Player("Bert").Uid)
            )
        );
        // The arguments follow the "#", separated by commas: "key#Anna,2,x" would give "Anna" and
        // "2".
        Assert.Equal(
            ["Anna", "2"],
            Ask(() => Mails.Box(server.Player("Bert")).Last(static mail => mail.Title == "UIAlliance_Treasure"))
                .Content.Split('#')[1]
                .Split(',')[..2]
        );
    }
}
