/*
 * Measures battles in three ways. FightBenchmark and FightMemoryBenchmark step a FightStage, a
 * battle shown in a scene, and look at the time and the allocated bytes of its frames.
 * BattleBenchmark needs no scene: it drives BattleSim directly, from creating a battle to its end,
 * and reports the slowest one.
 */
using System.Text.Json;
using Ordovan.GameLogic;
using Outside.Battle;

namespace Bench;

sealed class FightBenchmark : Benchmark
{
    public override string Question => $"a frame of a battle of {FightStage.Figures} figures ÷ the same battle halted";
    public override double Limit => 3;

    public override double Run()
    {
        using var stage = new FightStage();
        // Both sides step the same stage and differ only in the pause flag, so the ratio shows
        // what the running battle adds to a frame.
        return AlternatingRuns.Ratio(
            new(FightStage.RunFrame, static () => API.Setting.BattlePause = false),
            new(FightStage.RunFrame, static () => API.Setting.BattlePause = true)
        );
    }
}

/// <summary>The time to compute a battle without drawing it, as happens in the background.</summary>
sealed class BattleBenchmark : Benchmark
{
    const int Battles = 20;
    const int MaxMilliseconds = 100;
    const int StepMilliseconds = 100;

    public override string Question => $"a battle of 2 x 5 teams from beginning to end ÷ {MaxMilliseconds} ms";
    public override double Limit => 1;

    public override double Run()
    {
        var library = new BattleSim();
        foreach (var name in BattleTexts.Names)
            BattleTexts.Load(
                library,
                name,
                File.ReadAllText(Path.Combine(PackedContent.Folder, "Battle/Config", name + ".json"))
            );
        var mesh = File.ReadAllBytes(Path.Combine(PackedContent.Folder, "Battle/NavMesh/all_tiles_navmesh.bytes"));
        // An untimed battle first, so that compiling the code at run time doesn't count towards
        // the first measured one.
        Fight(seed: 0);
        var longest = TimeSpan.Zero;
        for (uint seed = 1; seed <= Battles; seed++)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            Fight(seed);
            var took = System.Diagnostics.Stopwatch.GetElapsedTime(start);
            // Keeps the slowest battle instead of an average, so a single seed that takes over 100
            // ms exceeds the limit.
            longest = took > longest ? took : longest;
        }
        return longest.TotalMilliseconds / MaxMilliseconds;

        void Fight(uint seed)
        {
            // The order matters: create, set up both armies, run the passive and then the command
            // skills, and only then update until the end. The loop has no cap on its steps, so the
            // armies must be able to finish the battle.
            var battle = library.NativeCrateBackgroundBattle(mesh, terrain: 0, seed, reportId: "");
            library.NativeBattleInitByJson(battle, Army, Army);
            library.NativeBattlePassiveSkillStage(battle);
            library.NativeBattleCommandSkillStage(battle);
            while (!library.NativeIsBattleEnd(battle))
                library.NativeUpdate(battle, StepMilliseconds);
            library.NativeBattleDestory(battle);
        }
    }

    /// <summary>
    /// Both sides get this same army, so battles differ only by their seed. The types run 0, 1, 2,
    /// 0, 1 and the subtypes 11, 21, 31, 11, 21; only place 2 carries ammunition.
    /// </summary>
    static string Army { get; } =
        JsonSerializer.Serialize(
            new
            {
                formation = 1,
                teams = Enumerable
                    .Range(0, 5)
                    .Select(static place => new
                    {
                        armyPos = place,
                        atk = 70,
                        def = 70,
                        speed = 60,
                        hit = 900,
                        dodge = 50,
                        crit = 50,
                        soldierCount = 2000,
                        soldierType = place % 3,
                        subSoldierType = place % 3 * 10 + 11,
                        ammoAmount = place % 3 == 2 ? 30 : 0,
                        attackSpeedRemote = 1200,
                        attackRangeRemote = 8,
                        commonAtkRemote = 13,
                        attackSpeedMelee = 1000,
                        attackRangeMelee = 1,
                        commonAtkMelee = 11,
                        skills = new[] { new { skillId = 105 + place, level = 5 } },
                    }),
            }
        );
}

/// <summary>
/// Memory that a battle allocates while soldiers only walk and fight, with a few sounds. Deaths, shots and skills don't
/// occur, because they are allowed to allocate.
/// </summary>
sealed class FightMemoryBenchmark : Benchmark
{
    const int Frames = 240;

    public override string Question =>
        $"bytes that a frame of a battle of {FightStage.Figures} figures leaves in memory";
    public override double Limit => 10;

    public override double Run()
    {
        using var stage = new FightStage();
        var leastBytes = long.MaxValue;
        for (var round = 0; round < 3; round++)
        {
            var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < Frames; i++)
                FightStage.RunFrame();
            // Takes the best of three rounds, because an allocation that happens just once can
            // then spoil only one of them.
            leastBytes = Math.Min(leastBytes, GC.GetAllocatedBytesForCurrentThread() - bytesAtStart);
        }
        // Dividing as double keeps fractions: 600 bytes over 240 frames are 2.5, not 2.
        return leastBytes / (double)Frames;
    }
}
