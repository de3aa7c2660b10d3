/*
 * Computes 1000 battles between random armies and checks rules that must hold whatever is drawn.
 * For each seed, RandomArmy writes two armies as JSON and also returns the sizes of their teams.
 * The battle is computed from the texts, while AssertSoldiersAddUp compares its report with those
 * sizes. The soldier kinds come from a table of the game's data, read once before the battles
 * start.
 */
using System.Text.Json;
using Outside.Battle;
using static TestBattles;

/// <summary>Tests of battles between random armies.</summary>
public sealed class RandomBattleTests
{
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
                // The seeds run in parallel, and a Random must not be used by several threads at
                // once, so each seed has its own. A failing seed can then also be repeated alone.
                var random = new Random(seed);
                // Combines a number from 0 to 5 with one from 0 to 15: draws of 3 and 12 give 312.
                var terrain = (uint)(random.Next(6) * 100 + random.Next(16));
                var milliseconds = random.Next(7) == 0 ? 1000 : StepMilliseconds;
                var attacker = RandomArmy(random, kinds);
                var defender = RandomArmy(random, kinds);
                var (_, steps, text) = Fight();
                Assert.InRange(steps, 1, 1000);
                // Fight draws nothing from random, so the second run has exactly the same input.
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
        // The spread fills the list before the method returns, so no row is read after the table
        // is disposed.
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
        // Next(1, 3) gives 1 or 2, so about half of the teams have 1 to 39 soldiers and the others
        // 40 to 4999.
        List<int> soldiers =
        [
            .. Enumerable
                .Range(0, random.Next(1, 6))
                .Select(_ => random.Next(1, 3) == 1 ? random.Next(1, 40) : random.Next(40, 5000)),
        ];
        // Select is lazy: RandomTeam runs while the serializer walks through the teams, after the
        // formation is drawn. Going through the teams twice would draw new values.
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
        // With 100 soldiers before, 30 lost and 10 restored, 80 must be left: 80 + 30 - 10 = 100.
        Assert.Equal(before, left + Number("loseSoldierCountSum") - Number("restoreSoldierCountSum"));
        Assert.InRange(left, 0, before);
        Assert.Equal(left == 0, team.GetProperty("isDead").GetBoolean());
        Assert.InRange(Number("wounderSoldierCountSum"), 0, Number("loseSoldierCountSum"));

        int Number(string key) => team.GetProperty(key).GetInt32();
    }
}
