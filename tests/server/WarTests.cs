/*
 * Follows wars for famous cities from their declaration to peace, with the stratagems, forts and
 * catapults that alliances use in them. Clients give the orders, while Ask reads or changes the
 * server's state directly, mostly to set up what would take long to play. The base class has
 * already begun the first era and given the Foxes the city that the Owls want, so a test can start
 * with DeclareWar. Refusal returns null for an accepted order, but unread news can take the place
 * of that answer, so the news of a war must be read before a player's next order is checked. A war
 * lasts a day from its declaration, and several tests stop the clock just before or at that
 * moment.
 */
using Server.World;

/// <summary>Tests of how a war begins and ends, and of what alliances can do in it.</summary>
public sealed class WarTests : WarTest
{
    [Fact]
    public void Only_a_leader_declares_war_at_certain_hours_and_after_the_first_era()
    {
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, new MapPoint { X = great.X, Y = great.Y });
        // Nothing has been declared yet. The Owls count as neighbours because the base class gave
        // Bert a field and Anna an outpost beside the city.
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

        // The clock starts at noon, so this goes back to seven in the morning, when no war may be
        // declared. It returns to noon before the next attempt.
        server.Clock.Advance(-5 * Hour);
        Assert.Equal(WarHours.HoursText, DeclareWar(anna, great));
        server.Clock.Advance(5 * Hour);
        Assert.Equal("declarwar_error_01", DeclareWar(bert, great)); // "Your office in the alliance doesn't allow you to declare…"
        // Carl leads his alliance, so his office is no obstacle, but the Foxes already hold this
        // city.
        Assert.Equal("UIWar_NoTarget", DeclareWar(carl, great));
        // Era 0 is a time of peace. The era is set back to 1 afterwards, or the declaration below
        // would be refused as well.
        Ask(() => Eras.Begin(server.World, era: 0, server.Clock.Now));
        Assert.Equal("UIWar_InPeace", DeclareWar(anna, great));
        Ask(() => Eras.Begin(server.World, era: 1, server.Clock.Now));
        Assert.Equal("UIWar_Declared", DeclareWar(anna, great));
        // The same order that has just succeeded is refused while its war is running.
        Assert.Equal(WarRules.ConditionsNotMet, DeclareWar(anna, great));

        // The alliances can't become friends again before the war is over.
        var friendship = new RelationOrder { Alliance = "Owls", Kind = eGuideRelation.GUILD_RELATION_FRIEND };
        Assert.Equal("UIAlliance_NoTie", carl.Refusal(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, friendship));
        Assert.Equal("UIAlliance_AtWar", carl.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Owls"));
    }

    [Fact]
    public void In_a_world_with_camps_alliances_keep_their_famous_cities()
    {
        // The war is declared first, so that the refusals below are due to the camps and not to a
        // missing war.
        DeclareWar(anna, great);
        bert.ReadNews(); // the news of the war would look like a refusal
        // The server was started with this very list, so the change reaches it while it runs.
        parts.Add(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_CAMP);
        Assert.Equal(MarchRefusals.Held, bert.March(server.ArmyOf("Bert"), Fight, great.X, great.Y));
        Assert.Equal("UIWar_NoTarget", DeclareWar(anna, great));
    }

    [Fact]
    public void Each_side_can_use_one_stratagem_at_a_time()
    {
        const int onlyRandom = 3;
        Assert.Equal("UIWar_NoWar", carl.Refusal(StratagemOrders.UseToDefend, Choose(Earthworks)));
        DeclareWar(anna, great);
        // Stratagem 3 can't be chosen by its number. The answer is ignored, and the count of 0
        // shows that the order had no effect.
        anna.Refusal(StratagemOrders.UseToAttack, Choose(onlyRandom));
        Assert.Equal(0, CountUsed());
        anna.Refusal(StratagemOrders.UseToAttack, Choose(StratagemRules.Storm));
        // The server picks the stratagem if the order is random, so the 0 names none.
        var random = Choose(0) with { IsRandom = true };
        // The Owls already use Storm, so their second stratagem is refused. Carl's identical order
        // succeeds below, because the defenders have a turn of their own.
        Assert.Equal(StratagemRules.AlreadyInUse, anna.Refusal(StratagemOrders.UseToAttack, random));
        carl.Refusal(StratagemOrders.UseToDefend, random);
        Assert.Equal(2, CountUsed());
        // Both stratagems are in the logs of both sides.
        Assert.Equal((2, 2), Ask(() => (CountLogged(Owls), CountLogged(Foxes))));

        // Counts the stratagems of both sides that are in force now. Single also makes sure that
        // only one war is running.
        int CountUsed() => Ask(() => Wars.StratagemsIn(Wars.Running(server.World).Single(), server.Clock.Now).Count());
        static int CountLogged(Alliance alliance) =>
            alliance.Log.Count(static entry => entry.Type == AllianceLogEvent.Stratagem);
    }

    [Fact]
    public void Players_who_follow_a_war_see_at_once_that_the_enemys_leader_has_lost_the_main_city()
    {
        DeclareWar(anna, great);
        // Bert asks only once. The second standing, which is read after the loss of the city, must
        // therefore come without another question.
        bert.Ask(S2CSW_QUERY.S2CSW_QUERY_DECL);
        Assert.NotEqual(0, HomeOfAttackers());
        // Removes the city directly, as if it had been conquered, which spares the test a whole
        // siege.
        Ask(() => LostCities.RemoveCity(server, server.Player("Anna"), LostCityReasonType.LOST_REASON_BE_OCCUPY));
        server.Clock.Advance(1);
        Assert.Equal(0, HomeOfAttackers());

        // Reads one answer per call, so the calls must stay in step with what the server sends.
        // Bert's own side is the attackers', and its tile is 0 once Anna has no main city.
        int HomeOfAttackers() => bert.Answer<WarStanding>(S2CSW_QUERY.S2CSW_QUERY_DECL).Own!.Tile;
    }

    [Fact]
    public async Task A_war_outlives_a_restart_and_ends_after_a_day()
    {
        DeclareWar(anna, great);
        anna.Refusal(StratagemOrders.UseToAttack, Choose(StratagemRules.Storm));
        // The new server uses the same folder and so finds what the old one has saved. The clients
        // were connected to the old one, which is why everything below goes through Ask.
        await server.DisposeAsync();
        server = Start();
        Ask(() =>
        {
            Assert.True(Wars.IsUsing(server.World, Owls, Foxes, StratagemRules.Storm, server.Clock.Now));
            Assert.Equal(eGuideRelation.GUILD_RELATION_ENEMY, Alliances.RelationBetween(Foxes, Owls));
            // The letter about the war must be the latest one in each player's box, on both sides.
            foreach (var player in server.World.Players)
                Assert.Contains("UIWar_Letter#Owls,Foxes,", Mails.Box(player)[^1].Content);
        });
        // The new server's clock starts at noon again, the time of the declaration, so a full day
        // brings the war to its end.
        server.Clock.Advance(Day);
        Ask(() =>
        {
            Assert.Null(Wars.Between(server.World, Owls, Foxes));
            // Peace also removes the enmity, and the alliances have no relation again.
            Assert.Equal(eGuideRelation.GUILD_RELATION_NULL, Alliances.RelationBetween(Foxes, Owls));
            var latest = Foxes.Log.Last(static entry => entry.Category == AliLogEventType.War);
            Assert.Equal(AllianceLogEvent.Peace, latest.Type);
        });
    }

    [Fact]
    public void Armies_can_only_storm_an_enemys_city_with_the_stratagem()
    {
        var (x, y) = server.HomeOf("Carl");
        var army = server.ArmyOf("Bert");
        // The first refusal comes without a war. The second one, further down, comes in spite of
        // war and stratagem, because the target is a fort.
        Assert.Equal("March_NoStorm", bert.March(army, MarchType.PURPOSE_TYPE_STORM, x, y));
        DeclareWar(anna, great);
        anna.Refusal(StratagemOrders.UseToAttack, Choose(StratagemRules.Storm));
        carl.Refusal(StratagemOrders.UseToDefend, Choose(Earthworks));
        // Asks about Carl's home, not about the famous city. The answer repeats the place that was
        // asked for, while each stratagem names the city of its war.
        dora.Ask(StratagemOrders.Ask, new MapPoint { X = x, Y = y });
        var answer = dora.Answer<ActiveStratagemList>(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM);
        Assert.Equal((x, y), (answer.X, answer.Y));
        Assert.Equal([InForce(StratagemRules.Storm, "Owls"), InForce(Earthworks, "Foxes")], answer.Stratagems);
        bert.ReadNews(); // the news of the war would look like a refusal
        var fort = Ask(() => Forts.PlaceOf(server.AddFort(Foxes, great.X + 8, great.Y + 5)));
        Assert.Equal("March_NoStorm", bert.March(army, MarchType.PURPOSE_TYPE_STORM, fort.X, fort.Y));
        Assert.Null(bert.March(army, MarchType.PURPOSE_TYPE_STORM, x, y));

        // Builds the expected entry. The start is noon, because this test never moves the clock.
        static ActiveStratagem InForce(int stratagem, string alliance) =>
            new()
            {
                Stratagem = stratagem,
                Alliance = alliance,
                City = (int)PackedTile.Pack(great.X, great.Y),
                StartedAt = TestClock.Noon,
            };
    }

    [Fact]
    public void Two_wars_between_the_same_alliances_have_their_own_stratagems_and_ends()
    {
        DeclareWar(anna, great);
        carl.Refusal(StratagemOrders.UseToDefend, Choose(Earthworks));
        // Earthworks protect the walls of the Foxes, but nobody else's.
        Assert.Equal((75, 100), DamageByEachSide());

        // The Foxes declare a war of their own, which continues when the first one is over.
        Ask(() => Cities.Take(server, server.Player("Anna"), Cities.At(server, second.X, second.Y)!));
        // The hour sets the two wars apart, so that the first one ends while the second still has
        // an hour to run.
        server.Clock.Advance(Hour);
        Assert.Equal("UIWar_Declared", DeclareWar(carl, second));
        const int sappers = 2;
        // Choose describes an attack on the Foxes, so the opponent and the city are replaced for
        // the war that the Foxes declare.
        var stratagem = Choose(sappers) with { Alliance = "Owls", X = second.X, Y = second.Y };
        carl.Refusal(StratagemOrders.UseToAttack, stratagem);
        // Together with the hour above, a day has passed since the first declaration.
        server.Clock.Advance(Day - Hour);
        Assert.Equal(eGuideRelation.GUILD_RELATION_ENEMY, Ask(() => Alliances.RelationBetween(Owls, Foxes)));
        // The Earthworks ended with the first war, so the Owls do the full 100 again. The sappers
        // of the second war raise the damage by the Foxes from 100 to 130.
        Assert.Equal((100, 130), DamageByEachSide());

        // Returns what is left of a damage of 100 to the walls of the other side.
        (int ByOwls, int ByFoxes) DamageByEachSide() =>
            Ask(() =>
                (
                    Wars.ApplyStratagems(server.World, Owls, Foxes, strength: 100, server.Clock.Now),
                    Wars.ApplyStratagems(server.World, Foxes, Owls, strength: 100, server.Clock.Now)
                )
            );
    }

    [Fact]
    public void Guards_of_the_enemys_city_count_in_the_war_and_peace_tells_who_holds_it()
    {
        DeclareWar(anna, great);
        // The answer is no refusal, but the news of the war, which Bert had not read yet.
        Assert.Equal("UIWar_Declared", bert.March(server.Arm("Bert", soldiers: 50_000), Fight, great.X, great.Y));
        // Anna's client has read the news in DeclareWar, so her answer is null, unlike Bert's. Her
        // small army is the one that is beaten off.
        Assert.Null(anna.March(server.Arm("Anna", soldiers: 100), Fight, great.X, great.Y));
        // Stops shortly before the day is over, because the exploit can only be read below while
        // the war is still running.
        server.PassTime(Day - 60, step: 600);

        // Bert has conquered the city. His reports mention the exploit for the war.
        Assert.True(Ask(() => Wars.ExploitOf(Wars.Running(server.World).Single(), server.Player("Bert"))) > 0);
        // Every battle that Bert has saved must mention the war, including those against the
        // guards.
        Assert.All(
            Ask(() => server.Player("Bert").Own<SavedBattle>().Select(static story => story.Actions).ToList()),
            static story => Assert.Contains(BattleStory.ForTheWar, story)
        );
        // In both logs, a single line says that Anna attacked, too, and was beaten off.
        Assert.All([Owls, Foxes], alliance =>
            Assert.Equal(
                [AllianceLogEvent.BeatenOff],
                Ask(() =>
                    alliance
                        .Log.Where(static entry => entry.Content == $"Anna,Owls,,,{great.Name},{great.X},{great.Y}")
                        .Select(static entry => entry.Type)
                        .ToList()
                )
            )
        );
        // The leader of the Foxes gets a report about the loss of the city, as all members do. It must not count as a
        // fight of his own.
        Ask(() =>
        {
            // Carl sent no army, so both totals must stay at 0 although the report shows him as
            // the defender who failed.
            var leader = server.Player("Carl");
            var report = BattleReports
                .Of(leader)
                .First(static report => report.OccupyResult == AttackResult.BATTLE_REPORT_IS_OCCUPY);
            Assert.Equal((ShowAttack.Defend, FightResultType.Failure), (report.SubType, report.Result));
            Assert.Equal(0, Totals.Of(leader, new(GameEvent.FamousCityFought)));
            Assert.Equal(0, Totals.Of(leader, new(GameEvent.AllianceFought)));
        });

        // Passes the end of the war, upon which the news of peace is sent.
        server.PassTime(Minute);
        // The news names the attackers, the defenders and at last the holder. The Owls must appear
        // there a second time, since Bert took the city.
        var holder = Assert.Single(carl.ReadNews(), static news => news.StartsWith("UIWar_Holder#Owls,Foxes,"));
        Assert.EndsWith(",Owls", holder);
    }

    [Fact]
    public void War_forts_and_beacons_strengthen_the_armies_near_them_for_a_while()
    {
        const int fortDistance = 40;
        const int beaconDistance = 50;
        var (x, y) = server.HomeOf("Bert");
        Ask(() =>
        {
            Owls.Orders = 10;
            var fort = server.AddFort(Owls, x, y + fortDistance, kind: CityType.CONF_CITY_TYPE_WAR_FORT);
            // Bert's army lives in the fort, while Anna's stays at home. This lets the last checks
            // tell the effect of the fort from that of the beacon.
            Forts.MoveIn(server.Player("Bert"), ArmyOf("Bert"), fort);
            return server.AddFort(Owls, x, y + beaconDistance, kind: CityType.CONF_CITY_TYPE_WAR_WARNNING);
        });

        var attackEffect = new StartWarEffect
        {
            Effect = 1,
            X = x,
            Y = y + fortDistance,
        };
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, attackEffect));
        // Anna has the right to choose, so this refusal is due to the fort, whose level is too low
        // for effect 2.
        var largerEffect = attackEffect with { Effect = 2 };
        Assert.Equal("Fort_TooLow", anna.Refusal(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, largerEffect));
        anna.Ask(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, attackEffect);
        // Anna gets a message, because she has no card open that would show the effect.
        Assert.Equal(["WarFortEffect_Desc#5"], anna.ReadNews());
        // The fort must rest after an effect. The beacon accepts one right afterwards, so each
        // building has its own waiting time.
        Assert.Equal("UIWar_EffectWaits", anna.Refusal(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, attackEffect));
        Assert.Null(anna.Refusal(BeaconOrders.Choose, attackEffect with { Y = y + beaconDistance }));
        anna.Ask(C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO, new MapPoint { X = x, Y = y + fortDistance });
        // Of the 10 orders, 6 are left after the two accepted effects. The whole cooldown is still
        // ahead, as the clock hasn't moved.
        var effect = new WarFortEffect
        {
            Orders = 6,
            HasEffect = true,
            Effect = 1,
            StartedAt = TestClock.Noon,
            Cooldown = 4 * Hour,
        };
        Assert.Equal(effect, anna.Answer<WarFortEffect>(S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO));

        // Bert's army lives in the fort, and Anna's city is near the beacon.
        Assert.Equal((5, 0, 5, 0), (AttackOf("Bert"), AttackOf("Anna"), DefenceOf("Anna"), DefenceOf("Carl")));
        // Two hours end both effects, although the fort's cooldown lasts four.
        server.Clock.Advance(2 * Hour);
        Assert.Equal((0, 0), (AttackOf("Bert"), DefenceOf("Anna")));

        int AttackOf(string name) =>
            Ask(() => WarEffects.AttackBonus(server.Player(name), ArmyOf(name), server.Clock.Now));
        int DefenceOf(string name) =>
            Ask(() => WarEffects.DefenceBonus(server.Player(name), ArmyOf(name), server.Clock.Now));
    }

    [Fact]
    public void A_catapult_breaks_walls_in_a_war()
    {
        const int shoot = ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT;
        var (x, y) = server.HomeOf("Carl");
        var target = new MapPoint { X = x, Y = y };
        // The checks go through the obstacles one by one: no catapult, then a target that can't be
        // shot at, then no war, until the shot is possible.
        Assert.Equal(ThrowToneErrCode.CATE_NONE_CAMPSITE, CheckShot(target));
        Ask(() =>
        {
            Owls.Orders = 10;
            var (homeX, homeY) = Cities.HomeOf(server.Player("Bert"))!.Value;
            return server.AddFort(Owls, homeX, homeY + 60, kind: CityType.CONF_CITY_TYPE_CATAPULT);
        });
        Assert.Equal(ThrowToneErrCode.CATE_EMPTY_CITY, CheckShot(new() { X = great.X, Y = great.Y }));
        Assert.Equal(ThrowToneErrCode.CATE_DECLARE_WAR, CheckShot(target));
        DeclareWar(anna, great);
        // CheckShot only asks whether a shot is possible. It fires nothing, so the catapult is
        // still ready for the real shot below.
        Assert.Equal(ThrowToneErrCode.CATE_SUCCEED, CheckShot(target));

        // Earthworks also protect the walls against the catapult.
        carl.Refusal(StratagemOrders.UseToDefend, Choose(Earthworks));
        anna.Ask(shoot, target);
        Assert.Equal(ThrowToneErrCode.CATE_CAT_CD, CheckShot(target));
        // The stone needs a moment to arrive, and the news of the hit comes only then.
        server.PassTime(2, step: 1);
        Assert.Contains($"UIWar_StoneHit#Owls,{x},{y},@,_amount:150", carl.ReadNews());
        Assert.All([Owls, Foxes], alliance =>
            Assert.Contains(
                $"Anna,Owls,Carl,{x},{y},150",
                Ask(() => alliance.Log.Select(static entry => entry.Content).ToList())
            )
        );
        Assert.Equal("UIWar_NoThrow", anna.Refusal(shoot, target));
        // Only the first shot counts: the wall has lost 150, and one of the 10 orders is spent.
        // The refused shot changed neither.
        Assert.Equal((150, 9), Ask(() => (Cities.MaxWallHealth(City()) - WallHealth(), Owls.Orders)));

        // The catapult can't destroy the last part of a wall, so no order may be spent on that.
        Ask(() => Cities.DamageWalls(server.World, City(), WallHealth() - 1, server.Clock.Now));
        // No time has passed since the refused shot, so the state of the wall is reported ahead of
        // the cooldown.
        Assert.Equal(ThrowToneErrCode.CATE_UNUSUAL, CheckShot(target));

        // Looks the city up anew for each use, so that the checks see its present state.
        MapCity City() => Cities.At(server, x, y)!;
        int WallHealth() => Cities.WallHealth(City(), server.Clock.Now);
        ThrowToneErrCode CheckShot(MapPoint at)
        {
            anna.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO, at);
            return anna.Answer<CatapultState>(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT).Result;
        }
    }

    [Fact]
    public void An_ally_can_only_take_over_an_outpost_that_was_offered()
    {
        // The centre of an old nation.
        var heart = new MapPoint { X = 1900, Y = 4300 };
        parts.Add(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT);
        // The outpost that the base class gave to Anna.
        var outpost = new MapPoint { X = great.X + 10, Y = great.Y };
        Ask(() =>
        {
            AddOutpostOfAnna("C1", heart.X, heart.Y);
            Owls.Orders = 2;
            // Gives Bert room for one outpost, so that a full limit isn't what stops his attack.
            return server.Player("Bert").Role.ExtraCityMaxCounts = 1;
        });
        Assert.Equal(MarchRefusals.AlreadyOurs, Attack());
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, outpost));
        Assert.Equal(
            "system_cant_declare_ancient_core_city",
            anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, heart)
        );
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, outpost));
        // Reading the news here also clears it away, so that the answer to Bert's next march is
        // the server's own.
        Assert.Contains($"UIWar_LeftToAllies#Anna,{outpost.X},{outpost.Y}", bert.ReadNews());
        Assert.Null(Attack());
        Assert.Null(anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL, outpost));
        // The first offer has used up orders, and withdrawing it doesn't bring back enough of the
        // 2 for another one.
        Assert.Equal(OrderStock.TooSmall, anna.Refusal(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, outpost));

        // When a lord leaves the alliance, its members can no longer attack a city that the lord has left to them.
        Ask(() =>
        {
            var city = Cities.At(server, outpost.X, outpost.Y)!;
            // Marks the outpost as offered directly, since the orders no longer suffice to do it
            // through a client.
            city.State!.Left = true;
            Alliances.Leave(Owls, server.Player("Anna"), server.Clock.Now);
            // The mark alone isn't enough: once Anna has left the Owls, the outpost no longer
            // counts as released.
            Assert.False(Cities.IsReleased(Cities.At(server, outpost.X, outpost.Y)!));
        });

        string? Attack() => bert.March(server.ArmyOf("Bert"), Fight, outpost.X, outpost.Y);
    }
}
