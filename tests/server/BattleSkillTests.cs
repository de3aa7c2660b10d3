using System.Text.Json;
using Outside.Battle;
using static TestBattles;

/// <summary>Tests that skills, critical defence and the kinds of soldiers help in a battle.</summary>
public sealed class BattleSkillTests
{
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
        var plain = Army(300, Foot, Archers, Riders);
        var led = ArmyWith(skill, soldiers: 300, formation: 1, Foot, Archers, Riders);
        Assert.True(Balance(library, led, plain) > Balance(library, plain, plain), "the skill does not help its side");

        var reportedEffects = new HashSet<(TeamMessage Id, string? Parameters)>();
        library.NativeRegisterNativeMessageTeamFunc(
            (id, _, parameters) => reportedEffects.Add(((TeamMessage)id, parameters))
        );
        Compute(library, led, plain, seed: 3, watched: true);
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
                size: 0
            )
        );
        Assert.True(
            library.NativeLoadSkillEffectConditionInfo("""[{"id":1,"kind":"soldiersBelow","value":101}]""", size: 0)
        );
        Assert.True(
            library.NativeLoadSkillEffectClassifyInfo("""[{"class":1,"good":true,"rule":"refused"}]""", size: 0)
        );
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
                size: 0
            )
        );
        Assert.True(
            library.NativeLoadSkillData(
                """
                [{"id":7,"stage":"fight","first":1000,"repeat":4000,"chance":1000,"conditions":[1,2],"effects":[9],"start":40,"step":5}]
                """,
                size: 0
            )
        );
        var plain = Army(300, Archers, Foot, Riders);
        var led = ArmyWith(7, soldiers: 300, formation: 1, Archers, Foot, Riders);
        Assert.True(Balance(library, led, plain) > Balance(library, plain, plain), "the skill does not help its side");
    }

    [Fact]
    public void Critical_defence_helps_against_critical_hits()
    {
        var library = NewLibrary();
        var plain = Army(300, Foot, Archers, Riders).Replace("\"crit\":50", "\"crit\":300");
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
            Assert.True(library.NativeLoadSoldierTypeData(JsonSerializer.Serialize(kinds), size: 0));
            var enemy = type == Foot ? Archers : Foot;
            return Balance(
                library,
                ArmyWith(NoSkill, soldiers: 300, formation: 0, type, type),
                ArmyWith(NoSkill, soldiers: 300, formation: 0, enemy, enemy)
            );
        }
    }
}
