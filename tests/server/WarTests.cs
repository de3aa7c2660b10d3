using Common;
using Server;
using Server.Features;
using Server.Wire;
using Server.World;

/// <summary>Tests of wars between alliances for famous cities.</summary>
public sealed class WarTests
{
    const eGuideRelation Friendship = eGuideRelation.GUILD_RELATION_FRIEND;
    const int Kingdom = 3;

    /// <summary>A stratagem that protects walls.</summary>
    const int Earthworks = 4;

    static readonly Landmark great = new(2000, 310, 8, 6, "CityHead1#CityTail1");
    static readonly Landmark second = new(1990, 320, 8, 6, "CityHead2#CityTail1");

    /// <summary>Noon in the local time zone.</summary>
    static readonly long noon = new DateTimeOffset(
        new DateTime(2024, 5, 14, 12, 0, 0, DateTimeKind.Local)
    ).ToUnixTimeSeconds();

    static LocalServer Begin(string? folder = null, params SWITCH_UPDATA_MODULE[] parts) =>
        new(
            new()
            {
                Places = new FlatPlaces { Resource = (1, 1), Landmarks = [great, second] },
                FixedTime = noon,
                Folder = folder,
                Parts = parts,
            }
        );

    /// <summary>
    /// Founds two alliances. The Owls, Anna and Bert, live beside a famous city of the Foxes, Carl and Dora.
    /// </summary>
    static void Found(LocalServer server) =>
        server.Loop.Ask(() =>
        {
            foreach (
                var (leader, member, name, brief) in new (string, string, string, string)[]
                {
                    ("Anna", "Bert", "Owls", "OWL"),
                    ("Carl", "Dora", "Foxes", "FOX"),
                }
            )
            {
                var alliance = Alliances.Found(server.Player(leader), name, brief, server.Clock.Now);
                alliance.State = Kingdom;
                Alliances.Join(alliance, server.Player(member), server.Clock.Now);
                Alliances.UpdateMembers(server.World, alliance);
            }
            Cities.Take(server, server.Player("Carl"), Cities.At(server, great.X, great.Y)!);
            Fields.Take(server, server.Player("Bert"), great.X + 8, great.Y);
            server
                .Player("Anna")
                .Role.ExtraCities.Add(
                    new()
                    {
                        X = great.X + 10,
                        Y = great.Y,
                        CityUid = "C0",
                        Level = 1,
                    }
                );
            Eras.Begin(server.World, 1, server.Clock.Now);
        });

    /// <summary>Returns the order to use a stratagem in the war for the famous city.</summary>
    static UseStratagem Choose(int stratagem) =>
        new()
        {
            Alliance = "Foxes",
            X = great.X,
            Y = great.Y,
            IsRandom = false,
            Stratagem = stratagem,
        };

    [Fact]
    public async Task War_is_declared_in_its_hours_with_a_stratagem_and_peace_follows()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        await using (var server = Begin(folder))
        {
            using var anna = TestClient.Settled(server);
            using var bert = TestClient.Settled(server, "Bert");
            using var carl = TestClient.Settled(server, "Carl");
            using var dora = TestClient.Settled(server, "Dora");
            Found(server);
            anna.Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, new MapPoint { X = great.X, Y = great.Y });
            var conditions = new WarConditions
            {
                X = great.X,
                Y = great.Y,
                Declared = 0,
                DeclaredOnEnemyToday = 0,
                IsContested = false,
                IsNeighbour = true,
                HasTruce = false,
            };
            Assert.Equal(conditions, anna.Answer<WarConditions>(AllianceAnswers.SC_GUILD_DECL_WAR_CONDITION));

            server.Clock.Advance(-5 * 3600);
            Assert.Equal(
                "UIWar_Hours",
                anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y })
            );
            server.Clock.Advance(5 * 3600);
            Assert.Equal(
                "declarwar_error_01",
                bert.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y })
            );
            Assert.Equal(
                "UIWar_NoTarget",
                carl.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y })
            );
            server.Loop.Ask(() => Eras.Begin(server.World, 0, noon));
            Assert.Equal(
                "UIWar_InPeace",
                anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y })
            );
            server.Loop.Ask(() => Eras.Begin(server.World, 1, noon));
            Assert.Equal("UIWar_NoWar", carl.Refusal(StratagemOrders.UseToDefend, Choose(Earthworks)));
            anna.Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y });
            Assert.Equal(
                "UIWar_Conditions",
                anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y })
            );
            // The alliances can't become friends again before the war is over.
            Assert.Equal(
                "UIAlliance_NoTie",
                carl.Refusal(
                    AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                    new RelationOrder { Alliance = "Owls", Kind = Friendship }
                )
            );
            Assert.Equal("UIAlliance_AtWar", carl.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Owls"));

            // Some stratagems can't be chosen, and each side can only use one at a time.
            const int onlyRandom = 3;
            anna.Refusal(StratagemOrders.UseToAttack, Choose(onlyRandom));
            Assert.Equal(0, Used());
            anna.Refusal(StratagemOrders.UseToAttack, Choose(Wars.Storm));
            var random = Choose(0) with { IsRandom = true };
            Assert.Equal("UIWar_StratagemRuns", anna.Refusal(StratagemOrders.UseToAttack, random));
            carl.Refusal(StratagemOrders.UseToDefend, random);
            // Both stratagems are in the logs of both sides.
            foreach (var side in new string[] { "Owls", "Foxes" })
                Assert.Equal(
                    2,
                    server.Loop.Ask(() =>
                        Alliances
                            .Named(server.World, side)!
                            .Log.Count(static entry => entry.Type == AllianceNews.Stratagem)
                    )
                );
            Assert.Equal(2, Used());

            // Players who follow the war are told immediately that the attackers' leader has lost the main city.
            bert.Ask(S2CSW_QUERY.S2CSW_QUERY_DECL);
            Assert.NotEqual(0, HomeOfAttackers());
            server.Loop.Ask(() =>
                LostCities.RemoveCity(server, server.Player("Anna"), LostCityReasonType.LOST_REASON_BE_OCCUPY)
            );
            server.Clock.Advance(1);
            Assert.Equal(0, HomeOfAttackers());

            int HomeOfAttackers()
            {
                return bert.Answer<WarStanding>(S2CSW_QUERY.S2CSW_QUERY_DECL).Own!.Tile;
            }

            int Used() =>
                server.Loop.Ask(() => Wars.StratagemsIn(Wars.Running(server.World).Single(), server.Clock.Now).Count());
        }

        await using (var server = Begin(folder))
        {
            server.Loop.Ask(() =>
            {
                var owls = Alliances.Named(server.World, "Owls")!;
                var foxes = Alliances.Named(server.World, "Foxes")!;
                Assert.True(Wars.IsUsing(server.World, owls, foxes, Wars.Storm, server.Clock.Now));
                Assert.Equal(eGuideRelation.GUILD_RELATION_ENEMY, Alliances.RelationBetween(foxes, owls));
                foreach (var player in server.World.Players)
                    Assert.Contains("UIWar_Letter#Owls,Foxes,", Mails.Box(player)[^1].Content);
            });
            server.Clock.Advance(86_400);
            server.Loop.Ask(() =>
            {
                var owls = Alliances.Named(server.World, "Owls")!;
                var foxes = Alliances.Named(server.World, "Foxes")!;
                Assert.Null(Wars.Between(server.World, owls, foxes));
                Assert.Equal(eGuideRelation.GUILD_RELATION_NULL, Alliances.RelationBetween(foxes, owls));
                Assert.Equal(
                    (int)AllianceNews.Peace,
                    (int)foxes.Log.Last(static entry => entry.Category == AliLogEventType.War).Type
                );
            });
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Armies_storm_the_enemys_cities_by_a_stratagem_alone()
    {
        await using var server = Begin();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        var (x, y, army) = server.Loop.Ask(() =>
        {
            var home = server.Player("Carl").Role.Cities.Single();
            return (home.X, home.Y, Armies.Led(server.Player("Bert")).Single().Uid);
        });
        Assert.Equal("March_NoStorm", bert.March(army, MarchType.PURPOSE_TYPE_STORM, x, y));
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y });
        anna.Refusal(StratagemOrders.UseToAttack, Choose(Wars.Storm));
        carl.Refusal(StratagemOrders.UseToDefend, Choose(Earthworks));
        dora.Ask(StratagemOrders.Ask, new MapPoint { X = x, Y = y });
        var answer = dora.Answer<ActiveStratagemList>(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM);
        Assert.Equal((x, y), (answer.X, answer.Y));
        Assert.Equal([InForce(Wars.Storm, "Owls"), InForce(Earthworks, "Foxes")], answer.Stratagems);
        Assert.Equal("UIWar_Declared", bert.Refusal(StratagemOrders.Ask, new MapPoint { X = x, Y = y }));
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_STORM, x, y));
        // Earthworks protect the walls of the Foxes, but nobody else's.
        Assert.Equal(
            (75, 100),
            server.Loop.Ask(() =>
            {
                var owls = Alliances.Named(server.World, "Owls")!;
                var foxes = Alliances.Named(server.World, "Foxes")!;
                Cities.Take(server, server.Player("Anna"), Cities.At(server, second.X, second.Y)!);
                return (
                    Wars.ApplyStratagems(server.World, owls, foxes, 100, noon),
                    Wars.ApplyStratagems(server.World, foxes, owls, 100, noon)
                );
            })
        );

        // The Foxes declare a war of their own, which continues when the first one is over.
        server.Clock.Advance(3600);
        Assert.Equal(
            "UIWar_Declared",
            carl.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = second.X, Y = second.Y })
        );
        const int sappers = 2;
        carl.Refusal(
            StratagemOrders.UseToAttack,
            Choose(sappers) with
            {
                Alliance = "Owls",
                X = second.X,
                Y = second.Y,
            }
        );
        server.Clock.Advance(86_400 - 3600);
        Assert.Equal(
            (eGuideRelation.GUILD_RELATION_ENEMY, 100, 130),
            server.Loop.Ask(() =>
            {
                var owls = Alliances.Named(server.World, "Owls")!;
                var foxes = Alliances.Named(server.World, "Foxes")!;
                var now = server.Clock.Now;
                return (
                    Alliances.RelationBetween(owls, foxes),
                    Wars.ApplyStratagems(server.World, owls, foxes, 100, now),
                    Wars.ApplyStratagems(server.World, foxes, owls, 100, now)
                );
            })
        );

        static ActiveStratagem InForce(int stratagem, string alliance) =>
            new()
            {
                Stratagem = stratagem,
                Alliance = alliance,
                City = (int)PackedTile.Pack(great.X, great.Y),
                StartedAt = noon,
            };
    }

    [Fact]
    public async Task Guards_of_the_enemys_city_count_in_the_war_and_peace_tells_who_holds_it()
    {
        const int day = 86_400;
        await using var server = Begin();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y });
        // These are no refusals, but the news of the war, which both players had not read yet.
        foreach (
            var (player, name, soldiers) in new (TestClient, string, int)[]
            {
                (bert, "Bert", 50_000),
                (anna, "Anna", 100),
            }
        )
            Assert.Equal(
                "UIWar_Declared",
                player.March(server.Arm(name, soldiers), MarchType.PURPOSE_TYPE_FIGHT, great.X, great.Y)
            );
        server.PassTime(day - 60, step: 600);
        Assert.True(
            server.Loop.Ask(() => Wars.ExploitOf(Wars.Running(server.World).Single(), server.Player("Bert"))) > 0
        );
        // Bert's reports mention the exploit for the war.
        Assert.All(
            server.Loop.Ask(() =>
                server.Player("Bert").Own<SavedBattle>().Select(static story => story.Actions).ToList()
            ),
            static story => Assert.Contains(BattleStory.ForTheWar, story)
        );
        // In both logs, a single line says that Anna attacked, too, and was beaten off.
        Assert.All(["Owls", "Foxes"], name =>
            Assert.Equal(
                [(int)AllianceNews.BeatenOff],
                server.Loop.Ask(() =>
                    Alliances
                        .Named(server.World, name)!
                        .Log.Where(static entry => entry.Content == $"Anna,Owls,,,{great.Name},{great.X},{great.Y}")
                        .Select(static entry => (int)entry.Type)
                        .ToList()
                )
            )
        );
        // The leader of the Foxes gets a report about the loss of the city, as all members do.
        Assert.Equal(
            (1, 2, 1),
            server.Loop.Ask(() =>
                BattleReports
                    .Of(server.Player("Carl"))
                    .First(static report => report.OccupyResult == AttackResult.BATTLE_REPORT_IS_OCCUPY)
                    is var report
                    ? (report.SubType, (int)report.Result, (int)report.OccupyResult)
                    : default
            )
        );
        // The members who only get the report must not have it counted as a fight.
        Assert.Equal(
            (0, 0),
            server.Loop.Ask(() =>
                (
                    Totals.Of(server.Player("Carl"), new(GameEvent.FamousCityFought)),
                    Totals.Of(server.Player("Carl"), new(GameEvent.AllianceFought))
                )
            )
        );
        server.PassTime(60);
        Assert.EndsWith(
            ",Owls",
            Assert.Single(carl.ReadNews(), static news => news.StartsWith("UIWar_Holder#Owls,Foxes,"))
        );
    }

    [Fact]
    public async Task The_holder_of_an_attacked_city_sees_how_many_guards_are_left()
    {
        await using var server = Begin();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        var army = server.Arm("Anna", 100);
        var guards = server.Loop.Ask(() =>
        {
            Armies.Led(server.Player("Anna")).Single().Speed = 2000f;
            var city = Cities.At(server, great.X, great.Y)!;
            Cities.BeatGuard(server.World, city, server.Clock.Now);
            return Cities.GuardsOf(city, server.Clock.Now)!.Value.Count;
        });
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y });
        Assert.Equal("UIWar_Declared", anna.March(army, MarchType.PURPOSE_TYPE_FIGHT, great.X, great.Y));
        server.PassTime(600);
        var alarm = carl.Answer<AttackAlarm>(SCMsg.NOTICE_COM_GUILD_NOTCE);
        Assert.Equal(
            (100 * guards / (guards + 1), guards, guards + 1),
            (alarm.GuardsPercent, alarm.Guards, alarm.FullGuards)
        );
    }

    [Fact]
    public async Task Both_alliances_follow_a_march_until_its_fight_is_over()
    {
        await using var server = Begin();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        var (home, goal, army) = server.Loop.Ask(() =>
            (PlaceOf("Bert"), PlaceOf("Carl"), Armies.Led(server.Player("Bert")).Single().Uid)
        );
        foreach (var client in new TestClient[] { anna, dora })
            client.Ask(
                MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH,
                new BattleListSwitch { IsOpen = true, NeedsWholeList = true }
            );
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, goal.X, goal.Y));

        // The march is on its way, then in its fight, and then gone. Each side is told where the other one is.
        foreach (
            var state in new SubMarchState[]
            {
                SubMarchState.PURPOSE_SUB_TYPE_MARCH,
                SubMarchState.PURPOSE_SUB_TYPE_FIGHTING,
            }
        )
        {
            for (
                var left = 400;
                left > 0 && server.Loop.Ask(() => (int)server.Player("Bert").Role.Marches[0].SubState) != (int)state;
                left--
            )
                server.Clock.Advance(1);
            server.Clock.Advance(1);
            AssertShown(anna, GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK, state, "Bert", home, goal);
            AssertShown(dora, GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET, state, "Carl", goal, home);
        }
        Assert.Equal(1, server.Loop.Ask(() => server.Player("Carl").Role.GuildAttacted));
        server.Clock.Advance(10);
        server.Clock.Advance(1);
        AssertOver(anna, GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK, goal);
        AssertOver(dora, GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET, home);

        (int X, int Y) PlaceOf(string name) =>
            server.Player(name).Role.Cities[0] is var city ? (city.X, city.Y) : default;

        static void AssertShown(
            TestClient client,
            GUID_WAR_CAMP side,
            SubMarchState state,
            string player,
            (int, int) own,
            (int, int) other
        )
        {
            var answer = client.Answer<AllianceBattleList>(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO);
            var battle = answer.Battles.Single();
            Assert.Equal((AllianceBattleUpdate.Battles, side), (answer.Update, answer.Side));
            Assert.Equal((state, player), (battle.Own.State, battle.Own.Player));
            Assert.Equal((other, own), (PlaceBeside(battle.Own), PlaceBeside(battle.Other)));
        }

        static (int, int) PlaceBeside(AllianceBattleSide side) => (side.OtherX, side.OtherY);

        static void AssertOver(TestClient client, GUID_WAR_CAMP side, (int X, int Y) other) =>
            Assert.Equal(
                new AllianceBattleEnd
                {
                    Side = side,
                    X = other.X,
                    Y = other.Y,
                },
                client.Answer<AllianceBattleEnd>(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO)
            );
    }

    /// <summary>
    /// Clients identify a march by its lord, route and start. Two armies that set out together must therefore differ.
    /// </summary>
    [Fact]
    public async Task Armies_that_set_out_together_are_told_apart()
    {
        await using var server = Begin();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        var (goal, armies) = server.Loop.Ask(() =>
        {
            var lord = server.Player("Bert");
            Armies.Form(lord, lord.Own<City>().Single(), [Heroes.Recruit(lord, "Hero4001")!]);
            var home = server.Player("Carl").Role.Cities[0];
            return ((X: home.X, Y: home.Y), Armies.Led(lord).Select(static army => army.Uid).ToList());
        });
        anna.Ask(MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH, new BattleListSwitch { IsOpen = true, NeedsWholeList = true });
        foreach (var army in armies)
            Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, goal.X, goal.Y));
        server.Clock.Advance(1);
        var battles = anna.Answer<AllianceBattleList>(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO).Battles;
        Assert.Equal([0L, 1L], battles.Select(battle => battle.StartedAt - battles[0].StartedAt));

        // When Carl leaves the Foxes, the attack on his city must no longer alarm their members.
        Assert.Equal((2, 2), Alarms());
        server.Loop.Ask(() =>
        {
            var foxes = Alliances.Named(server.World, "Foxes")!;
            foxes.Leader = server.Player("Dora").Uid;
            Alliances.Leave(foxes, server.Player("Carl"), server.Clock.Now);
            return server.FoundAlliance("Wolves", "Carl");
        });
        server.Clock.Advance(1);
        Assert.Equal((2, 0), Alarms());

        (int OfCarl, int OfDora) Alarms() =>
            server.Loop.Ask(() => (server.Player("Carl").Role.GuildAttacted, server.Player("Dora").Role.GuildAttacted));
    }

    [Fact]
    public async Task Between_two_fights_a_player_chooses_the_next_opponent()
    {
        await using var server = Begin();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        var (own, other, guest) = server.Loop.Ask(() =>
        {
            var army = ArmyOf("Bert");
            var home = server.Player("Carl").Role.Cities[0];
            Garrisons.Add(
                server.Player("Bert"),
                army,
                (home.X, home.Y),
                ArmyStateOnGrid.GRID_STATUS_BATTLE,
                MarchType.PURPOSE_TYPE_FIGHT,
                noon + 60
            );
            Garrisons.Add(
                server.Player("Dora"),
                ArmyOf("Dora"),
                (home.X, home.Y),
                ArmyStateOnGrid.GRID_STATUS_DEFEND,
                MarchType.PURPOSE_TYPE_Defend
            );
            army.MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT_CD;
            return (army.Uid, ArmyOf("Carl").Uid, ArmyOf("Dora").Uid);
        });
        bert.Ask(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, own);
        Assert.Equal([other, guest], NextOpponents(bert).Select(static opponent => opponent.Army).Order());
        // An army that lives in a fort defends it.
        server.Loop.Ask(() =>
        {
            var owls = Alliances.Named(server.World, "Owls")!;
            var home = server.Player("Anna").Role.Cities[0];
            var fort = server.AddFort(owls, home.X, home.Y + 40, kind: CityType.CONF_CITY_TYPE_WAR_FORT);
            Forts.MoveIn(server.Player("Anna"), ArmyOf("Anna"), fort);
            return Garrisons.Add(
                server.Player("Carl"),
                ArmyOf("Carl"),
                Forts.PlaceOf(fort),
                ArmyStateOnGrid.GRID_STATUS_BATTLE,
                MarchType.PURPOSE_TYPE_FIGHT,
                noon + 60
            );
        });
        carl.Ask(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, other);
        Assert.Equal("Anna", NextOpponents(carl).Last().Player);
        server.Loop.Ask(() => Garrisons.Remove(server.Player("Carl"), ArmyOf("Carl")));
        dora.Ask(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, guest);
        Assert.Equal([new() { Army = own, Player = "Bert" }], NextOpponents(dora));
        Assert.Equal(
            "UIWar_FoeGone",
            bert.Refusal(BattleQueueOrders.CS_SUB_MSG_CHALLENGE, new ChallengeArmy { OwnArmy = own, EnemyArmy = own })
        );
        Assert.Null(
            bert.Refusal(BattleQueueOrders.CS_SUB_MSG_CHALLENGE, new ChallengeArmy { OwnArmy = own, EnemyArmy = other })
        );
        server.Clock.Advance(1);
        // Carl's army was chosen, although Dora's would have come first.
        var first = server.Loop.Ask(() =>
            BattleReports.Of(server.Player("Bert")).Single() is var last
                ? BattleReports.EarlierFights(server.Player("Bert"), last.BattleUid).LastOrDefault(last)
                : last
        );
        Assert.Equal("Carl", first.ReportText.Split('|').First(static part => part is "Carl" or "Dora"));

        static List<ListedOpponent> NextOpponents(TestClient client) =>
            client.Answer<OpponentList>(BattleQueueAnswers.SC_SUB_MSG_RANDOM_TARGET).Opponents;

        Army ArmyOf(string name) => Armies.Led(server.Player(name)).Single();
    }

    [Fact]
    public async Task Buildings_strengthen_armies_and_a_catapult_breaks_walls_in_a_war()
    {
        const int fortDistance = 40;
        const int beaconDistance = 50;
        const int state = ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO;
        const int shoot = ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT;
        await using var server = Begin();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        var (x, y) = server.Loop.Ask(() =>
        {
            var owls = Alliances.Named(server.World, "Owls")!;
            var home = server.Player("Bert").Role.Cities[0];
            owls.Orders = 10;
            foreach (
                var (kind, distance) in new (CityType, int)[]
                {
                    (CityType.CONF_CITY_TYPE_WAR_FORT, fortDistance),
                    (CityType.CONF_CITY_TYPE_WAR_WARNNING, beaconDistance),
                    (CityType.CONF_CITY_TYPE_CATAPULT, 60),
                }
            )
                server.AddFort(owls, home.X, home.Y + distance, kind: kind);
            Forts.MoveIn(server.Player("Bert"), ArmyOf("Bert"), Forts.At(server.World, home.X, home.Y + fortDistance)!);
            return (home.X, home.Y);
        });

        var attackEffect = new StartWarEffect
        {
            Effect = 1,
            X = x,
            Y = y + fortDistance,
        };
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, attackEffect));
        var largerEffect = attackEffect with { Effect = 2 };
        Assert.Equal("Fort_TooLow", anna.Refusal(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, largerEffect));
        anna.Ask(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, attackEffect);
        // Anna gets a message, because she has no card open that would show the effect.
        Assert.Equal(["WarFortEffect_Desc#5"], anna.ReadNews());
        Assert.Equal("UIWar_EffectWaits", anna.Refusal(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, attackEffect));
        var beaconEffect = attackEffect with { Y = y + beaconDistance };
        Assert.Null(anna.Refusal(BeaconOrders.Choose, beaconEffect));
        anna.Ask(C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO, new MapPoint { X = x, Y = y + fortDistance });
        var effect = new WarFortEffect
        {
            Orders = 6,
            HasEffect = true,
            Effect = 1,
            StartedAt = noon,
            Cooldown = 14_400,
        };
        Assert.Equal(effect, anna.Answer<WarFortEffect>(S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO));
        // Bert's army lives in the fort, and Anna's city is near the beacon.
        Assert.Equal((5, 0, 5, 0), Strength());
        server.Clock.Advance(7200);
        Assert.Equal((0, 0, 0, 0), Strength());

        anna.Ask(state, new MapPoint { X = great.X, Y = great.Y });
        Assert.Equal(
            ThrowToneErrCode.CATE_NONE_CAMPSITE,
            anna.Answer<CatapultState>(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT).Result
        );
        var home = server.Loop.Ask(() =>
            server.Player("Carl").Role.Cities[0] is var city ? (X: city.X, Y: city.Y) : default
        );
        Assert.Equal(ThrowToneErrCode.CATE_DECLARE_WAR, CheckShot());
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = great.X, Y = great.Y });
        Assert.Equal(ThrowToneErrCode.CATE_SUCCEED, CheckShot());
        // Earthworks also protect the walls against the catapult.
        carl.Refusal(StratagemOrders.UseToDefend, Choose(Earthworks));
        anna.Ask(shoot, new MapPoint { X = home.X, Y = home.Y });
        Assert.Equal(ThrowToneErrCode.CATE_CAT_CD, CheckShot());
        server.PassTime(2, 1);
        Assert.Contains($"UIWar_StoneHit#Owls,{home.X},{home.Y},@,_amount:150", carl.ReadNews());
        Assert.All(["Owls", "Foxes"], name =>
            Assert.Contains(
                $"Anna,Owls,Carl,{home.X},{home.Y},150",
                server.Loop.Ask(() =>
                    Alliances.Named(server.World, name)!.Log.Select(static entry => entry.Content).ToList()
                )
            )
        );
        Assert.Equal("UIWar_NoThrow", anna.Refusal(shoot, new MapPoint { X = home.X, Y = home.Y }));
        Assert.Equal(
            (150, 5),
            server.Loop.Ask(() =>
                Cities.At(server, home.X, home.Y) is { } city
                    ? (
                        Cities.MaxWallHealth(city) - Cities.WallHealth(city, server.Clock.Now),
                        Alliances.Named(server.World, "Owls")!.Orders
                    )
                    : default
            )
        );
        // The catapult can't destroy the last part of a wall, so no order may be spent on that.
        server.Loop.Ask(() =>
            Cities.At(server, home.X, home.Y) is { } city
                ? Cities.DamageWalls(
                    server.World,
                    city,
                    Cities.WallHealth(city, server.Clock.Now) - 1,
                    server.Clock.Now
                )
                : 0
        );
        Assert.Equal(ThrowToneErrCode.CATE_UNUSUAL, CheckShot());

        ThrowToneErrCode CheckShot()
        {
            anna.Ask(state, new MapPoint { X = home.X, Y = home.Y });
            return anna.Answer<CatapultState>(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT).Result;
        }

        (int, int, int, int) Strength() =>
            server.Loop.Ask(() =>
            {
                var one = ArmyOf("Bert");
                var other = ArmyOf("Anna");
                var now = server.Clock.Now;
                return (
                    WarEffects.Attack(server.Player("Bert"), one, now),
                    WarEffects.Attack(server.Player("Anna"), other, now),
                    WarEffects.Defence(server.Player("Anna"), other, now),
                    WarEffects.Defence(server.Player("Carl"), ArmyOf("Carl"), now)
                );
            });

        Army ArmyOf(string name) => Armies.Led(server.Player(name)).Single();
    }

    [Fact]
    public async Task An_ally_can_only_take_over_an_outpost_that_was_offered()
    {
        // The centre of an old nation.
        (int X, int Y) heart = (1900, 4300);
        await using var server = Begin(parts: SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT);
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        Found(server);
        var (x, y, army) = server.Loop.Ask(() =>
        {
            server
                .Player("Anna")
                .Role.ExtraCities.Add(
                    new()
                    {
                        X = heart.X,
                        Y = heart.Y,
                        CityUid = "C1",
                        Level = 1,
                    }
                );
            Alliances.Named(server.World, "Owls")!.Orders = 2;
            server.Player("Bert").Role.ExtraCityMaxCounts = 1;
            return (great.X + 10, great.Y, Armies.Led(server.Player("Bert")).Single().Uid);
        });
        Assert.Equal("March_OwnField", Attack());
        Assert.Equal(
            "UIAlliance_NoRight",
            bert.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, new MapPoint { X = x, Y = y })
        );
        Assert.Equal(
            "system_cant_declare_ancient_core_city",
            anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, new MapPoint { X = heart.X, Y = heart.Y })
        );
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, new MapPoint { X = x, Y = y }));
        Assert.Contains($"UIWar_LeftToAllies#Anna,{x},{y}", bert.ReadNews());
        Assert.Null(Attack());
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL, new MapPoint { X = x, Y = y }));
        Assert.Equal(
            "war_insufficient_amount",
            anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, new MapPoint { X = x, Y = y })
        );

        // When a lord leaves the alliance, its members can no longer attack a city that the lord has left to them.
        Assert.False(
            server.Loop.Ask(() =>
            {
                var lord = server.Player("Anna");
                var owls = Alliances.Named(server.World, "Owls")!;
                Cities.At(server, x, y)!.State!.Left = true;
                Alliances.Leave(owls, lord, server.Clock.Now);
                return Cities.IsOfferedToMembers(Cities.At(server, x, y)!);
            })
        );

        string? Attack() => bert.March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y);
    }
}
