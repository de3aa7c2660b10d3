/*
 * Plays one long story against a server that saves into a temporary folder, then opens a second
 * server on that folder and checks that the outcome is still there. The local functions run in a
 * fixed order and build on one another: the alliances take a city, the city allows a duchy, and
 * the war follows once both are kingdoms. Players act through their clients, while shortcuts and
 * checks reach the world directly through `server.Loop.Ask`. `Pass` moves the clock so that
 * building, marches and the war can run their course.
 */
using Server.World;

/// <summary>The story of four players and their two alliances, from founding them to the last peace.</summary>
public sealed class AllianceStoryTests
{
    const int Done = 1;
    const int Blue = 1;

    /// <summary>
    /// The Owls conquer this city. Its X of 1803 later identifies it after the restart, so the two
    /// landmarks must differ in X.
    /// </summary>
    static readonly Landmark near = TestWorld.FamousCity(1803, 315);
    /// <summary>
    /// Carl takes this city for the Foxes, which gives the Owls a place to name when they declare
    /// war.
    /// </summary>
    static readonly Landmark far = TestWorld.FamousCity(2000, 310, "CityHead2#CityTail2");

    /// <summary>
    /// Both servers get the same landmarks, because cities are looked up by their coordinates. The
    /// shared folder carries the story over, and only the time differs between the two calls.
    /// </summary>
    static LocalServer Open(string folder, long now) =>
        new(
            new()
            {
                Places = new FlatPlaces { Landmarks = [near, far] },
                FixedTime = now,
                Folder = folder,
            }
        );

    /// <summary>
    /// The alliance must exist, as the result is used without a null check. Callers run this inside
    /// `Loop.Ask`, because it reads the world of a running server.
    /// </summary>
    static Alliance Alliance(LocalServer server, string name) => Alliances.Named(server.World, name)!;

    [Fact]
    public async Task Two_alliances_build_conquer_rule_and_fight_and_all_of_it_lasts()
    {
        // Declared outside both server blocks, so the folder is deleted only after the second
        // server has closed.
        using var folder = new TempFolder();
        long now;
        await using (var server = Open(folder.Path, TestClock.Noon))
        {
            // Without a name, the client plays Anna, which is the name the later lookups use.
            using var anna = TestClient.Settled(server);
            using var bert = TestClient.Settled(server, "Bert");
            using var carl = TestClient.Settled(server, "Carl");
            using var dora = TestClient.Settled(server, "Dora");
            FoundAlliance("Owls", anna, "Anna", bert, "Bert");
            FoundAlliance("Foxes", carl, "Carl", dora, "Dora");
            // Era, level and orders are set by hand instead of being earned. This comes after the
            // founding, since the Owls must exist, and before the functions that play on from
            // there.
            server.Loop.Ask(() =>
            {
                Eras.Begin(server.World, era: 1, server.Clock.Now);
                Alliance(server, "Owls").Level = 3;
                Alliance(server, "Owls").Orders = 40;
            });

            BuildFortAndTakeCity();
            FoundDuchy();
            FightWar();
            // Taken after the last `Pass`, so that the second server continues at the moment the
            // first one stopped and not back at noon.
            now = server.Clock.Now;

            // The leader gets the copper before founding. The short name is the first three
            // letters in capitals, so "Owls" gives "OWL" and "Foxes" gives "FOX"; a name of fewer
            // than three letters would throw.
            void FoundAlliance(string name, TestClient leader, string leaderName, TestClient member, string memberName)
            {
                server.Loop.Ask(() => Purse.GiveMoney(server.Player(leaderName), Purse.Copper, 10_000));
                leader.Ask(
                    AllianceOrders.CS_GUILD_CREATE,
                    new FoundAlliance { Name = name, ShortName = name[..3].ToUpperInvariant() }
                );
                Assert.Equal([Done], leader.Answer(AllianceAnswers.SC_GUILD_CREATE_RESULT));
                // The application must come first, because the leader accepts a waiting applicant
                // by name. Null from `Refusal` means that the order went through.
                Assert.Null(member.Refusal(AllianceOrders.CS_GUILD_APPLY_JOIN, name));
                Assert.Null(leader.Refusal(AllianceOrders.CS_GUILD_ACCEPT_APPLY, memberName));
            }

            void BuildFortAndTakeCity()
            {
                // The Owls build a fort, and march from it to a city that nobody holds.
                var (x, y) = server.Loop.Ask(() => (Army("Anna").ReturnX + 5, Army("Anna").ReturnZ + 5));
                // The site lies five tiles from Anna's return point on both axes. The same x and y
                // are later the target of the transfer and the start of the attack.
                var fort = TestOrders.Fort("Rest", x, y);
                // Bert sends the very order that Anna sends next, so his office is what makes the
                // difference.
                Assert.Equal("AllianceBuildPanel23", bert.Refusal(FortOrders.CS_SUB_MSG_BUILD_FORT, fort)); // "Your office in the alliance doesn't allow you to build."
                Assert.Null(anna.Refusal(FortOrders.CS_SUB_MSG_BUILD_FORT, fort));
                // Time for the fort to be built, before any army is sent to it.
                Pass(2 * Hour);
                foreach (var (client, name) in new (TestClient, string)[] { (anna, "Anna"), (bert, "Bert") })
                    Assert.Null(March(client, name, MarchType.PURPOSE_TYPE_TRANSFER, (x, y)));
                Pass(20 * Minute);
                foreach (var name in new string[] { "Anna", "Bert" })
                    server.Arm(name, soldiers: 100_000);
                server.Loop.Ask(() =>
                {
                    // Other players have already beaten the guards and most of the walls.
                    const int beaten = 5;
                    for (var guard = 0; guard < beaten; guard++)
                        Cities.BeatGuard(server.World, CityAt(near), server.Clock.Now);
                    // Damage of one less than the maximum leaves a single point of wall. The city
                    // thus still stands when Anna's army arrives, and her attack can finish it.
                    Cities.DamageWalls(
                        server.World,
                        CityAt(near),
                        Cities.MaxWallHealth(CityAt(near)) - 1,
                        server.Clock.Now
                    );
                });
                // The target is the tile next to the landmark, 1804 instead of 1803, yet the check
                // below expects the city itself to fall.
                var attack = TestOrders.MarchFromFort((x, y), MarchType.PURPOSE_TYPE_FIGHT, near.X + 1, near.Y);
                Assert.Equal("UIAlliance_NoRight", bert.Refusal(MapOrders.CS_SUB_MSG_GROUP_MARCH, attack));
                Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_GROUP_MARCH, attack));
                Pass(Hour);
                // If nobody had taken the city, this would compare with null and fail plainly
                // instead of throwing.
                Assert.Equal("Owls", server.Loop.Ask(() => CityAt(near).Alliance?.Name));
            }

            void FoundDuchy()
            {
                // With this city, the Owls can found a duchy. Members of other alliances see its colour on the map.
                Assert.Equal("UIAlliance_NoRight", bert.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Blue));
                Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Blue));
                Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_ESTABLISH_STATE));
                // Carl asks because he belongs to the Foxes, which shows that the colour reaches
                // outsiders too.
                carl.Ask(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR);
                var province = new NationProvince
                {
                    Province = server.Places.AreaAt(near.X, near.Y).Province,
                    Colour = Blue,
                    Nation = "Owls",
                };
                Assert.Equal(
                    [province],
                    carl.Answer<NationProvinceList>(AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR).Provinces
                );
            }

            void FightWar()
            {
                // Make both alliances kingdoms, as if much time had passed.
                server.Loop.Ask(() =>
                {
                    foreach (var name in new string[] { "Owls", "Foxes" })
                    {
                        // `UpdateMembers` has to follow the change of `State`, since members carry
                        // data about their alliance in their own roles.
                        Alliance(server, name).State = NationRanks.Kingdom;
                        Alliances.UpdateMembers(server.World, Alliance(server, name));
                    }
                    Cities.Take(server, server.Player("Carl"), CityAt(far));
                    // Puts a city of Anna's at 2010, 310, ten columns from the one that the
                    // declaration of war names.
                    server
                        .Player("Anna")
                        .Role.ExtraCities.Add(
                            new()
                            {
                                X = far.X + 10,
                                Y = far.Y,
                                CityUid = "C0",
                                Level = 1,
                            }
                        );
                });
                server.Arm("Bert", soldiers: 100_000);
                // Bert tries first, while there is no war yet, so the refusal can't come from a
                // war that is already running.
                Assert.Equal(
                    "declarwar_error_01", // "Your office in the alliance doesn't allow you to declare…"
                    bert.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = far.X, Y = far.Y })
                );
                Assert.Equal(
                    "UIWar_Declared",
                    anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = far.X, Y = far.Y })
                );
                // The answer is no refusal, but the news of the war, which Bert had not read yet.
                Assert.Equal(
                    "UIWar_Declared",
                    March(bert, "Bert", MarchType.PURPOSE_TYPE_FIGHT, server.HomeOf("Carl"))
                );
                // Long enough for Bert's march and battle, and short enough that the war still
                // runs. `Single` also proves that there is exactly one war.
                Pass(2 * Hour);
                Assert.True(
                    server.Loop.Ask(() =>
                        Wars.ScoreOf(Wars.Running(server.World).Single(), Alliance(server, "Owls").Uid) > 0
                    )
                );
                // By now 26 hours have passed since the declaration, and the war must have ended
                // by itself.
                Pass(Day);
                // `ToList` runs inside the loop, so that the wars are not enumerated later on the
                // test's own thread.
                Assert.Empty(server.Loop.Ask(() => Wars.Running(server.World).ToList()));
            }

            // Time passes in steps of five minutes, so two hours are 24 steps. What falls due on
            // the way is thus handled at about its own time, not all at the end of one jump.
            void Pass(int seconds) => server.PassTime(seconds, step: 5 * Minute);
            // Expects the player to lead exactly one army, and throws otherwise.
            Army Army(string name) => Armies.Led(server.Player(name)).Single();
            MapCity CityAt(Landmark place) => Cities.At(server, place.X, place.Y)!;
            string? March(TestClient client, string name, MarchType purpose, (int X, int Y) to) =>
                client.March(server.ArmyOf(name), purpose, to.X, to.Y);
        }

        await using (var server = Open(folder.Path, now))
        {
            AssertStoryLasts(server);
        }
    }

    /// <summary>
    /// Runs against the second server, so whatever it finds must have come from the folder.
    /// </summary>
    static void AssertStoryLasts(LocalServer server)
    {
        const int members = 2;
        const int forts = 1;
        // One tuple compares everything at once. `Single` also demands that the Owls hold one
        // famous city, and its X must be 1803.
        Assert.Equal(
            (NationRanks.Kingdom, Blue, members, near.X, forts),
            server.Loop.Ask(() =>
            {
                var owls = Alliance(server, "Owls");
                return (
                    owls.State,
                    Nations.ColourOf(owls),
                    owls.Members.Count,
                    FamousCities.Of(owls).Single().X,
                    Forts.Of(server.World, owls).Count()
                );
            })
        );
        // The log runs from oldest to newest. The first two entries come from the conquest, the
        // other four from the war; the filter leaves out entries of other categories.
        Assert.Equal(
            [
                AllianceLogEvent.CityAttacks,
                AllianceLogEvent.CityTaken,
                AllianceLogEvent.War,
                AllianceLogEvent.MemberAttacks,
                AllianceLogEvent.MemberTookCity,
                AllianceLogEvent.Peace,
            ],
            server.Loop.Ask(() =>
                Alliance(server, "Owls")
                    .Log.Where(static entry => entry.Category == AliLogEventType.War)
                    .Select(static entry => entry.Type)
                    .ToList()
            )
        );
        Assert.Contains(server.Loop.Ask(() => Mails.Box(server.Player("Bert")).ToList()), static mail =>
            mail.Content.StartsWith("Letter_FighterText#", StringComparison.Ordinal) && Mails.HasGifts(mail)
        );
        // Searches the mail of all players, as it doesn't matter here who was rewarded for the
        // walls.
        Assert.Contains(
            server.Loop.Ask(() => server.World.Players.SelectMany(static player => Mails.Box(player)).ToList()),
            static mail =>
                mail.Content.StartsWith("Letter_WallsText#", StringComparison.Ordinal) && Mails.HasGifts(mail)
        );
    }
}
