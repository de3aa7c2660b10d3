/*
 * Runs the opening stage of a battle in the native library and counts the skills used, once
 * through a callback and once from the log file. The order matters: the battle data is loaded and
 * the library initialised first, then the log, the debug setting and the callback are set, and
 * only then is the battle created.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Scene.Fight;
using TestKit;
using Xunit;

namespace ClientTests;

/// <summary>Tests of the client's access to the battle library.</summary>
public sealed class NativeToolsTests : GameTest
{
    /// <summary>The lowest id of a team. Handles without a team have the id 0.</summary>
    const int FirstTeamId = 10_000;

    const string SkillId = "101";

    const string Army = """
        {"formation":1,"teams":[{"armyPos":0,"atk":10,"def":10,"speed":60,"hit":900,"soldierCount":50,"subSoldierType":11,
            "attackSpeedMelee":1000,"attackRangeMelee":1,"commonAtkMelee":10,"skills":[{"skillId":101,"level":1}]}]}
        """;

    /// <summary>The battle reports each skill that is used. A debug setting switches the heroes' skills off.</summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void A_watched_battle_reports_each_used_skill(bool withoutSkills, int expected)
    {
        Assets.AddSource(new FolderSource(GameData.Folder));
        ResourceDefine.InitAllPath();
        Helper.Create();
        API.Create();
        Assert.True(NativeToolsEx.LoadBattleData());
        NativeToolsEx.InitNative();
        NativeToolsEx.SetBattleLogEnable(true);
        NativeToolsEx.SetDebugParam(actorCount: 1, withoutSkills, isDisableHeroAttr: false);
        var usedSkills = 0;
        NativeToolsEx.RegisterNativeTeamCallBack((int)Battle.TEAM_MESSAGE_TYPE.BATTLE_TEAM_USE_SKILL, (team, skill) =>
        {
            // Messages can also come from handles without a team, whose id 0 is below the limit.
            // They must not be counted.
            if (NativeToolsEx.GetTeamID(team) >= FirstTeamId && skill == SkillId)
                usedSkills++;
        });

        var battle = NativeToolsEx.CrateBattleWar(
            Helper.Asset.LoadAsset<TextAsset>(ResourceDefine.FightNavMesh + "all_tiles_navmesh")!.Bytes,
            randomSeed: 1,
            terrain: 0,
            reportId: ""
        );
        Assert.True(NativeToolsEx.BattleWarInit(battle, Army, Army));
        // Both sides are the same army of one team with one skill, so this stage reports 2 uses,
        // or 0 with skills switched off.
        NativeToolsEx.BattlePassiveSkillStage(battle);
        Assert.Equal(expected, usedSkills);
        NativeToolsEx.BattleDestroy(battle);
        NativeToolsEx.UnInitNative();
        // The log must agree with the callback. A line counts if it ends with the message's number
        // and the skill's id.
        Assert.Equal(
            expected,
            File.ReadLines(Path.Combine(UserFolder, "Battle.Log"))
                .Count(static line =>
                    line.EndsWith(
                        $": {(int)Battle.TEAM_MESSAGE_TYPE.BATTLE_TEAM_USE_SKILL} {SkillId}",
                        StringComparison.Ordinal
                    )
                )
        );
    }
}
