/*
 * Runs explorers' marches on a real server and checks how singularities and chests are found,
 * studied, shown on the map and dropped. The constructor settles Anna and Bert, begins era 4 and
 * hides one singularity near Anna's city; xUnit builds a new instance, and so a new world, for
 * each test. A test sends an order through a client, moves the fixed clock on, and then compares
 * the client's answers and news, or the server's state read through Ask. A march order gives null
 * when it is accepted and the text of the refusal otherwise, so the order of sending and passing
 * time matters throughout.
 */
using Server.World;

/// <summary>Tests of explorers who find strange places, and learn from them together.</summary>
public sealed class SingularityTests : ServerTest
{
    const int Kind = 61001;

    /// <summary>A skill of explorers.</summary>
    const int Surveyor = 109;

    readonly TestClient anna;
    readonly TestClient bert;
    /// <summary>
    /// Middle tile of the hidden singularity, at home + (5, 4). Tests aim marches at it or at tiles
    /// counted from it, so moving it shifts them all.
    /// </summary>
    readonly (int X, int Y) place;

    public SingularityTests()
    {
        server = new(
            new()
            {
                Places = new FlatPlaces { Open = true },
                FixedTime = TestClock.Start,
            }
        );
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        place = Ask(() =>
        {
            // Searches are refused as too early in era 3, as the test of the daily limit shows, so
            // the world has to be in era 4 before anybody marches.
            Eras.Begin(server.World, era: 4, server.Clock.Now);
            var home = server.Player("Anna").Role.Cities[0];
            // The row is added without Found, so it can't be studied until somebody searches for
            // it. Near ties it to Anna, which is how her rumour leads to it.
            server
                .World.Only<FrontierPiece>()
                .Singularities.Add(
                    new()
                    {
                        X = home.X + 5,
                        Y = home.Y + 4,
                        Kind = Kind,
                        Level = 1,
                        Near = server.Player("Anna").Uid,
                    }
                );
            foreach (var name in new string[] { "Anna", "Bert" })
                Armies.HeroesOf(server.Player(name), Army(name)).First().MakeExplorer(level: 1, Surveyor);
            return (home.X + 5, home.Y + 4);
        });
    }

    /// <summary>
    /// Single throws when a player leads no army or several, so this only works until a test gives
    /// Anna a second leader.
    /// </summary>
    Army Army(string name) => Armies.Led(server.Player(name)).Single();

    string? Send(TestClient client, string name, MarchType purpose, int x, int y) =>
        client.March(server.ArmyOf(name), purpose, x, y, refill: true);

    string? CallHome(TestClient client, string name) =>
        Send(client, name, MarchType.PURPOSE_TYPE_RETURN, place.X, place.Y);

    /// <summary>
    /// Stays zero while a study runs, and must be exactly one for each participant afterwards.
    /// </summary>
    int CountLetters(string name) =>
        Ask(() => Mails.Box(server.Player(name)).Count(static mail => mail.Title == "Singularity_Letter"));

    /// <summary>
    /// Follows one singularity from hidden to found, studied and gone. Anna studies alone, then
    /// with Bert, then alone again, so that the shares in the payment must differ.
    /// </summary>
    [Fact]
    public void Several_players_can_study_a_strange_place_and_each_is_paid_once()
    {
        // The singularity exists, but nobody has found it yet, so a study is refused just as if
        // there were nothing.
        Assert.Equal(
            MarchRefusals.Gone,
            Send(anna, "Anna", MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, place.X, place.Y)
        );
        // Anna follows a rumour to the place. Her explorers have little experience.
        anna.Ask(SingularityRumourOrders.CS_PSBUILDING_QUERY_SEED);
        var rumour = anna.Answer<SingularityRumour>(SingularityRumourAnswers.SC_QUERY_SINGU_SEED_INFO);
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING, rumour.X, rumour.Y));
        server.PassTime(700);
        // The search has to do both: mark the singularity as found, and count towards Anna's
        // searches of the day.
        Assert.Equal(
            (true, 1),
            Ask(() =>
                (
                    server.World.Only<FrontierPiece>().Singularities.Single().Found,
                    server.Player("Anna").Role.SingularityCount
                )
            )
        );
        Assert.Equal([$"Singularity_Found#{place.X},{place.Y}"], anna.ReadNews());
        // Gives the army time to finish the first march, so that it can take the order to study.
        server.PassTime(200);

        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, place.X, place.Y));
        server.PassTime(30 * Minute);
        var alone = Study();
        Assert.Null(Send(bert, "Bert", MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, place.X, place.Y));
        server.PassTime(30 * Minute);
        var both = Study();
        // Both answers are Anna's. A second army of equal skill doubles the rate, while the total
        // to be studied stays the same; only the progress towards it grows.
        Assert.Equal((2 * alone.Rate, 40, alone.Total), (both.Rate, both.Stamina, both.Total));
        Assert.True(alone is { Rate: > 0, Known: > 0 } && both.Known > alone.Known, $"{alone}, {both}");
        // Bert goes home early, but keeps his share.
        Assert.Null(CallHome(bert, "Bert"));
        // Going home early pays nothing yet. Bert's letter comes with Anna's, when the whole study
        // is complete.
        Assert.Equal((0, 0), (CountLetters("Anna"), CountLetters("Bert")));
        // The study ended while the server was off.
        server.Clock.Advance(Day / 4);
        // The clock has jumped by a quarter of a day at once, so the server now has to settle a
        // study whose end already lies in the past.
        server.PassTime(10 * Minute);
        Assert.Equal((1, 1), (CountLetters("Anna"), CountLetters("Bert")));
        Ask(() =>
        {
            var hers = Gift("Anna");
            var others = Gift("Bert");
            // Bert took part for about half an hour only, while Anna was there from the start to
            // the end.
            Assert.True(hers > 2 * others && others > 0, $"{hers} and {others}");
            // The sum shows that one reward was divided: if both got all of it, the sum would be
            // near 24,000. Together with the check above, Anna's part is more than two thirds, so
            // at least 7,934.
            Assert.InRange(hers + others, 11_900, 12_300);
            Assert.Equal(ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, Army("Anna").MoveStatus);
        });
        Assert.Contains($"March_WorkDone#{place.X},{place.Y}", anna.ReadNews());
        // The refusal is the same as before the discovery, because a completed singularity can't
        // be studied again.
        Assert.Equal(
            MarchRefusals.Gone,
            Send(anna, "Anna", MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, place.X, place.Y)
        );

        (int Rate, long Known, long Total, int Stamina) Study()
        {
            // Asks as Anna whoever else is studying, so two results can be compared with each
            // other.
            anna.Ask(
                SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY,
                new MapPoint { X = place.X, Y = place.Y }
            );
            var study = anna.Answer<SingularityStudy>(SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY);
            return (study.PointsPerMinute, study.Points, study.AllPoints, study.StaminaUsed);
        }

        // Single also fails if a player got no letter or a second one, so reading the gift checks
        // again that the payment came once.
        int Gift(string name) =>
            Mails
                .Gifts(Mails.Box(server.Player(name)).Single(static mail => mail.Title == "Singularity_Letter"))
                .First(static gift => gift.Id == "Copper")
                .Count;
    }

    [Fact]
    public void A_rumour_tile_moves_when_the_players_city_moves()
    {
        const int far = 300;
        const int nearby = 30;
        var away = Ask(() =>
        {
            // The city is moved by hand, and the event is told only after both coordinates are
            // set, so that whoever handles it sees the new home.
            var home = server.Player("Anna").Role.Cities[0];
            home.X = home.X + far;
            home.Y = home.Y + far;
            server.Events.Tell(server.Player("Anna"), GameEvent.CityMoved);
            // Looks the row up by its player, since its coordinates are what should change.
            var rumour = server
                .World.Only<FrontierPiece>()
                .Singularities.Find(singularity => singularity.Near == server.Player("Anna").Uid)!;
            return double.Hypot(rumour.X - home.X, rumour.Y - home.Y);
        });
        // If the row stayed where it was, it would be (-295, -296) from the new home, about 418
        // tiles away. The lower bound keeps it off the city's own tile.
        Assert.InRange(away, 1, nearby);
    }

    /// <summary>A singularity covers three by three tiles, which can all belong to somebody by then.</summary>
    [Fact]
    public void A_strange_place_does_not_appear_on_land_that_was_taken_meanwhile()
    {
        // A corner of the three by three tiles around the place, so a check of the middle tile
        // alone would miss that it is taken.
        var field = (X: place.X + 1, Y: place.Y + 1);
        Ask(() => Fields.Take(server, server.Player("Bert"), field.X, field.Y));
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING, place.X, place.Y));
        server.PassTime(15 * Minute);
        var found = Ask(() =>
        {
            // The search must still succeed, and find exactly one singularity, only elsewhere.
            var singularity = server.World.Only<FrontierPiece>().Singularities.Single(static row => row.Found);
            return (singularity.X, singularity.Y);
        });
        // The larger of the two distances decides whether a square covers a tile. At the old place
        // it would be max(1, 1) = 1, and the field would be covered.
        Assert.True(
            Math.Max(Math.Abs(found.X - field.X), Math.Abs(found.Y - field.Y)) > BuildSite.TilesBesideMiddle,
            $"{found} covers {field}"
        );
    }

    /// <summary>
    /// The singularity is beside a river, and the middle of the part of the map where to look for it is in the water.
    /// </summary>
    [Fact]
    public async Task A_tavern_rumour_names_a_tile_that_explorers_can_search()
    {
        const int riverside = 7010;
        const int x = 4960;
        const int y = 3492;
        // Needs a world of its own with the real map, because the test asks the realm which tiles
        // are dry.
        await using var world = new LocalServer(
            new() { Places = new RealmPlaces(static () => new Common.Realm()), FixedTime = TestClock.Noon }
        );
        // Declared after the world, so it is disposed before it.
        using var carl = TestClient.Settled(world, "Carl", riverside);
        world.Loop.Ask(() =>
            world
                .World.Only<FrontierPiece>()
                .Singularities.Add(
                    new()
                    {
                        X = x,
                        Y = y,
                        Kind = Kind,
                        Level = 1,
                        Near = world.Player("Carl").Uid,
                    }
                )
        );
        carl.Ask(SingularityRumourOrders.CS_PSBUILDING_QUERY_SEED);
        var rumour = carl.Answer<SingularityRumour>(SingularityRumourAnswers.SC_QUERY_SINGU_SEED_INFO);
        Assert.True(world.Places.Realm!.IsDry(rumour.X, rumour.Y), $"({rumour.X},{rumour.Y}) is in the water");
        // The rumour has to lead close to the singularity without naming its very tile, hence at
        // least 1.
        Assert.InRange(double.Hypot(rumour.X - x, rumour.Y - y), 1, 16);
    }

    [Fact]
    public void The_map_tells_when_nobody_studies_there_any_more()
    {
        Ask(() =>
        {
            var found = server
                .World.Only<FrontierPiece>()
                .Singularities.Single(singularity => singularity.X == place.X);
            // Skips the search by marking the row as found. Gone lies a day ahead, so the
            // singularity outlasts the test.
            found.Found = true;
            found.Gone = server.Clock.Now + Day;
        });
        // Bert watches a map of a single tile before Anna sets out, so the later changes reach him
        // as news rather than as an answer to his own question.
        bert.AskForMap(place.X, place.Y, place.X, place.Y);
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY, place.X, place.Y));
        server.PassTime(10 * Minute);
        AwaitNews(static singularity => singularity is { Armies: 1, Ends: > 0 });
        Assert.Null(CallHome(anna, "Anna"));
        // Two single steps are enough: the map must change when the army leaves, not when it gets
        // home.
        server.PassTime(2, step: 1);
        AwaitNews(static singularity => singularity is { Armies: 0, Ends: 0 });

        // Reads news about the map until a singularity in it is as expected. Without such news, the test fails.
        void AwaitNews(Predicate<MapGrids.Singularity> isExpected)
        {
            while (!bert.NextMap().Singularities.Exists(isExpected)) { }
        }
    }

    [Fact]
    public void Explorers_look_for_something_three_times_a_day()
    {
        Ask(() => server.Player("Anna").Role.SingularityCount = Explorers.SearchesPerDay);
        Assert.Equal(
            "Singularity_Enough",
            Send(anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS, place.X + 9, place.Y)
        );
        // The new day lifts the limit, and only then does the lack of the right skill show. The
        // limit is therefore checked before the skill.
        server.Clock.Advance(Day);
        Assert.Equal(
            "Singularity_Unfit",
            Send(anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS, place.X + 9, place.Y)
        );
        // Explorers who are still on their way already count towards the daily limit, so that nobody marches in vain.
        var second = Ask(() =>
        {
            // Leaves one search for today, and builds a second army that could take it as well.
            server.Player("Anna").Role.SingularityCount = Explorers.SearchesPerDay - 1;
            Heroes.Recruit(server.Player("Anna"), "Hero4001");
            var army = server.Player("Anna").Own<Army>().First(static army => !Armies.IsLed(army));
            var hero = server.Player("Anna").Own<Hero>().Last();
            Armies.Join(server.Player("Anna"), army, hero, ArmyRules.Leader);
            hero.MakeExplorer(level: 1, Surveyor);
            hero.SoldierCount = 50;
            // The totals are worked out from the heroes, so this has to follow the change of the
            // soldiers.
            Armies.UpdateTotals(server.Player("Anna"), army);
            return army.Uid;
        });
        string? Follow() =>
            anna.March(second, MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING, place.X + 12, place.Y, refill: true);
        Assert.Null(
            anna.March(
                Ask(() => Armies.Led(server.Player("Anna")).First(army => army.Uid != second).Uid),
                MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING,
                place.X + 9,
                place.Y,
                refill: true
            )
        );
        // With a limit of three, two searches done and one army on its way make three, so the
        // second army is refused. With one done, as set next, it makes two, and the army may go.
        Assert.Equal("Singularity_Enough", Follow());
        Ask(() => server.Player("Anna").Role.SingularityCount = Explorers.SearchesPerDay - 2);
        Assert.Null(Follow());
        Ask(() => Eras.Begin(server.World, era: 3, server.Clock.Now));
        Assert.Equal(
            "Singularity_Early",
            Send(bert, "Bert", MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING, place.X + 9, place.Y)
        );
    }

    [Fact]
    public void Chests_that_are_never_fetched_expire()
    {
        const int chest = (int)ResType.RESOURCE_TYPE_ROBBERS;
        const int hunter = 107;
        // The table is filled up to this number beforehand, so each chest found later has to push
        // out the oldest.
        const int maxChests = 10;
        Table<Treasure> Chests() => server.World.Only<FrontierPiece>().Treasures;
        Ask(() =>
        {
            Armies
                .HeroesOf(server.Player("Anna"), Army("Anna"))
                .First()
                .ProfessionSkills.Add(new() { SkillId = hunter, Level = 1 });
            // X numbers the chests by age, which lets the end of the test see which ones are gone.
            for (var x = 1; x <= maxChests; x++)
                Chests()
                    .Add(
                        new()
                        {
                            X = x,
                            Y = 1,
                            Kind = chest,
                            Level = 1,
                            Near = server.Player("Anna").Uid,
                            Once = true,
                        }
                    );
        });
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_HUNT, place.X + 9, place.Y));
        server.PassTime(15 * Minute);
        // Anna reads about the chest immediately, and gets a letter with which she can look up its place later.
        Assert.Equal([Letter()], anna.ReadNews());
        // Anna reads about the next chest when she comes back to the game.
        Ask(() =>
        {
            // Restores the strength for a second hunt, so that only the search itself is tested.
            foreach (var hero in Armies.HeroesOf(server.Player("Anna"), Army("Anna")))
                hero.Stamina = 100f;
        });
        server.PassTime(5 * Minute);
        // The first chest can lie right where she searched, and hunters can't search a chest.
        var free = Ask(() =>
            Enumerable.Range(9, maxChests).First(east => !Chests().Any(chest => chest.X == place.X + east))
        );
        Assert.Null(Send(anna, "Anna", MarchType.PURPOSE_TYPE_SINGULARITY_HUNT, place.X + free, place.Y));
        // Anna is offline when the second chest is found, so only the letter can tell her.
        // DisposeAsync disposes the same client once more.
        anna.Dispose();
        server.PassTime(15 * Minute);
        Assert.StartsWith("Singularity_Chest#", Letter());
        // Two hunts added two chests and removed those with X = 1 and X = 2. The count is still
        // ten, and the oldest one left has X = 3.
        Assert.Equal((maxChests, 3), Ask(() => (Chests().Count, Chests()[0].X)));

        // The last mail in the box is the newest.
        string Letter() => Ask(() => Mails.Box(server.Player("Anna"))[^1].Content);
    }

    public override async Task DisposeAsync()
    {
        anna.Dispose();
        bert.Dispose();
        await server.DisposeAsync();
    }
}
