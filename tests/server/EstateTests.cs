/*
 * Checks how farms and towers are ordered, finished, upgraded, attacked and given up. A test
 * starts a server, usually through World, settles Anna with a client and then calls Furnish, which
 * gives her the means to build and a piece of land. Order sends the building orders and returns
 * null or the reason of the refusal, and the results are read within the server's loop, for farms
 * through Farming. The clock starts at a fixed time, and the tests advance it to let building,
 * repair and demolition take place.
 */
using Server.Features;
using Server.World;

/// <summary>Tests of buildings on the lords' own land.</summary>
public sealed class EstateTests
{
    const CityType Farm = CityType.CONF_CITY_TYPE_PERSONAL_FARM;
    const CityType Sawmill = CityType.CONF_CITY_TYPE_PERSONAL_TREE;
    const CityType Tower = CityType.CONF_CITY_TYPE_PERSONAL_WARNNING;

    /// <summary>Creates a world in which each tile is a field of this level, or open ground for level 0.</summary>
    static LocalServer World(int level, string? folder = null, long now = TestClock.Start) =>
        new(
            new()
            {
                Places = new FlatPlaces
                {
                    Resource = (level > 0 ? Purse.Crop : (int)ResType.RESOURCE_TYPE_LEVEL1, level),
                    Open = true,
                },
                FixedTime = now,
                Folder = folder,
            }
        );

    /// <summary>
    /// Makes Anna rich, with a large castle, in the era after the peace. Returns a piece of land that she holds.
    /// </summary>
    static (int X, int Y) Furnish(LocalServer server) =>
        server.Loop.Ask(() =>
        {
            // Anna must have settled before, because the land is found from her first city, 5
            // tiles away in both directions. Tests that need an obstacle, such as an earlier era
            // or a small castle, change these values afterwards.
            var anna = server.Player("Anna");
            Eras.Begin(server.World, era: 1, server.Clock.Now);
            anna.Role.MainCityLevel = 20;
            anna.GiveResources(100_000);
            Purse.GiveMoney(anna, Purse.Copper, 10_000);
            var city = anna.Role.Cities[0];
            var land = (X: city.X + 5, Y: city.Y + 5);
            Fields.Take(server, anna, land.X, land.Y);
            return land;
        });

    /// <summary>
    /// Reads the farm together with the crop yield from land and the copper. The pattern matches
    /// only if Anna has exactly one building; otherwise all four values are defaults, so level 0
    /// also stands for "no farm".
    /// </summary>
    static (int Level, BuildingState State, long Yield, long Copper) Farming(LocalServer server) =>
        server.Loop.Ask(() =>
            Estates.Of(server.Player("Anna")) is [var farm]
                ? (
                    farm.Level,
                    farm.State,
                    Purse.Stock(server.Player("Anna"), Purse.Crop).LandIncrement,
                    Purse.Money(server.Player("Anna"), Purse.Copper).Value
                )
                : default
        );

    /// <summary>
    /// Returns the hourly yield of a crop field. With a farm, a field yields as much as one of a higher level.
    /// </summary>
    static long YieldOf(int level) =>
        GameTables
            .Get<ResourcesBlockConfig>()
            .Rows.Single(row => row.ResType == Purse.Crop && row.ResLevel == level)
            .Output;

    [Fact]
    public async Task A_farm_is_built_raised_and_given_up_over_restarts()
    {
        using var folder = new TempFolder();
        (int X, int Y) land;
        // The first server must be disposed of before the second opens the same folder, so that
        // the second continues from what the first saved. The block takes care of that, and land
        // is declared outside because both need it.
        await using (var server = World(6, folder.Path))
        {
            using var client = TestClient.Settled(server);
            land = Furnish(server);
            var copper = server.Money("Anna", Purse.Copper);
            // If players build on land that they are giving up, they keep the land.
            Assert.Null(client.Refusal(MapOrders.CS_SUB_MSG_DROP_GRID, new MapPoint { X = land.X, Y = land.Y }));
            // Makes sure that the giving up is really under way, or the building order would have
            // nothing to stop.
            Assert.True(
                server.Loop.Ask(() => Fields.RowOf(server.Player("Anna"), land.X, land.Y)!.AbandonTime)
                    > TestClock.Start
            );
            Assert.Null(Order(client, EstateOrders.CS_PSBUILDING_BUILD, land, "Estate_Farm", Farm));
            // While the farm is being built, its level is 0 and the field still yields as level 6.
            // The price of 700 copper is taken at once.
            Assert.Equal((0, BuildingState.Building, YieldOf(6), copper - 700), Farming(server));
            // The tile is taken as soon as building starts, so the same order fails although the
            // farm isn't finished.
            Assert.NotNull(Order(client, EstateOrders.CS_PSBUILDING_BUILD, land, "Estate_Farm", Farm));
            // Players see how many armies help to build.
            server.Loop.Ask(() =>
                StandingArmies.Add(
                    server.Player("Anna"),
                    server.Player("Anna").Own<Army>()[0],
                    land,
                    MarchType.PURPOSE_TYPE_BUILD_FORT
                )
            );
            server.Clock.Advance(1);
            Assert.Equal(1, server.Loop.Ask(() => Estates.At(server.Player("Anna"), land.X, land.Y)!.Armies));
        }
        // The new server starts an hour later, the time that a farm takes without helpers.
        // Advancing by 1 lets it complete the work that ended while it was down. The level is then
        // 7, one above the field's 6, and the yield is that of a level 7 field.
        await using (var server = World(6, folder.Path, TestClock.Start + Hour))
        {
            server.Clock.Advance(1);
            Assert.Equal(
                (7, BuildingState.Normal, YieldOf(7)),
                (Farming(server).Level, Farming(server).State, Farming(server).Yield)
            );
            // The upgrade ended while Anna was away, so a mail tells her.
            Assert.Contains(
                server.Loop.Ask(() =>
                    Mails.Box(server.Player("Anna")).Select(static letter => letter.Content).ToList()
                ),
                text => text == $"Fort_Done#@,Estate_Farm,{land.X},{land.Y},7"
            );
            // Anna comes back only after the mail has been checked, because the test needs her to
            // be away when the work ends.
            using var client = TestClient.Back(server);
            // Read before the upgrade is paid, so that the net loss after the cancellation can be
            // checked: 800 paid and 400 returned leave 400 less.
            var copper = Farming(server).Copper;
            Assert.Null(Order(client, EstateOrders.CS_PSBUILDING_LEVEL_UP, land));
            Assert.Equal("UIEstate_Busy", Order(client, EstateOrders.CS_PSBUILDING_LEVEL_UP, land));
            Assert.Null(Order(client, EstateOrders.CS_PSBUILDING_CANCEL_LEVELUP, land));
            // A player who cancels an upgrade gets half of its price back.
            Assert.Equal((7, BuildingState.Normal, YieldOf(7), copper - 400), Farming(server));

            Assert.Null(Order(client, EstateOrders.CS_PSBUILDING_DISTORY, land));
            Assert.Null(Order(client, EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, land));
            // Two hours are longer than a demolition takes, so a farm that still has level 7
            // proves that the cancellation worked. The second demolition, which isn't cancelled,
            // is over after one hour.
            server.Clock.Advance(2 * Hour);
            Assert.Equal(7, Farming(server).Level);
            Assert.Null(Order(client, EstateOrders.CS_PSBUILDING_DISTORY, land));
            server.Clock.Advance(Hour);
            Assert.Equal(0, Farming(server).Level);
            // The field itself must remain.
            Assert.Equal(
                YieldOf(6),
                server.Loop.Ask(() => (long)Purse.Stock(server.Player("Anna"), Purse.Crop).LandIncrement)
            );
        }
    }

    [Fact]
    public async Task Buildings_are_lost_with_the_land_that_they_stand_on()
    {
        // Level 0 gives open ground, where a tower can stand. A farm would be refused there.
        await using var server = World(0);
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var land = Furnish(server);
        Assert.Null(Order(anna, EstateOrders.CS_PSBUILDING_BUILD, land, "Eagle's eye", Tower));
        server.Clock.Advance(Hour);
        Assert.Contains($"Fort_Done#Eagle's eye,{land.X},{land.Y},1", anna.ReadNews());
        // The tower raises the defence of Anna's heroes. The value is checked here so that the 0
        // after its fall means a lost bonus and not one that was never there.
        var defence = Defence();
        Assert.True(defence > 0);

        // Other players see the building. It needs room, so the tiles around it can't be attacked by themselves.
        Assert.Equal(
            new((int)PackedTile.Pack(land.X, land.Y), Holder: 1, Tower, Level: 1, Health: 100),
            Assert.Single(bert.AskForMap(land.X, land.Y, land.X, land.Y).Estates)
        );
        Assert.Equal(
            MarchRefusals.BuiltOver,
            server.Loop.Ask(() =>
                Targets.Refusal(server, server.Player("Anna"), MarchType.PURPOSE_TYPE_FIGHT, land.X + 1, land.Y)
            )
        );

        // A small attack only damages the building, and the damage is repaired within a day.
        Attack(100);
        const int fullHealth = 300;
        // The wall must be damaged but standing. A range is used rather than an exact number,
        // since repair depends on the time and Attack lets more than 20 minutes pass.
        Assert.InRange(WallHealth(), 1, fullHealth - 1);
        server.Clock.Advance(Day);
        Assert.Equal(fullHealth, WallHealth());

        // A large attack destroys the building, and the attacker gets the land.
        Attack(3000);
        Assert.Empty(server.Loop.Ask(() => Estates.Of(server.Player("Anna"))));
        Assert.Equal("Bert", server.Loop.Ask(() => Fields.HolderOf(server.World, land.X, land.Y)?.Name));
        Assert.Equal(0, Defence());
        server.Loop.Ask(() =>
        {
            var lord = server.Player("Anna");
            // The newest report is the last in the list, so this is the one about the attack that
            // destroyed the tower.
            var report = BattleReports.Of(server.Player("Anna"))[^1];
            Assert.Equal(
                $"{fullHealth}",
                report.ReportText.Split(BattleReportText.Separator)[(int)ReportBattleField.WallDamage]
            );
            Assert.Contains("UIBattleReport_EstateFell", BattleReports.SavedBattleOf(lord, report.BattleUid)!.Actions);
        });

        // Sends a newly armed army of Bert's to the tower and advances the clock in steps, long
        // enough for the fight to be over on return. The checks that follow depend on this.
        void Attack(int soldiers)
        {
            Assert.Null(bert.March(server.Arm("Bert", soldiers), MarchType.PURPOSE_TYPE_FIGHT, land.X, land.Y));
            server.Clock.Advance(10 * Minute);
            server.Clock.Advance(10);
            server.Clock.Advance(10 * Minute);
        }

        // Works only while Anna has exactly one building, because Single throws otherwise. Don't
        // call it after the tower has fallen. The current time is passed because the health grows
        // back with it.
        int WallHealth() =>
            server.Loop.Ask(() => Estates.WallHealth(Estates.Of(server.Player("Anna")).Single(), server.Clock.Now));

        float Defence() => server.Loop.Ask(() => server.Player("Anna").Own<Hero>().First().DefMul);
    }

    [Fact]
    public async Task Allies_help_to_build_and_go_home_when_it_stands()
    {
        await using var server = World(6);
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var land = Furnish(server);
        Assert.Null(Order(anna, EstateOrders.CS_PSBUILDING_BUILD, land, "Estate_Farm", Farm));
        var helper = server.Loop.Ask(() => Helper().Uid);
        // The same march is refused before the alliance exists and accepted after it, so the
        // alliance alone makes the difference.
        Assert.Equal(MarchRefusals.Foreign, bert.March(helper, MarchType.PURPOSE_TYPE_BUILD_FORT, land.X, land.Y));
        server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));
        Assert.Null(bert.March(helper, MarchType.PURPOSE_TYPE_BUILD_FORT, land.X, land.Y));
        // An army that only defends the farm doesn't take a builder's place.
        var guard = server.ArmyOf("Anna");
        Assert.Null(anna.March(guard, MarchType.PURPOSE_TYPE_Defend, land.X, land.Y));
        server.Clock.Advance(10 * Minute);
        server.Clock.Advance(1);
        // Two armies have been sent to the farm, but only Bert's counts as a builder. Anna's guard
        // came with the purpose to defend.
        Assert.Equal(1, server.Loop.Ask(() => Estates.Of(server.Player("Anna")).Single().Armies));
        Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD, server.Loop.Ask(() => Armies.StateOf(Helper())));
        Assert.InRange(server.Loop.Ask(() => Helper().BuildFinishTime) - server.Clock.Now, 1000, 1800);
        // Without the helper, the work would take an hour.
        server.Clock.Advance(30 * Minute);
        Assert.Equal(7, Farming(server).Level);
        // The helper's state is checked one step after the farm is finished, when it must no
        // longer be building.
        server.Clock.Advance(1);
        Assert.NotEqual(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD, server.Loop.Ask(() => Armies.StateOf(Helper())));

        // Looks the army up anew, so that each check sees its current state. It must run within
        // the server's loop, and it throws unless Bert leads exactly one army.
        Army Helper() => Armies.Led(server.Player("Bert")).Single();
    }

    /// <summary>
    /// Each case holds the expected refusal, the kind of building, the level of the fields and the
    /// obstacle to set up. Where the obstacle is empty, the land itself is wrong: a sawmill on a
    /// crop field, a farm on a field of level 5, or a farm on open ground.
    /// </summary>
    [Theory]
    [InlineData(MarchRefusals.EraOfPeace, Farm, 6, "peace")]
    [InlineData("UIEstate_Foreign", Farm, 6, "strange land")]
    [InlineData("UIEstate_WrongLand", Sawmill, 6, "")]
    [InlineData("UIEstate_WrongLand", Farm, 5, "")]
    [InlineData("UIEstate_WrongLand", Farm, 0, "")]
    [InlineData("UIEstate_NoRoom", Farm, 6, "neighbour")]
    [InlineData("UIEstate_NoRoom", Farm, 6, "great treasure")]
    [InlineData("PersonBuilding17", Farm, 6, "small castle")] // "Needs castle level {0}."
    [InlineData(BuildingRules.NeedsResources, Farm, 6, "poor")]
    [InlineData("ErrorCode21109", Tower, 0, "name")] // "This name is not allowed. Use only letters, digits…"
    [InlineData("UIEstate_Enough", Tower, 0, "second")]
    public async Task A_building_that_is_not_allowed_is_refused_with_its_reason(
        string refusal,
        CityType kind,
        int level,
        string reason
    )
    {
        await using var server = World(level);
        using var client = TestClient.Settled(server);
        var land = Furnish(server);
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            // Puts the world back into era 0, because Furnish has already begun era 1, in which
            // building is allowed.
            if (reason == "peace")
                Eras.Begin(server.World, era: 0, server.Clock.Now);
            // The neighbouring field touches the land only at a corner and belongs to Anna
            // herself, yet it takes the room that the farm needs.
            if (reason == "neighbour")
                Fields.Take(server, anna, land.X + 1, land.Y - 1);
            // The treasure lies two tiles away, so it isn't even next to the land, and must still
            // keep the farm from being built.
            if (reason == "great treasure")
                Frontier.Add(
                    server.World,
                    static piece => piece.Treasures,
                    new()
                    {
                        X = land.X + 2,
                        Y = land.Y,
                        Kind = 1,
                        Near = anna.Uid,
                    }
                );
            if (reason == "small castle")
                anna.Role.MainCityLevel = 2;
            // Only stone is taken away. One missing resource is enough for a refusal, however much
            // Anna has of the others.
            if (reason == "poor")
                Purse.Stock(anna, (int)ResType.RESOURCE_TYPE_STONE).Amount = 0;
            // The first tower stands 9 tiles away, so that the refusal is about the number of
            // towers and not about room. It is still being built, which shows that unfinished
            // towers count too.
            if (reason == "second")
            {
                Fields.Take(server, anna, land.X + 9, land.Y);
                Estates.Add(anna, land.X + 9, land.Y, Tower, "Estate_Tower", TestClock.Start + Hour);
            }
        });
        // Moves only the place in the order, not Anna's field, so the order names a tile that she
        // doesn't hold. This must come after the setup, which uses the land that is hers.
        if (reason == "strange land")
            land.X++;
        // Only the case about names sends a name with markup. The others use the name of the kind
        // itself, so that the name can't be what is refused.
        Assert.Equal(
            refusal,
            Order(
                client,
                EstateOrders.CS_PSBUILDING_BUILD,
                land,
                reason == "name" ? "<b>Tower" : Estates.KindOf(kind)!.Name,
                kind
            )
        );
    }

    /// <summary>
    /// The ground that covers most of a tile decides whether a building can stand there, as in the client's window.
    /// </summary>
    [Theory]
    [InlineData(Ground.Beach, null)]
    [InlineData(Ground.River, "AllianceBuildPanel26")] // "You can't build on this ground."
    [InlineData(Ground.Mountain, "AllianceBuildPanel26")] // "You can't build on this ground."
    public async Task Farms_can_stand_on_a_beach_but_not_on_water_or_mountains(Ground ground, string? refusal)
    {
        // World has no parameter for the ground, so the server is created here. The fields are
        // crop fields of level 6, on which a farm is otherwise allowed, so that only the ground
        // decides.
        await using var server = new LocalServer(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 6), Land = (Climate.Temperate, ground) },
                FixedTime = TestClock.Start,
            }
        );
        using var client = TestClient.Settled(server);
        Assert.Equal(refusal, Order(client, EstateOrders.CS_PSBUILDING_BUILD, Furnish(server), "Estate_Farm", Farm));
    }

    /// <summary>
    /// For orders about land or a building that is already there: the place is enough to identify
    /// it.
    /// </summary>
    static string? Order(TestClient client, Order what, (int X, int Y) place) =>
        client.Refusal(what, new MapPoint { X = place.X, Y = place.Y });

    /// <summary>
    /// For new buildings, which also need a name and a kind. Like the shorter form, it returns null
    /// if the server accepts the order.
    /// </summary>
    static string? Order(TestClient client, Order what, (int X, int Y) place, string name, CityType kind) =>
        client.Refusal(
            what,
            new BuildEstate
            {
                X = place.X,
                Y = place.Y,
                Name = name,
                Kind = kind,
            }
        );
}
