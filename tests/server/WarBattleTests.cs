/*
 * Plays battles between the two alliances on a local server and checks them from the outside,
 * mostly through the answers that the four clients receive. Some tests send real marches, while
 * StayAt puts an army on a tile at once, so that no march exists. Time moves where a test advances
 * the clock, and most checks need a step of the clock after the event they look at. A client must
 * open the battle list before it can follow the battles, and that list is always seen from the
 * client's own side.
 */
using Server.World;

/// <summary>Tests of what both alliances see of their battles, and of how players choose their opponents.</summary>
public sealed class WarBattleTests : WarTest
{
    [Fact]
    public void The_holder_of_an_attacked_city_sees_how_many_guards_are_left()
    {
        var army = server.Arm("Anna", soldiers: 100);
        var guards = Ask(() =>
        {
            // The high speed lets the army reach the city within the ten minutes that pass below.
            ArmyOf("Anna").Speed = 2000f;
            var city = Cities.At(server, great.X, great.Y)!;
            // One guard falls before the march, so that the number left differs from the full
            // number. With 9 left of 10, the alarm must say 100 * 9 / 10 = 90 percent.
            Cities.BeatGuard(server.World, city, server.Clock.Now);
            return Cities.GuardsOf(city, server.Clock.Now)!.Value.Count;
        });
        // The result isn't checked here. Reading it also takes the news of the war from Anna's
        // client, which would otherwise look like a refusal of her march.
        DeclareWar(anna, great);
        Assert.Null(anna.March(army, Fight, great.X, great.Y));
        server.PassTime(10 * Minute);
        var alarm = carl.Answer<AttackAlarm>(SCMsg.NOTICE_COM_GUILD_NOTCE);
        Assert.Equal(
            (100 * guards / (guards + 1), guards, guards + 1),
            (alarm.GuardsPercent, alarm.Guards, alarm.FullGuards)
        );
    }

    /// <summary>Opens the list of the alliance's battles, in which clients see all its attacks.</summary>
    static void OpenBattleList(TestClient client) =>
        Assert.Null(
            client.Refusal(
                MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH,
                new BattleListSwitch { IsOpen = true, NeedsWholeList = true }
            )
        );

    [Fact]
    public void Both_alliances_follow_a_march_until_its_fight_is_over()
    {
        var home = server.HomeOf("Bert");
        var goal = server.HomeOf("Carl");
        // Anna and Dora neither send nor receive the attack, so what they see comes from their
        // membership alone.
        OpenBattleList(anna);
        OpenBattleList(dora);
        // The army must surely lose, because after a draw it would stay in the list and wait for its next fight.
        Assert.Null(bert.March(server.Arm("Bert", soldiers: 1), Fight, goal.X, goal.Y));

        // The march is on its way, then in its fight, and then gone. Each side is told where the other one is.
        foreach (
            var state in new SubMarchState[]
            {
                SubMarchState.PURPOSE_SUB_TYPE_MARCH,
                SubMarchState.PURPOSE_SUB_TYPE_FIGHTING,
            }
        )
        {
            AwaitState(state);
            // The attackers see Bert as their own side and the defenders see Carl, so the two
            // places change roles between these checks.
            AssertShown(anna, GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK, state, "Bert", home, goal);
            AssertShown(dora, GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET, state, "Carl", goal, home);
        }
        // The count is read while the battle is still in the list, before the clock moves past the
        // fight.
        Assert.Equal(1, Ask(() => server.Player("Carl").Role.GuildAttacted));
        server.Clock.Advance(10);
        server.Clock.Advance(1);
        AssertOver(anna, GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK, goal);
        AssertOver(dora, GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET, home);

        void AwaitState(SubMarchState state)
        {
            // Gives up after 400 steps without failing, and leaves it to the checks that follow to
            // notice a state that never came.
            for (var left = 400; left > 0 && StateOfMarch() != (int)state; left--)
                server.Clock.Advance(1);
            // The state is already set on the server here. One more step passes before the
            // clients' answers are read.
            server.Clock.Advance(1);
        }

        // Bert has sent a single army, so his first march is the one in question.
        int StateOfMarch() => Ask(() => (int)server.Player("Bert").Role.Marches[0].SubState);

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
            // Also proves that the battle is listed once, because Single throws if there is
            // another one.
            var battle = answer.Battles.Single();
            Assert.Equal((AllianceBattleUpdate.Battles, side), (answer.Update, answer.Side));
            Assert.Equal((state, player), (battle.Own.State, battle.Own.Player));
            // Each side's entry holds the place of its opponent, so the pairs are crossed. In
            // Anna's list, Bert's entry contains Carl's city, and the other entry contains Bert's
            // home.
            Assert.Equal((other, own), (PlaceBeside(battle.Own), PlaceBeside(battle.Other)));
        }

        static (int, int) PlaceBeside(AllianceBattleSide side) => (side.OtherX, side.OtherY);

        // The end of a battle arrives under the same message number as the list, but with other
        // content. It names the battle by the viewer's side and the opponent's place, which is
        // Carl's city for Anna and Bert's home for Dora.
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

    [Fact]
    public void The_list_shows_an_army_that_waits_for_its_next_fight_even_if_nobody_saw_its_march()
    {
        // After a restart, the server doesn't know the march either.
        StayAt(server.HomeOf("Carl"), "Bert", Fight);
        OpenBattleList(dora);
        server.Clock.Advance(1);
        var battle = dora.Answer<AllianceBattleList>(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO).Battles.Single();
        // Dora defends, so Bert is the other side. The place beside her own side is Bert's home,
        // although his army already stands at Carl's city.
        Assert.Equal(("Bert", server.HomeOf("Bert")), (battle.Other.Player, (battle.Own.OtherX, battle.Own.OtherY)));
        server.Clock.Advance(1);
        Assert.Equal(1, Ask(() => server.Player("Dora").Role.GuildAttacted));
    }

    /// <summary>
    /// Clients identify a march by its lord, route and start. Two armies that set out together must therefore differ.
    /// </summary>
    [Fact]
    public void Armies_that_set_out_together_are_told_apart()
    {
        AttackCarlWithTwoArmies();
        var battles = anna.Answer<AllianceBattleList>(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO).Battles;
        // Both marches are ordered without a step of the clock between them. If the first one
        // starts at T, the second one must be listed with T + 1.
        Assert.Equal([0L, 1L], battles.Select(battle => battle.StartedAt - battles[0].StartedAt));
    }

    [Fact]
    public void An_attack_on_a_player_who_leaves_the_alliance_no_longer_alarms_its_members()
    {
        AttackCarlWithTwoArmies();
        // Both armies count for Carl, who is attacked, and for Dora as his ally.
        Assert.Equal((2, 2), Alarms());
        Ask(() =>
        {
            // Carl leads the Foxes, so Dora takes over before he leaves them.
            Foxes.Leader = server.Player("Dora").Uid;
            Alliances.Leave(Foxes, server.Player("Carl"), server.Clock.Now);
            return server.FoundAlliance("Wolves", "Carl");
        });
        server.Clock.Advance(1);
        // The armies still threaten Carl in his new alliance, but no longer concern Dora.
        Assert.Equal((2, 0), Alarms());

        (int OfCarl, int OfDora) Alarms() =>
            Ask(() => (server.Player("Carl").Role.GuildAttacted, server.Player("Dora").Role.GuildAttacted));
    }

    /// <summary>Sends two of Bert's armies to Carl's city at the same time, while Anna looks at the battles.</summary>
    void AttackCarlWithTwoArmies()
    {
        var (x, y) = server.HomeOf("Carl");
        var armies = Ask(() =>
        {
            var lord = server.Player("Bert");
            // Bert has one army at first, and a new hero leads the second one. From here on,
            // ArmyOf("Bert") would throw, because it expects a single army.
            Armies.Form(lord, lord.Own<City>().Single(), [(Heroes.Recruit(lord, "Hero4001")!, ArmyRules.Leader)]);
            return Armies.Led(lord).Select(static army => army.Uid).ToList();
        });
        // The list is opened before the armies leave, so that Anna is told of their marches.
        OpenBattleList(anna);
        foreach (var army in armies)
            Assert.Null(bert.March(army, Fight, x, y));
        server.Clock.Advance(1);
    }

    [Fact]
    public void Between_two_fights_a_player_chooses_the_next_opponent()
    {
        // Bert has attacked Carl's city, which Dora helps to defend.
        var city = server.HomeOf("Carl");
        StayAt(city, "Bert", Fight);
        StayAt(city, "Dora", MarchType.PURPOSE_TYPE_Defend);
        // Sets the pause between two fights directly, as a challenge is only tested in this state.
        Ask(() => ArmyOf("Bert").MoveStatus = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT_CD);
        var (own, first, guest) = (server.ArmyOf("Bert"), server.ArmyOf("Carl"), server.ArmyOf("Dora"));
        // The answer is sorted by the armies' ids, so Carl's id has to come before Dora's.
        Assert.Equal([first, guest], OpponentsOf(bert, own).Select(static opponent => opponent.Army).Order());
        Assert.Equal([new() { Army = own, Player = "Bert" }], OpponentsOf(dora, guest));
        // Bert's own army isn't among his opponents, so it serves as an enemy that can't be
        // chosen.
        Assert.Equal("UIWar_FoeGone", Challenge(own));
        // Carl's army is chosen, although Dora's would come first.
        Assert.Null(Challenge(first));
        server.Clock.Advance(1);
        var report = Ask(() =>
        {
            var last = BattleReports.Of(server.Player("Bert")).Single();
            // The step may bring more than one fight. If there are earlier ones, their last report
            // is taken, otherwise the latest report itself.
            return BattleReports.EarlierFights(server.Player("Bert"), last.BattleUid).LastOrDefault(last);
        });
        Assert.Equal(
            "Carl",
            report.ReportText.Split(BattleReportText.Separator).First(static part => part is "Carl" or "Dora")
        );

        string? Challenge(string enemy) =>
            bert.Refusal(
                BattleQueueOrders.CS_SUB_MSG_CHALLENGE,
                new ChallengeArmy { OwnArmy = own, EnemyArmy = enemy }
            );
    }

    [Fact]
    public void An_ally_who_searches_open_land_is_no_opponent_there()
    {
        var (x, y) = server.HomeOf("Bert");
        StayAt((x + 5, y), "Bert", Fight);
        StayAt((x + 5, y), "Anna", MarchType.PURPOSE_TYPE_SEARCH);
        // Both armies share a tile, but Anna belongs to Bert's alliance and is only searching
        // there.
        Assert.Empty(OpponentsOf(bert, server.ArmyOf("Bert")));
    }

    [Fact]
    public void An_army_that_lives_in_a_fort_defends_it()
    {
        var fort = Ask(() =>
        {
            var (x, y) = Cities.HomeOf(server.Player("Anna"))!.Value;
            var fort = server.AddFort(Owls, x, y + 40, kind: CityType.CONF_CITY_TYPE_WAR_FORT);
            Forts.MoveIn(server.Player("Anna"), ArmyOf("Anna"), fort);
            return Forts.PlaceOf(fort);
        });
        StayAt(fort, "Carl", Fight);
        // Looks at the last opponent only, so others may be listed before Anna.
        Assert.Equal("Anna", OpponentsOf(carl, server.ArmyOf("Carl")).Last().Player);
    }

    /// <summary>Puts a player's army on a tile, where it attacks or defends.</summary>
    void StayAt((int X, int Y) place, string name, MarchType purpose) =>
        Ask(() =>
            StandingArmies.Add(
                server.Player(name),
                ArmyOf(name),
                place,
                purpose,
                purpose == Fight ? server.Clock.Now + Minute : 0
            )
        );

    /// <summary>Returns the opponents from which a player can choose for an army that is in a fight.</summary>
    static List<ListedOpponent> OpponentsOf(TestClient client, string army)
    {
        // Asks and then reads the answer, so each call returns a fresh list.
        client.Ask(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, army);
        return client.Answer<OpponentList>(BattleQueueAnswers.SC_SUB_MSG_RANDOM_TARGET).Opponents;
    }
}
