/*
 * Checks the rules for land at two depths. The two theories with nations and open parts as input
 * call LandTypes directly and pass a predicate that says which parts are open, so they need no
 * server. The other two tests start a LocalServer, hand it the open parts as ExtraParts, and judge
 * the rules by their effects: the cities that a client is told about, and the route that is found
 * after a passage was bought. The last one first sets up alliances and cities on the server's
 * loop, because both the purchase and the search for a route depend on them.
 */
using Server.World;
using static Common.LandType;

/// <summary>Tests how land counts for a player, depending on the parts of the game that a server has opened.</summary>
public sealed class LandTypesTests
{
    /// <summary>
    /// The parts of the game that are open, the nations of a province, whether it was discovered late, the nations that
    /// take newcomers, and the types that its land has then.
    /// </summary>
    public static TheoryData<SWITCH_UPDATA_MODULE[], LandType[], bool, LandType[], LandType[]> Provinces =>
        new()
        {
            { [], [OldNation_Wild], true, [], [GuildFight, NotOldNation_Wild] },
            { [NewLands], [OldNation_Wild], true, [], [NewLand, NotOldNation_Wild] },
            { [OldNations], [OldNation_Egypt, OldNation_Persia], false, [], [OldNation_Egypt, OldNation_Persia] },
            { [OldNations], [OldNation_Rome, None], false, [], [Neutral] },
            { [Crown], [OldNation_Rome, OldNation_Egypt], false, [OldNation_Rome], [OldNation_Rome, Neutral] },
            { [Crown], [None, OldNation_Egypt], true, [OldNation_Rome], [Neutral] },
            { [Crown, NewLands], [None, OldNation_Egypt], true, [OldNation_Rome], [NewLand] },
            { [Beginners, OldNations], [OldNation_Rome], false, [OldNation_Rome], [NewPlayer] },
            { [Beginners, OldNations], [OldNation_Rome], false, [OldNation_China], [GuildFight] },
        };

    /// <summary>
    /// A row of the table names just the parts that count as open; a part that it leaves out counts
    /// as closed.
    /// </summary>
    const SWITCH_UPDATA_MODULE NewLands = SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWLAND;
    const SWITCH_UPDATA_MODULE OldNations = SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT;
    const SWITCH_UPDATA_MODULE Beginners = SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT;
    const SWITCH_UPDATA_MODULE Crown = SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ORDOVAN;

    /// <summary>
    /// The array's own Contains answers whether a part is open. The expected types are compared in
    /// order, so [Neutral, OldNation_Rome] would not pass for [OldNation_Rome, Neutral].
    /// </summary>
    [Theory]
    [MemberData(nameof(Provinces))]
    public void Land_types_follow_from_the_nations_and_the_open_parts(
        SWITCH_UPDATA_MODULE[] openParts,
        LandType[] nations,
        bool isNew,
        LandType[] nationsOfNewcomers,
        LandType[] expected
    ) =>
        Assert.Equal(
            expected,
            LandTypes.Of(
                [.. nations.Select(static nation => (int)nation)],
                isNew,
                [.. nationsOfNewcomers.Select(static nation => (int)nation)],
                openParts.Contains
            )
        );

    /// <summary>The nation to which a province and its new players belong.</summary>
    const int OwnNation = 1;

    /// <summary>Other nations can't attack the famous cities of new players.</summary>
    [Theory]
    [
        InlineData(Beginners, OwnNation, false),
        InlineData(Beginners, OwnNation + 1, true),
        InlineData(OldNations, OwnNation + 1, false)
    ]
    public void Only_their_own_nation_fights_for_the_cities_of_newcomers(
        SWITCH_UPDATA_MODULE part,
        int nation,
        bool shut
    ) =>
        Assert.Equal(
            shut,
            LandTypes.AreCitiesClosedTo(
                nation,
                LandTypes.Of([OwnNation], isNew: false, [OwnNation], open => open == part),
                [OwnNation]
            )
        );

    /// <summary>
    /// Each of the two areas that the client asks for encloses one landmark: (2150, 2750) lies
    /// within 2100 to 2200 and 2700 to 2800, and (1850, 350) within 1800 to 1900 and 300 to 400.
    /// Both cities are thus asked about, and the answer has to leave one out.
    /// </summary>
    [Fact]
    public async Task Clients_are_told_which_great_cities_only_others_can_fight_for()
    {
        var own = TestWorld.FamousCity(2150, 2750);
        var foreign = TestWorld.FamousCity(1850, 350);
        List<SWITCH_UPDATA_MODULE> parts = [];
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Landmarks = [own, foreign] },
                FixedTime = TestClock.Start,
                ExtraParts = parts,
            }
        );
        using var anna = TestClient.Settled(server);
        // The list given to the server as ExtraParts was empty until here, so Anna settles before
        // these parts are added. The order for the grids must follow, since its answer shows their
        // effect.
        parts.AddRange([Beginners, SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_MODULE]);
        anna.Ask(
            ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS,
            AskForGrids.In(new(2100, 2700, 2200, 2800), second: new(1800, 300, 1900, 400))
        );
        var cities = anna.Answer<ProtectedCityList>(MapAnswers.SC_SUB_MSG_UPDATE_CITIES_OPP).Cities;
        // Assert.Single fails for no city as well as for two, so this also checks that the foreign
        // one is missing from the list.
        Assert.Equal((int)PackedTile.Pack(own.X, own.Y), Assert.Single(cities).Tile);
    }

    /// <summary>
    /// In the land of an old nation, a passage that an alliance has bought also leads past the land of strangers.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public async Task A_bought_passage_through_an_old_nations_land_also_crosses_strangers_land(bool oldNations)
    {
        // The test holds on to the realm that the server's places use, so that it looks up
        // provinces, centres and kinds of areas on the same map.
        var realm = new Realm();
        await using var server = new LocalServer(
            new()
            {
                Places = new RealmPlaces(() => realm),
                FixedTime = TestClock.Start,
                ExtraParts = oldNations ? [OldNations] : [],
            }
        );
        using var anna = TestClient.Settled(server, province: TestClient.ProvinceOfRealm);
        using var bert = TestClient.Settled(server, "Bert", TestClient.ProvinceOfRealm);
        // The scene is set in one call on the server's loop, which hands back the two ends of the
        // route and the province between them that the purchase names.
        var (home, goal, province) = server.Loop.Ask(() =>
        {
            var own = server.Player("Anna");
            var other = server.Player("Bert");
            Eras.Begin(server.World, era: 6, server.Clock.Now);
            server.FoundAlliance("Owls", "Anna");
            Purse.GiveMoney(own, Purse.Copper, 1_000_000);
            var home = Cities.HomeOf(own)!.Value;
            // Picks the nearest province, other than the players' own, that has exactly one nation
            // with a number up to 4: [3] fits, while [3, 4] and [5] don't. Distance is the sum of
            // both differences, so a city 30 tiles away in X and 40 in Y counts as 70.
            var next = realm
                .FamousCities.Keys.Where(key =>
                    key != TestClient.ProvinceOfRealm && Server.Holdings.OldNations.Of(key) is [<= 4]
                )
                .MinBy(key =>
                {
                    var famousCity = realm.CentreOf(realm.FamousCities[key]);
                    return Math.Abs(famousCity.X - home.X) + Math.Abs(famousCity.Y - home.Y);
                });
            // The famous city of this province goes to Bert's alliance, so Anna's purchase
            // concerns a province that another alliance holds.
            var (x, y) = realm.CentreOf(realm.FamousCities[next]);
            server
                .FoundAlliance("Foxes", "Bert")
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
            var town = server.Places.Free(next, new HashSet<(int, int)>())!.Value;
            // Existence is tested first, so that province and kind are looked up just for areas
            // that exist.
            bool IsTown(int area) =>
                AreaGrid.Exists(area) && realm.ProvinceOf(area) == next && !AreaKind.IsGreat(realm.KindOf(area));
            // Bert gets a city in each lesser area of the province, which makes this land a
            // stranger's for Anna. Without these cities, the route could succeed without crossing
            // such land.
            foreach (var area in Enumerable.Range(1, AreaGrid.Count).Where(IsTown))
                other.Role.ExtraCities.Add(
                    new()
                    {
                        X = realm.CentreOf(area).X,
                        Y = realm.CentreOf(area).Y,
                        CityUid = server.World.NextUid('C'),
                        Name = "Foxden",
                        Level = 1,
                    }
                );
            return (home, town, next);
        });
        server.Clock.Advance(1);
        // The purchase must be accepted in both cases, so that a difference in the route comes
        // from the open part and not from a failed order.
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_BUY_PASS_RIGHT,
                new BuyPassage { Province = province, Offer = PassageOffer.ForSale }
            )
        );
        server.Clock.Advance(1);
        // A route counts as found if it has more than one point. With the old nations closed, the
        // same purchase must leave Anna without one.
        Assert.Equal(
            oldNations,
            server.Loop.Ask(() => server.Roads.FindRoute(server.Player("Anna"), home, goal).Count > 1)
        );
    }
}
