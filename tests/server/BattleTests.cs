/*
 * Runs battles through the library's native interface and through Fight directly, and checks their
 * balance, length, memory use, symmetry, repeatability and handling of bad input. In the library,
 * a battle is known by a number: it is created, gets two armies as JSON, is updated in steps and
 * is destroyed. Compute covers that course for two armies and a seed, and gives the result, the
 * number of steps and the result's text. The seeds are fixed, so the parallel tests don't change
 * from run to run.
 */
using System.Text.Json;
using Outside.Battle;
using static TestBattles;
using Rules = Outside.Battle.Rules;

/// <summary>Tests of battles between made-up armies, under the rules that the game ships with.</summary>
public sealed class BattleTests
{
    /// <summary>
    /// Checks fairness over 600 seeds, then that 30 percent more soldiers (390 against 300) win
    /// with 60 seeds on either side. Both sides are tried, as an advantage of the attacker could
    /// otherwise pass for one of strength.
    /// </summary>
    [Fact]
    public void Neither_side_is_favoured_and_more_soldiers_win()
    {
        var library = NewLibrary();
        var equal = Army(300, Foot, Archers, Riders);
        var strong = Army(390, Foot, Archers, Riders);
        var even = Enumerable
            .Range(0, 600)
            .AsParallel()
            .Select(seed => Compute(library, equal, equal, (uint)seed))
            .ToArray();
        var won = even.Count(static battle => battle.Result == BattleResult.AttackerWon);
        var lost = even.Count(static battle => battle.Result == BattleResult.DefenderWon);
        // Battles that neither side won are left out of the share. Over 600 battles, chance alone
        // moves it by about 0.02 (one standard deviation), so the limits allow more than three
        // times that.
        Assert.InRange(won / (double)(won + lost), 0.43, 0.57);
        Assert.InRange(even.Select(static battle => battle.Steps).Order().ElementAt(300), 150, 500);
        Assert.All(Enumerable.Range(0, 60), seed =>
            Assert.Equal(
                (BattleResult.AttackerWon, BattleResult.DefenderWon),
                (Compute(library, strong, equal, (uint)seed).Result, Compute(library, equal, strong, (uint)seed).Result)
            )
        );
    }

    /// <summary>
    /// Battles must be long enough to follow at every level, and no team may fight longer than its battle.
    /// </summary>
    [Theory]
    [InlineData(1, 15)]
    [InlineData(30, 45)]
    [InlineData(60, 80)]
    public void Battles_last_about_half_a_minute_on_each_level(int from, int to)
    {
        var library = NewLibrary();
        var armies = GameTables
            .Get<NpcArmyConf>()
            .Rows.Where(army => army.Inner[0].Int("Level") >= from && army.Inner[0].Int("Level") <= to)
            .ToList();
        // Each army fights the next one in the table, so n armies give n - 1 battles, and the
        // position of the pair is the seed. A level range needs at least two armies, or the median
        // below has no element.
        var seconds = armies
            .Zip(armies.Skip(1))
            .Index()
            .AsParallel()
            .Select(pair =>
            {
                var (_, steps, text) = Compute(
                    library,
                    Battles.WriteArmy(pair.Item.First),
                    Battles.WriteArmy(pair.Item.Second),
                    (uint)pair.Index
                );
                using var result = JsonDocument.Parse(text);
                var fought = result
                    .RootElement.GetProperty("army")
                    .EnumerateArray()
                    .SelectMany(static army => army.GetProperty("team").EnumerateArray())
                    .Max(static team => team.GetProperty("attackTimeSum").GetInt32());
                // The longest fighting time among the teams of both armies must be above 0, or
                // nobody fought, and can't exceed the battle itself.
                Assert.InRange(fought, 1, steps * StepMilliseconds);
                return steps * StepMilliseconds / 1000;
            })
            .Order()
            .ToList();
        Assert.InRange(seconds[seconds.Count / 2], 25, 35);
    }

    [Fact]
    public void A_step_leaves_next_to_nothing_in_memory()
    {
        const int steps = 100;
        const int maxBytes = 1000;
        var library = NewLibrary();
        var battle = library.NativeCrateBackgroundBattle(Field, terrain: 0, randomSeed: 7, "");
        Assert.True(
            library.NativeBattleInitByJson(battle, Army(5000, Foot, Archers, Riders), Army(5000, Foot, Archers, Riders))
        );
        // One step runs before the measurement, so that what is allocated only once doesn't count.
        library.NativeUpdate(battle, StepMilliseconds);
        var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < steps; i++)
            library.NativeUpdate(battle, StepMilliseconds);
        // The division drops the remainder: 100 steps may allocate up to 100,099 bytes in all.
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - bytesBefore) / steps, 0, maxBytes);
        library.NativeBattleDestory(battle);
    }

    /// <summary>
    /// Grounds of the first climate have ids from 100 on. Battles in the arena and in challenges have no ground, which
    /// is 0.
    /// </summary>
    [Theory]
    [InlineData(0, Foot, 100, 100)]
    [InlineData(101, Foot, 95, 100)]
    [InlineData(202, Riders, 85, 100)]
    [InlineData(301, Archers, 100, 100)]
    [InlineData(401, Archers, 100, 95)]
    public void Unsuitable_ground_and_climate_slow_and_weaken_soldiers(uint terrain, int type, int speed, int attack)
    {
        var rules = new Rules().With(
            RuleText.Battle,
            File.ReadAllText(Path.Combine(DataFolder.Path!, "Battle/Config/Battle.json"))
        )!;
        Assert.Equal((speed, attack), rules.TerrainOf(terrain, type));
    }

    /// <summary>
    /// When the armies and their random numbers change sides, each step must be the same, only mirrored.
    /// </summary>
    [Fact]
    public void A_mirrored_battle_has_the_mirrored_course()
    {
        var rules = new Rules();
        // With returns the rules to go on with, so its result must be assigned in each round. The
        // number of the enum value picks the file name, so BattleTexts.Names must keep the order
        // of RuleText.
        foreach (var text in Enum.GetValues<RuleText>())
            rules = rules.With(
                text,
                File.ReadAllText(
                    Path.Combine(DataFolder.Path!, "Battle/Config", BattleTexts.Names.ElementAt((int)text) + ".json")
                )
            )!;
        // The first and third numbers of both blocks are -1 and 1, so turning X into -X leaves the
        // ground as it is. A lopsided ground would break the comparison.
        var ground = BattleGround.Read(
            BattleGround.Write(width: 10, height: 5, new Block(-1, -2, 1, -1), new Block(-1, 1, 1, 2))
        )!;
        for (uint seed = 0; seed < 60; seed++)
        {
            // The first argument runs from 101 to 112 here and from 106 to 112 for the other army.
            // These pairs would repeat only after 12 * 7 = 84 seeds, so 60 seeds give 60 different
            // pairs.
            var one = ArmyData.Read(ArmyWith(101 + (int)seed % 12, soldiers: 500, formation: 2, Riders, Foot, Archers));
            var other = ArmyData.Read(
                ArmyWith(112 - (int)seed % 7, soldiers: 480, formation: 3, Foot, Riders, Archers)
            );
            // Both fights get the same seed. The second one begins with the armies exchanged and
            // has SwapsDraws set, so that each army keeps its random numbers on the other side.
            Fight fight = new(ground, 0, seed, rules, null);
            Fight mirrored = new(ground, 0, seed, rules, null) { SwapsDraws = true };
            Assert.True(fight.Begin(one, other) && mirrored.Begin(other, one));
            foreach (var stage in new SkillStage[] { SkillStage.Passive, SkillStage.Command })
            {
                fight.RunStage(stage);
                mirrored.RunStage(stage);
            }
            while (!fight.Ended)
            {
                fight.Update(StepMilliseconds);
                mirrored.Update(StepMilliseconds);
                // The figures must agree in their order too, not just as a set. The values are
                // whole numbers, so no tolerance is needed.
                Assert.Equal(Seen(fight, Side.Attack), Seen(mirrored, Side.Defense, isMirrored: true));
                Assert.Equal(Seen(fight, Side.Defense), Seen(mirrored, Side.Attack, isMirrored: true));
            }
            Assert.Equal(
                fight.Result switch
                {
                    BattleResult.AttackerWon => BattleResult.DefenderWon,
                    BattleResult.DefenderWon => BattleResult.AttackerWon,
                    var same => same,
                },
                mirrored.Result
            );
        }

        static IEnumerable<(int, int, int)> Seen(Fight fight, Side side, bool isMirrored = false) =>
            fight
                .Figures.Where(figure => figure.Team.Side == side)
                .Select(figure => (isMirrored ? -figure.X : figure.X, figure.Z, figure.Living));
    }

    [Fact]
    public void A_battle_ends_alike_however_it_is_computed()
    {
        var library = NewLibrary();
        var one = ArmyWith(NoSkill, soldiers: 500, formation: 2, Riders, Foot, Archers, Archers);
        var other = ArmyWith(NoSkill, soldiers: 450, formation: 3, Foot, Foot, Riders, Archers, Foot);
        var expected = Compute(library, one, other, seed: 42).Text;
        // Figures without a team have the team id 0.
        const int firstTeamId = 10_000;
        var dead = 0;
        var created = 0;
        library.NativeRegisterNativeMessageActorFunc(
            (message, figure, parameters) =>
            {
                if (message == (int)FigureMessage.Create && library.NativeGetActorTeamID(figure) >= firstTeamId)
                    created++;
                // A death counts only if the figure is already in the state Dead when the message
                // arrives and parameters come with it.
                if (
                    message == (int)FigureMessage.Dead
                    && library.NativeGetActorState(figure) == (int)FigureState.Dead
                    && parameters is not null
                )
                    dead++;
            }
        );
        Assert.Equal(expected, Compute(library, one, other, seed: 42, watched: true).Text);
        // The number of figures that stand for a team depends on its kind and on the number of its soldiers.
        Assert.Equal(9 * 6 + 6 * 2 + 9, created);
        Assert.InRange(dead, 9, created);
        // Sixteen computations share one library, so equal texts show that they don't disturb each
        // other.
        Assert.All(
            Enumerable.Range(0, 16).AsParallel().Select(_ => Compute(library, one, other, seed: 42).Text),
            text => Assert.Equal(expected, text)
        );
        // Without this, a library that ignored the seed would pass the comparisons above.
        Assert.NotEqual(expected, Compute(library, one, other, seed: 43).Text);
    }

    /// <summary>
    /// The readable JSON texts among the cases have no list of teams or an empty one, leave out the
    /// soldier count, put two teams on position 1, or list a number instead of a team.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{\"formation\":1}")]
    [InlineData("{\"teams\":[]}")]
    [InlineData("{\"teams\":[{\"armyPos\":0}]}")]
    [InlineData("{\"teams\":[{\"armyPos\":1,\"soldierCount\":9},{\"armyPos\":1,\"soldierCount\":9}]}")]
    [InlineData("{\"teams\":[5]}")]
    public void Invalid_armies_are_refused(string? army)
    {
        var library = NewLibrary();
        var battle = library.NativeCrateBackgroundBattle(Field, terrain: 0, randomSeed: 1, null);
        Assert.False(library.NativeBattleInitByJson(battle, army, Army(10, Foot)));
        // A battle that refused its armies must still bear an update and its destruction, and
        // questions about it afterwards must be answered without an exception.
        library.NativeUpdate(battle, StepMilliseconds);
        library.NativeBattleDestory(battle);
        Assert.False(library.NativeIsBattleEnd(battle));
        Assert.Equal("", library.NativeGetBattleResult(battle));
        Assert.Equal(0, library.NativeCrateBattle([1, 2, 3], terrain: 0, randomSeed: 1, ""));
    }

    [Fact]
    public void Unreadable_rules_change_nothing()
    {
        var library = NewLibrary();
        var version = library.NativeGetVersionInfo();
        foreach (var bad in new string?[] { null, "", "{}", "[null]", "[{\"id\":1},{\"id\":1}]" })
            Assert.False(library.NativeLoadFormationData(bad, size: 0));
        Assert.Equal(version, library.NativeGetVersionInfo());
        // A valid text must change the version, or the equal versions above would prove nothing.
        Assert.True(library.NativeLoadTeamActorNumData("[{\"actorType\":0,\"from\":0,\"figures\":4}]", size: 0));
        Assert.NotEqual(version, library.NativeGetVersionInfo());
    }
}
