/*
 * Sets up a complete fight scene in an offscreen window and brings two armies together before
 * anything is measured. The constructor resets static state, boots the engine, adds the assets,
 * creates the helpers and managers, loads the scene and finally starts the battle; each step
 * builds on those before it. The game loop is static, therefore RunFrame is too, but it needs a
 * living stage.
 */
using System.Text.Json;
using Engine;
using Ordovan.Core;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.Fight;
using Ordovan.Launch.Utils.Character;
using Outside.Battle;

namespace Bench;

/// <summary>A battle between two armies of five teams each. It doesn't end while it is measured.</summary>
sealed class FightStage : IDisposable
{
    const int Width = 160;
    const int Height = 90;
    const int StepMilliseconds = 100;
    const int Teams = 5;
    const int FiguresOfTeam = 40;
    public const int Figures = 2 * Teams * FiguresOfTeam;
    /// <summary>
    /// Five seconds of game time at 60 frames a second.
    /// </summary>
    const int FramesUntilTheyMeet = 300;
    readonly GameWindow window;
    readonly Battle battle;

    public FightStage()
    {
        window = new("Fight", Width, Height, offScreen: true);
        StaticState.Reset();
        GameLoop.Boot(
            new()
            {
                Graphics = window.Graphics,
                DataFolder = PackedContent.Folder,
                Width = Width,
                Height = Height,
            }
        );
        Assets.AddSource(new FolderSource(PackedContent.Folder));
        Assets.AddSource(new CharacterModels());
        ResourceDefine.InitAllPath();
        Helper.Create();
        API.Create();
        FightScene.Register();
        Scenes.Load(FightScene.Name);
        RunFrame();
        RunFrame();
        NativeToolsEx.LoadBattleData();
        // A fixed seed, so that each run measures the same battle.
        battle = new() { Report = new BattleReportUnit { mRandomSeed = 7 } };
        // Gives each of the three actor types 40 figures from the lowest count on, which is what
        // makes Figures come to 2 * 5 * 40 = 400.
        var rows = JsonSerializer.Serialize(
            Enumerable
                .Range(1, 3)
                .Select(type => new
                {
                    actorType = type,
                    from = 0,
                    figures = FiguresOfTeam,
                })
        );
        // The table has to be loaded before the armies are. A failure throws, since otherwise an
        // empty scene would be measured.
        if (!BattleTexts.Load(NativeToolsEx.Library, "TeamActorNum", rows) || !battle.Load(Army, Army))
            throw new InvalidOperationException("no battle");
        battle.Start(StepMilliseconds);
        for (var i = 0; i < FramesUntilTheyMeet; i++)
            RunFrame();
    }

    /// <summary>
    /// Made to last: no attack value against a defence of 90000, and 90000 soldiers in each team.
    /// Zero ammunition and ranged values and the lack of skills leave only walking and melee, which
    /// FightMemoryBenchmark relies on.
    /// </summary>
    static string Army { get; } =
        JsonSerializer.Serialize(
            new
            {
                formation = 1,
                teams = Enumerable
                    .Range(0, Teams)
                    .Select(static place => new
                    {
                        armyPos = place,
                        atk = 0,
                        def = 90000,
                        speed = 60,
                        hit = 1000,
                        dodge = 0,
                        crit = 0,
                        soldierCount = 90000,
                        soldierType = place % 2,
                        subSoldierType = place % 2 * 10 + 11,
                        ammoAmount = 0,
                        attackSpeedRemote = 0,
                        attackRangeRemote = 0,
                        commonAtkRemote = 0,
                        attackSpeedMelee = 1000,
                        attackRangeMelee = 1,
                        commonAtkMelee = 1,
                        config = "Hero3001",
                    }),
            }
        );

    public static void RunFrame() => GameLoop.Step(1 / 60f);

    public void Dispose()
    {
        // Ends the battle while the engine still runs, and closes the engine before the window
        // whose graphics it uses.
        battle.Destroy();
        GameLoop.Close();
        window.Dispose();
    }
}
