/*
 * Sends marches on a server that each test creates for itself, and checks the refusals, army
 * states, reports and explored areas that follow. Clients send marches through Send, which returns
 * null for an accepted march, while state that no client asks for is read or changed inside
 * server.Loop.Ask. Time is moved by PassTime or the clock's Advance, so a test first prepares the
 * world, then sends the march, and then lets enough time pass for it. One test closes its server
 * and opens another on the same folder, to check what survives a restart.
 */
using Server.World;

/// <summary>
/// Tests of marches that take nothing from anybody: a watch at sea, a duel between allies, and exploring the fog.
/// </summary>
public sealed class WatchTests
{
    /// <summary>
    /// Without a folder, the option stays null. Two servers started one after the other with the
    /// same folder share a world, which the surveyor test needs.
    /// </summary>
    static LocalServer StartOn(FlatPlaces places, string? folder = null) =>
        new(
            new()
            {
                Places = places,
                FixedTime = TestClock.Start,
                Folder = folder,
            }
        );

    /// <summary>
    /// Single throws unless the player leads exactly one army, so a test that gives a player a
    /// second army can't use this. Callers run it inside server.Loop.Ask.
    /// </summary>
    static Army Army(LocalServer server, string name) => Armies.Led(server.Player(name)).Single();

    /// <summary>
    /// The client and the name must belong to the same player, since the army is looked up by name
    /// but the march is sent by the client.
    /// </summary>
    static string? Send(LocalServer server, TestClient client, string name, MarchType purpose, (int X, int Y) to) =>
        client.March(server.ArmyOf(name), purpose, to.X, to.Y);

    /// <summary>
    /// Anna's obstacles are removed one at a time, so each refusal shows which condition is checked
    /// next: first the alliance, then the order in her bag, and then the march is accepted.
    /// </summary>
    [Fact]
    public async Task Where_an_army_watches_the_sea_only_its_alliance_salvages()
    {
        await using var server = StartOn(new FlatPlaces { Land = (Climate.Temperate, Ground.DeepSea) });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var place = server.Loop.Ask(() =>
        {
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            return (X: x + 15, Y: y + 15);
        });
        Assert.Equal(MarchRefusals.ForAlliances, Send(server, anna, "Anna", MarchType.PURPOSE_TYPE_SEA_DEFEND, place));
        server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna"));
        Assert.Equal(MarchRefusals.NoOrders, Send(server, anna, "Anna", MarchType.PURPOSE_TYPE_SEA_DEFEND, place));
        server.Loop.Ask(() => Bag.Add(server.Player("Anna"), "AllianceOrder", 1));
        Assert.Null(Send(server, anna, "Anna", MarchType.PURPOSE_TYPE_SEA_DEFEND, place));
        // Two minutes are enough to travel 15 tiles in both directions, and the army then has the
        // state of a watch.
        server.PassTime(2 * Minute);
        Assert.Equal(
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_SEA_DEFEND,
            server.Loop.Ask(() => Armies.StateOf(Army(server, "Anna")))
        );
        // Bert aims one tile beside Anna's army, which shows that a watch covers more than the
        // tile it stands on.
        Assert.Equal(
            "March_Watched",
            Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_SALVAGE, (place.X + 1, place.Y))
        );
        server.Loop.Ask(() =>
            Alliances.Join(Alliances.Of(server.Player("Anna"))!, server.Player("Bert"), TestClock.Start)
        );
        // Only the watch has to disappear as the reason. The march may still be refused for
        // another one, so the test doesn't expect null.
        Assert.NotEqual(
            "March_Watched",
            Send(server, bert, "Bert", MarchType.PURPOSE_TYPE_SALVAGE, (place.X + 1, place.Y))
        );
    }

    [Fact]
    public async Task Rivers_hide_nothing()
    {
        await using var server = StartOn(new FlatPlaces { Land = (Climate.Temperate, Ground.River) });
        using var anna = TestClient.Settled(server);
        var (x, y) = server.Loop.Ask(() =>
        {
            // The era is started by hand, so that the missing searches can't come from a world
            // that is too young for explorers.
            Eras.Begin(server.World, Explorers.FirstEra, TestClock.Start);
            return Cities.HomeOf(server.Player("Anna"))!.Value;
        });
        // Each state is the position of a bit in Actions. A state with the number 3, for example,
        // would stand for 1 << 3 = 8. The result is 0 only if the tile offers none of these
        // searches.
        const int searches =
            1 << (int)TileState.GRID_STATUS_SEARCH
            | 1 << (int)TileState.GRID_STATUS_SINGULARITY_HUNT
            | 1 << (int)TileState.GRID_STATUS_SINGULARITY_SECRETS
            | 1 << (int)TileState.GRID_STATUS_SINGULARITY_ADDRESSING;
        Assert.Equal(0, anna.AskForTile(x + 5, y + 5).Actions & searches);
    }

    [Fact]
    public async Task A_duel_costs_no_soldiers_and_is_reported_to_both_players()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        var rival = server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Bert");
            // Duels are fought in the province of the first ruins.
            var ruins = GameTables.Get<EraRegionConfig>().Rows.First(static era => era["Region"].Length > 0);
            // The era has to be that of the chosen row, because the province is taken from the
            // same row.
            Eras.Begin(server.World, ruins.Int("Era"), TestClock.Start);
            var province = int.Parse(ruins.Provinces[0]);
            // Bert's main city is moved into the province by setting its coordinates, and the new
            // place becomes the target of Anna's march. If no place is free there, Value throws
            // and the test fails here.
            var city = Cities.MainOf(server.Player("Bert"))!;
            (city.X, city.Y) = server.Places.Free(province, new HashSet<(int, int)>())!.Value;
            return (city.X, city.Y);
        });
        // Both counts are taken before the march, as the duel must leave them unchanged.
        var (annasSoldiers, bertsSoldiers) = server.Loop.Ask(() =>
            (Army(server, "Anna").TotalCount, Army(server, "Bert").TotalCount)
        );
        Assert.Null(Send(server, anna, "Anna", MarchType.PURPOSE_TYPE_PVP, rival));
        // The travel time depends on where the cities lie, so the clock moves minute by minute
        // until Bert has a report. After 200 minutes the loop gives up, and the comparison below
        // fails instead of the test hanging.
        for (var i = 0; i < 200 && server.Loop.Ask(() => server.Player("Bert").Role.Reports.Count) == 0; i++)
            server.Clock.Advance(Minute);
        Assert.Equal(
            (1, 1, annasSoldiers, bertsSoldiers),
            server.Loop.Ask(() =>
                (
                    server.Player("Anna").Role.Reports.Count,
                    server.Player("Bert").Role.Reports.Count,
                    Army(server, "Anna").TotalCount,
                    Army(server, "Bert").TotalCount
                )
            )
        );
    }

    /// <summary>Gives Anna an explorer with a skill.</summary>
    /// <returns>A place in the fog, outside of Anna's province.</returns>
    static (int X, int Y) PrepareSearch(LocalServer server, int skill) =>
        server.Loop.Ask(() =>
        {
            Eras.Begin(server.World, era: 4, TestClock.Start);
            // The explorer must be in the army that marches, so the skill goes to the first hero
            // of Anna's only army.
            Armies.HeroesOf(server.Player("Anna"), Army(server, "Anna")).First().MakeExplorer(level: 1, skill);
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            // The integer division rounds y down to a multiple of 300, and the place lies 20 below
            // that. A home at y = 325 gives 300 - 20 = 280. This needs a home with y of at least
            // 300, as a smaller one would give -20.
            return (x, y / 300 * 300 - 20);
        });

    [Fact]
    public async Task Explorers_uncover_the_map_around_a_place()
    {
        const int pathfinder = 110;
        await using var server = StartOn(new FlatPlaces { Open = true });
        using var anna = TestClient.Settled(server);
        var place = PrepareSearch(server, pathfinder);
        Assert.Null(Send(server, anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_PROBE, place));
        // On the way, the hero takes off equipment, and then has too little politics for another search.
        server.Loop.Ask(() => Armies.HeroesOf(server.Player("Anna"), Army(server, "Anna")).First().Policy = 100f);
        server.PassTime(50 * Minute, step: 30);
        Assert.InRange(server.Loop.Ask(() => server.Player("Anna").Role.ExploredAreas.Count), 3, 30);
        // An idle army shows that the hero came home and didn't set out for another search.
        Assert.Equal(
            ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL,
            server.Loop.Ask(() => Armies.StateOf(Army(server, "Anna")))
        );
    }

    /// <summary>
    /// In an older world, HasPathfinders is false and the surveyor's march is accepted. Otherwise
    /// the same march is refused, as the hero isn't qualified.
    /// </summary>
    [Theory]
    [InlineData(true, null)]
    [InlineData(false, Explorers.NotQualified)]
    public async Task Only_surveyors_of_older_worlds_can_also_scout_the_fog(bool isOlderWorld, string? refusal)
    {
        const int surveyor = 109;
        using var folder = new TempFolder();
        // Each call creates a new server on the same folder. The first one is disposed at the end
        // of its block, before the second opens, so that they don't use the folder at the same
        // time.
        LocalServer Open() => StartOn(new FlatPlaces { Open = true }, folder.Path);
        (int, int) place;
        await using (var server = Open())
        {
            using var anna = TestClient.Settled(server);
            place = PrepareSearch(server, surveyor);
            // The flag is set before the first server closes, because the march is only sent after
            // the restart and depends on what the folder kept.
            server.Loop.Ask(() => server.World.Only<Calendar>().HasPathfinders = !isOlderWorld);
        }
        await using (var server = Open())
        {
            using var anna = TestClient.Back(server);
            Assert.Equal(refusal, Send(server, anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_PROBE, place));
        }
    }
}
