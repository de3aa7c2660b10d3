using System.Text.Json;
using Outside.Battle;
using Rules = Outside.Battle.Rules;

/// <summary>Tests of battles between made-up armies, under the rules that the game ships with.</summary>
public sealed class BattleTests
{
    const int Foot = (int)SoldierClass.Infantry;
    const int Riders = (int)SoldierClass.Cavalry;
    const int Archers = (int)SoldierClass.Archers;

    static readonly byte[] field = File.ReadAllBytes(
        Path.Combine(DataFolder.Path!, "Battle/NavMesh/all_tiles_navmesh.bytes")
    );

    static BattleSim NewLibrary()
    {
        var library = new BattleSim();
        foreach (var name in BattleTexts.Names)
            Assert.True(
                BattleTexts.Load(
                    library,
                    name,
                    File.ReadAllText(Path.Combine(DataFolder.Path!, "Battle/Config", name + ".json"))
                )
            );
        return library;
    }

    static string Army(int soldiers, int formation = 1, params ReadOnlySpan<int> types) =>
        Led(soldiers, formation, 0, types);

    /// <summary>Returns an army whose first hero has a skill.</summary>
    static string Led(int soldiers, int formation, int skill, params ReadOnlySpan<int> types) =>
        JsonSerializer.Serialize(
            new
            {
                formation,
                teams = types
                    .ToArray()
                    .Select(
                        (type, place) =>
                            new
                            {
                                armyPos = place,
                                atk = 70,
                                def = 70,
                                speed = type == Riders ? "110" : "60.5",
                                hit = 900,
                                dodge = 50,
                                crit = 50,
                                soldierCount = soldiers,
                                soldierType = type,
                                subSoldierType = type * 10 + 11,
                                ammoAmount = type == Archers ? 30 : 0,
                                attackSpeedRemote = 1200,
                                attackRangeRemote = 8.0,
                                commonAtkRemote = 13,
                                attackSpeedMelee = 1000,
                                attackRangeMelee = 1,
                                commonAtkMelee = type == Archers ? 4 : 11,
                                config = "Hero3001",
                                skills = skill > 0 && place == 0
                                    ? [new { skillId = skill, level = 5 }]
                                    : Array.Empty<object>(),
                            }
                    ),
            }
        );

    static (BattleResult Result, int Steps, string Text) Compute(
        BattleSim library,
        string attacker,
        string defender,
        uint seed,
        int milliseconds = 100,
        bool watched = false,
        uint terrain = 0
    )
    {
        var battle = watched
            ? library.NativeCrateBattle(field, terrain, seed, "")
            : library.NativeCrateBackgroundBattle(field, terrain, seed, "");
        Assert.True(library.NativeBattleInitByJson(battle, attacker, defender));
        library.NativeBattlePassiveSkillStage(battle);
        library.NativeBattleCommandSkillStage(battle);
        var steps = 0;
        for (; !library.NativeIsBattleEnd(battle); steps++)
            library.NativeUpdate(battle, milliseconds);
        var result = (
            (BattleResult)library.NativeGetBattleResultInt(battle),
            steps,
            library.NativeGetBattleResult(battle)
        );
        library.NativeBattleDestory(battle);
        return result;
    }

    [Fact]
    public void Neither_side_is_favoured_and_more_soldiers_win()
    {
        var library = NewLibrary();
        var equal = Army(300, 1, Foot, Archers, Riders);
        var strong = Army(390, 1, Foot, Archers, Riders);
        var even = Enumerable
            .Range(0, 600)
            .AsParallel()
            .Select(seed => Compute(library, equal, equal, (uint)seed))
            .ToArray();
        var won = even.Count(static battle => battle.Result == BattleResult.AttackerWon);
        var lost = even.Count(static battle => battle.Result == BattleResult.DefenderWon);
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
        var seconds = armies
            .Zip(armies.Skip(1))
            .Index()
            .AsParallel()
            .Select(pair =>
            {
                var (_, steps, text) = Compute(
                    library,
                    Server.Holdings.Battles.WriteArmy(pair.Item.First),
                    Server.Holdings.Battles.WriteArmy(pair.Item.Second),
                    (uint)pair.Index
                );
                using var result = JsonDocument.Parse(text);
                var fought = result
                    .RootElement.GetProperty("army")
                    .EnumerateArray()
                    .SelectMany(static army => army.GetProperty("team").EnumerateArray())
                    .Max(static team => team.GetProperty("attackTimeSum").GetInt32());
                Assert.InRange(fought, 1, steps * 100);
                return steps / 10;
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
        var battle = library.NativeCrateBackgroundBattle(field, 0, 7, "");
        Assert.True(
            library.NativeBattleInitByJson(
                battle,
                Army(5000, 1, Foot, Archers, Riders),
                Army(5000, 1, Foot, Archers, Riders)
            )
        );
        library.NativeUpdate(battle, 100);
        var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < steps; i++)
            library.NativeUpdate(battle, 100);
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
        foreach (var text in Enum.GetValues<RuleText>())
            rules = rules.With(
                text,
                File.ReadAllText(
                    Path.Combine(DataFolder.Path!, "Battle/Config", BattleTexts.Names.ElementAt((int)text) + ".json")
                )
            )!;
        var ground = BattleGround.Read(BattleGround.Write(10, 5, new Block(-1, -2, 1, -1), new Block(-1, 1, 1, 2)))!;
        for (uint seed = 0; seed < 60; seed++)
        {
            var one = ArmyData.Read(Led(500, 2, 101 + (int)seed % 12, Riders, Foot, Archers));
            var other = ArmyData.Read(Led(480, 3, 112 - (int)seed % 7, Foot, Riders, Archers));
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
                fight.Update(100);
                mirrored.Update(100);
                Assert.Equal(Seen(fight, Side.Attack, 1), Seen(mirrored, Side.Defense, -1));
                Assert.Equal(Seen(fight, Side.Defense, 1), Seen(mirrored, Side.Attack, -1));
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

        static IEnumerable<(int, int, int)> Seen(Fight fight, Side side, int turned) =>
            fight
                .Figures.Where(figure => figure.Team.Side == side)
                .Select(figure => (figure.X * turned, figure.Z, figure.Living));
    }

    [Fact]
    public void A_battle_ends_alike_however_it_is_computed()
    {
        var library = NewLibrary();
        var one = Army(500, 2, Riders, Foot, Archers, Archers);
        var other = Army(450, 3, Foot, Foot, Riders, Archers, Foot);
        var expected = Compute(library, one, other, 42).Text;
        // Figures without a team have the team id 0.
        const int firstTeamId = 10_000;
        var dead = 0;
        var created = 0;
        library.NativeRegisterNativeMessageActorFunc(
            (message, figure, parameters) =>
            {
                if (message == (int)FigureMessage.Create && library.NativeGetActorTeamID(figure) >= firstTeamId)
                    created++;
                if (
                    message == (int)FigureMessage.Dead
                    && library.NativeGetActorState(figure) == (int)FigureState.Dead
                    && parameters is not null
                )
                    dead++;
            }
        );
        Assert.Equal(expected, Compute(library, one, other, 42, watched: true).Text);
        // The number of figures that stand for a team depends on its kind and on the number of its soldiers.
        Assert.Equal(9 * 6 + 6 * 2 + 9, created);
        Assert.InRange(dead, 9, created);
        Assert.All(Enumerable.Range(0, 16).AsParallel().Select(_ => Compute(library, one, other, 42).Text), text =>
            Assert.Equal(expected, text)
        );
        Assert.NotEqual(expected, Compute(library, one, other, 43).Text);
    }

    public static TheoryData<int> Skills
    {
        get
        {
            using var rows = JsonDocument.Parse(
                File.ReadAllText(Path.Combine(DataFolder.Path!, "Battle/Config/SkillData.json"))
            );
            return [.. rows.RootElement.EnumerateArray().Select(static row => row.GetProperty("id").GetInt32())];
        }
    }

    /// <summary>
    /// The side with the skill must do better than without it, and each effect must be reported to a player who
    /// watches.
    /// </summary>
    [Theory, MemberData(nameof(Skills))]
    public void A_hero_skill_helps_and_is_seen(int skill)
    {
        var library = NewLibrary();
        var plain = Army(300, 1, Foot, Archers, Riders);
        var led = Led(300, 1, skill, Foot, Archers, Riders);
        Assert.True(Balance(library, led, plain) > Balance(library, plain, plain), "the skill does not help its side");

        var reportedEffects = new HashSet<(TeamMessage Id, string? Parameters)>();
        library.NativeRegisterNativeMessageTeamFunc(
            (id, _, parameters) => reportedEffects.Add(((TeamMessage)id, parameters))
        );
        Compute(library, led, plain, 3, watched: true);
        Assert.Contains((TeamMessage.UseSkill, $"{skill}"), reportedEffects);
        var (_, effect) = reportedEffects.First(message =>
            message.Id is TeamMessage.AddBuff or TeamMessage.ExecuteBuff
            && message.Parameters!.StartsWith($"{skill}", StringComparison.Ordinal)
        );
        Assert.Contains(GameTables.Get("BattleEffect").Rows, row =>
            row["ID"] == effect + "_Add" || row["ID"] == effect + "_Exe"
        );
    }

    /// <summary>
    /// Settings that the skill files allow: whom an effect reaches, what it does, and when. Most are not in use yet.
    /// </summary>
    [Theory]
    [InlineData("dodge", "self", 0, 100)]
    [InlineData("critical", "army", 0, 100)]
    [InlineData("speed", "enemies", 0, -100)]
    [InlineData("dizzy", "nearestEnemy", 3000, 100)]
    [InlineData("immobilised", "strongestEnemy", 3000, 100)]
    [InlineData("heal", "weakestFriend", 0, 100)]
    public void Skills_can_be_added_by_data_alone(string kind, string target, int duration, int share)
    {
        var library = NewLibrary();
        Assert.True(
            library.NativeLoadSkillConditionData(
                """[{"id":1,"kind":"afterTime","value":2000},{"id":2,"kind":"enemySoldiersBelow","value":101}]""",
                0
            )
        );
        Assert.True(library.NativeLoadSkillEffectConditionInfo("""[{"id":1,"kind":"soldiersBelow","value":101}]""", 0));
        Assert.True(library.NativeLoadSkillEffectClassifyInfo("""[{"class":1,"good":true,"rule":"refused"}]""", 0));
        Assert.True(
            library.NativeLoadSkillEffectData(
                JsonSerializer.Serialize(
                    new[]
                    {
                        new
                        {
                            id = 9,
                            kind,
                            target,
                            @class = 1,
                            conditions = new[] { 1 },
                            share,
                            duration,
                        },
                    }
                ),
                0
            )
        );
        Assert.True(
            library.NativeLoadSkillData(
                """
                [{"id":7,"stage":"fight","first":1000,"repeat":4000,"chance":1000,"conditions":[1,2],"effects":[9],"start":40,"step":5}]
                """,
                0
            )
        );
        var plain = Army(300, 1, Archers, Foot, Riders);
        var led = Led(300, 1, 7, Archers, Foot, Riders);
        Assert.True(Balance(library, led, plain) > Balance(library, plain, plain), "the skill does not help its side");
    }

    [Fact]
    public void Critical_defence_helps_against_critical_hits()
    {
        var library = NewLibrary();
        var plain = Army(300, 1, Foot, Archers, Riders).Replace("\"crit\":50", "\"crit\":300");
        Assert.True(
            Balance(library, plain.Replace("\"crit\"", "\"critDef\":300,\"crit\""), plain)
                > Balance(library, plain, plain)
        );
    }

    /// <summary>Soldiers must fight better as their own kind than as a basic one of the same type.</summary>
    [Theory]
    [InlineData(Riders, 2)]
    [InlineData(Foot, 4)]
    [InlineData(Archers, 5)]
    [InlineData(Foot, 6)]
    [InlineData(Riders, 7)]
    [InlineData(Archers, 8)]
    [InlineData(Riders, 9)]
    [InlineData(Archers, 10)]
    [InlineData(Archers, 11)]
    [InlineData(Riders, 12)]
    public void Soldiers_of_each_kind_have_a_strength_of_their_own(int type, int actorType)
    {
        var library = NewLibrary();
        Assert.True(With(actorType) > With(0), "the soldiers are not better as their own kind");

        long With(int actor)
        {
            const int kindWithBlast = 10;
            var kinds = new[] { Foot, Riders, Archers }.Select(other => new SoldierKind(
                SubType: other * 10 + 11,
                Type: other,
                SubClass: 0,
                ActorType: other == type ? actor : 0,
                Spacing: 330,
                Radius: 100,
                Targets: actor == kindWithBlast ? 4 : 1,
                Blast: 500
            ));
            Assert.True(library.NativeLoadSoldierTypeData(JsonSerializer.Serialize(kinds), 0));
            var enemy = type == Foot ? Archers : Foot;
            return Balance(library, Army(300, 0, type, type), Army(300, 0, enemy, enemy));
        }
    }

    /// <summary>
    /// Returns how many more soldiers than the enemy the attackers have left, summed over many battles.
    /// </summary>
    static long Balance(BattleSim library, string attacker, string defender) =>
        Enumerable
            .Range(0, 40)
            .AsParallel()
            .Sum(seed =>
            {
                using var report = JsonDocument.Parse(Compute(library, attacker, defender, (uint)seed).Text);
                var left = report
                    .RootElement.GetProperty("army")
                    .EnumerateArray()
                    .Select(static army =>
                        army.GetProperty("team")
                            .EnumerateArray()
                            .Sum(static team => team.GetProperty("soldierCount").GetInt64())
                    )
                    .ToArray();
                return left[0] - left[1];
            });

    /// <summary>Uses many kinds of soldiers, skills, formations and land.</summary>
    [Fact]
    public void A_thousand_pairs_of_armies_fight_to_the_end_twice_the_same()
    {
        var library = NewLibrary();
        var kinds = ReadSoldierKinds();
        Enumerable
            .Range(0, 1000)
            .AsParallel()
            .ForAll(seed =>
            {
                var random = new Random(seed);
                var terrain = (uint)(random.Next(6) * 100 + random.Next(16));
                var milliseconds = random.Next(7) == 0 ? 1000 : 100;
                var attacker = RandomArmy(random, kinds);
                var defender = RandomArmy(random, kinds);
                var (_, steps, text) = Fight();
                Assert.InRange(steps, 1, 1000);
                Assert.Equal(text, Fight().Text);
                using var report = JsonDocument.Parse(text);
                var armies = report.RootElement.GetProperty("army").EnumerateArray();
                foreach (var (army, soldiers) in armies.Zip([attacker.Soldiers, defender.Soldiers]))
                foreach (var (team, count) in army.GetProperty("team").EnumerateArray().Zip(soldiers))
                    AssertSoldiersAddUp(team, count);

                (BattleResult Result, int Steps, string Text) Fight() =>
                    Compute(library, attacker.Text, defender.Text, (uint)seed, milliseconds, terrain: terrain);
            });
    }

    static List<(int Kind, int Type)> ReadSoldierKinds()
    {
        var file = Path.Combine(DataFolder.Path!, "Battle/Config/SubSoldierTypeData.json");
        using var table = JsonDocument.Parse(File.ReadAllText(file));
        return
        [
            .. table
                .RootElement.EnumerateArray()
                .Select(static row => (row.GetProperty("subType").GetInt32(), row.GetProperty("type").GetInt32())),
        ];
    }

    /// <summary>Returns an army of up to five teams, and the number of soldiers in each of them.</summary>
    static (string Text, List<int> Soldiers) RandomArmy(Random random, List<(int Kind, int Type)> kinds)
    {
        List<int> soldiers =
        [
            .. Enumerable
                .Range(0, random.Next(1, 6))
                .Select(_ => random.Next(1, 3) == 1 ? random.Next(1, 40) : random.Next(40, 5000)),
        ];
        var army = new { formation = random.Next(5), teams = soldiers.Select(RandomTeam) };
        return (JsonSerializer.Serialize(army), soldiers);

        object RandomTeam(int count, int place)
        {
            var (kind, type) = kinds[random.Next(kinds.Count)];
            return new
            {
                armyPos = place,
                soldierCount = count,
                soldierType = type,
                subSoldierType = kind,
                atk = random.Next(400),
                def = random.Next(400),
                speed = random.Next(40, 140),
                hit = 900,
                dodge = random.Next(300),
                crit = random.Next(300),
                ammoAmount = type == Archers ? 20 : 0,
                attackSpeedRemote = 1200,
                attackRangeRemote = 8,
                commonAtkRemote = 13,
                attackSpeedMelee = 1000,
                attackRangeMelee = 1,
                commonAtkMelee = random.Next(3, 40),
                skills = new[] { new { skillId = random.Next(101, 113), level = random.Next(1, 11) } },
            };
        }
    }

    /// <summary>Checks that a team only lost soldiers to the enemy, and only got back fallen ones.</summary>
    static void AssertSoldiersAddUp(JsonElement team, int before)
    {
        var left = Number("soldierCount");
        Assert.Equal(before, left + Number("loseSoldierCountSum") - Number("restoreSoldierCountSum"));
        Assert.InRange(left, 0, before);
        Assert.Equal(left == 0, team.GetProperty("isDead").GetBoolean());
        Assert.InRange(Number("wounderSoldierCountSum"), 0, Number("loseSoldierCountSum"));

        int Number(string key) => team.GetProperty(key).GetInt32();
    }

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
        var battle = library.NativeCrateBackgroundBattle(field, 0, 1, null);
        Assert.False(library.NativeBattleInitByJson(battle, army, Army(10, 1, Foot)));
        library.NativeUpdate(battle, 100);
        library.NativeBattleDestory(battle);
        Assert.False(library.NativeIsBattleEnd(battle));
        Assert.Equal("", library.NativeGetBattleResult(battle));
        Assert.Equal(0, library.NativeCrateBattle([1, 2, 3], 0, 1, ""));
    }

    [Fact]
    public void Unreadable_rules_change_nothing()
    {
        var library = NewLibrary();
        var version = library.NativeGetVersionInfo();
        foreach (var bad in new string?[] { null, "", "{}", "[null]", "[{\"id\":1},{\"id\":1}]" })
            Assert.False(library.NativeLoadFormationData(bad, 0));
        Assert.Equal(version, library.NativeGetVersionInfo());
        Assert.True(library.NativeLoadTeamActorNumData("[{\"actorType\":0,\"from\":0,\"figures\":4}]", 0));
        Assert.NotEqual(version, library.NativeGetVersionInfo());
    }
}
