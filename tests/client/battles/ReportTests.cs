/*
 * Builds battle reports from short texts and checks what the client makes of them. A report has
 * two sources: a string of records, each a kind and its values ended by #, and a JSON result with
 * the numbers of each team. Read joins both with a summary that says which side the reader was on,
 * and the reader's army becomes the left one. The other tests cover the sentences made from a
 * report, whether its battle can be replayed, and the flags of the armies.
 */
using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.Fight;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using TestKit;
using Xunit;

namespace ClientTests;

/// <summary>Tests of battle reports, as the client reads and describes them.</summary>
public sealed class ReportTests : GameTest
{
    /// <summary>The result of a battle that the attacker has won.</summary>
    const string Fought = """
        {"result":1,"army":[{"team":[{"armyPos":0,"isDead":false,"soldierCount":300,"wounderSoldierCountSum":120,"loseSoldierCountSum":250,
            "restoreSoldierCountSum":50,"comAtkDamageSum":900,"teamSkillCountSum":2,"attackTimeSum":12345}]},
        {"team":[{"armyPos":"5","isDead":"true","soldierCount":0,"wounderSoldierCountSum":0,"loseSoldierCountSum":400,
            "restoreSoldierCountSum":0,"comAtkDamageSum":250,"teamSkillCountSum":0}]}]}
        """;

    public ReportTests()
    {
        Assets.AddSource(new FolderSource(GameData.Folder));
        Helper.Create();
        API.Create();
    }

    /// <summary>
    /// Anna is the reader and Bert the enemy, whichever side is chosen. Only the side decides
    /// whether Anna's army is the first or the second one in the result.
    /// </summary>
    static BattleReport Read(
        ShowAttack side,
        string actions,
        string result = Fought,
        FightResultType outcome = FightResultType.Win,
        BattleType kind = BattleType.BT_GRID,
        bool guards = false
    ) =>
        BattleReport.Read(
            Detail(actions, result),
            new()
            {
                mBattleType = kind,
                isNPC = guards,
                mBrrColSubType = side,
                mBrrColResult = outcome,
                Own = { Name = "Anna", Formation = 1 },
                Enemy = { Name = "Bert", Formation = 1 },
            }
        );

    static BattleReportDetail Detail(string actions, string result) =>
        new("uid", actions, attack_json: "", defend_json: "", result);

    /// <summary>Writes a report's records. <see cref="ReportRecord"/> explains the values of each kind.</summary>
    static string Records(params (ReportRecord Kind, string Values)[] records) =>
        string.Concat(records.Select(static record => $"{(int)record.Kind},{record.Values}#"));

    [Theory]
    [InlineData(ShowAttack.Attack)]
    [InlineData(ShowAttack.Defend)]
    public void The_reader_of_a_report_is_shown_on_the_left(ShowAttack side)
    {
        var isAttacker = side == ShowAttack.Attack;
        // Teams at position 0 belong to the attacker, those at 5 and 7 to the defender. The same
        // records are used for both sides, so differences in the report come from the reader's
        // side alone.
        var report = Read(
            side,
            Records(
                (ReportRecord.Team, "0,Hero3001,3,0,20,500,1101,1"),
                (ReportRecord.Team, "5,Hero3002,0,0,10,400,3101,0"),
                (ReportRecord.Team, "7,Hero3003,0,0,12,9,2101,2"),
                (ReportRecord.HeroExperience, "0,100,21"),
                (ReportRecord.HeroExperience, "0,200,22"),
                (ReportRecord.Exploit, "0,120,29,500,40"),
                (ReportRecord.PreLose, "0,3,13,2"),
                (ReportRecord.Buffs, "0,5001")
            )
        );
        var (attacker, defender) = isAttacker
            ? (report.LeftArmy, report.RightArmy)
            : (report.RightArmy, report.LeftArmy);
        Assert.Equal(("Anna", "Bert"), (report.LeftArmy.playerName, report.RightArmy.playerName));
        var hero = Assert.Single(attacker.heroList);
        // Of the two experience records that begin with 0, the first one counts, which gives 100
        // and level 21. On the right, the index is 5 plus the last used place minus the hero's
        // own: the attacker's only hero, at place 0, gets 5, and the defender's places 0 and 2
        // become 7 and 5.
        Assert.Equal(
            ("Hero3001", isAttacker ? 0 : 5, 500, 100, 21),
            (hero.HeroId, hero.mIndex, attacker.TeamMax, hero.Exp, hero.NewLevel)
        );
        // On the right side, the positions of heroes are counted backwards from the last one.
        Assert.Equal(isAttacker ? [7, 5] : [0, 2], defender.heroList.Select(static other => other.mIndex));
        // The exploit of 120 stays with the attacker, on whichever side he is shown. The
        // experience of 500 and 40 and the earlier losses are on the left in both cases.
        Assert.Equal(
            (120, 500, 40, 3),
            (
                attacker.exploit,
                report.LeftArmy.playerEXP,
                report.LeftArmy.alliaEXP,
                report.LeftArmy.preLose!.defenLoseNum
            )
        );
        // The attacker's buffs are always on the left.
        Assert.Equal("5001", Assert.Single(report.LeftArmy.buffIds));
        // The defender's team has its position and its death written as strings in the JSON, and
        // has no attack time, which then counts as 0. Position 5 becomes 0 on the left. The
        // attacker's time of 12345 is shown as 12.3, in thousands with one decimal.
        var leftTeam = Assert.Single(report.mLeftCampList);
        Assert.Equal(
            isAttacker ? (0, false, 300, 12.3f) : (0, true, 0, 0f),
            (leftTeam.armyPos, leftTeam.isDead, leftTeam.soliderCount, leftTeam.attackTimeSum)
        );
        // On the right, positions start at 5, so the attacker's team at 0 is moved there when the
        // defender reads the report.
        Assert.Equal(5, Assert.Single(report.mRightCampList).armyPos);
        // Soldiers who were restored are not counted as fallen: 250 - 50 = 200 for the attacker,
        // 400 - 0 = 400 for the defender.
        Assert.Equal(isAttacker ? 200 : 400, report.Fallen);
    }

    [Fact]
    public void Unreadable_entries_of_a_report_are_skipped()
    {
        const ReportRecord unknownRecord = (ReportRecord)99;
        // The damage is of several kinds: records with too few values, an unknown kind, a record
        // without a number, and a result that isn't valid JSON. The good team record comes last,
        // so it is only found if reading goes on after all of them.
        var report = Read(
            ShowAttack.Attack,
            Records(
                (ReportRecord.Team, "0,Hero3001"),
                (ReportRecord.HeroExperience, "9"),
                (ReportRecord.Drops, "1:gold:100,2:wood"),
                (ReportRecord.Buffs, "5001,1,6001,0,7001"),
                (ReportRecord.FreeTalents, "1,h1,t1,h2"),
                (unknownRecord, "1"),
                (ReportRecord.Experience, "7")
            )
                + "x#"
                + Records((ReportRecord.Team, "1,Hero3004,0,0,3,70,1101,1")),
            "{"
        );
        Assert.Equal("Hero3004", Assert.Single(report.LeftArmy.heroList).HeroId);
        // The entry for wood has no amount and is dropped, without losing the gold before it.
        Assert.Equal(new Dictionary<string, int> { ["gold"] = 100 }, report.LeftArmy.dropDic);
        // A 0 or 1 between the ids says whose buffs follow. Ids before the first such mark count
        // like those after a 0, so 5001 and 7001 are on the left and 6001, after the 1, is not.
        Assert.Equal(["5001", "7001"], report.LeftArmy.buffIds);
        // Heroes and talents come in pairs, so h2 without a talent is left out.
        Assert.Equal(new("h1", "t1"), Assert.Single(report.RightArmy.freeTaList));
        Assert.Empty(report.mLeftCampList);
        // Without a fight there is no result to read, so the team is made from its record, and its
        // 70 soldiers are the sixth value there.
        Assert.Equal(
            70,
            Assert
                .Single(
                    Read(
                        ShowAttack.Attack,
                        Records((ReportRecord.Team, "0,Hero3001,0,0,3,70,1101,1")),
                        result: "",
                        FightResultType.NoFight
                    ).mLeftCampList
                )
                .soliderCount
        );
    }

    [Fact]
    public void Losses_to_the_climate_are_described()
    {
        LoadTexts();
        var lines = BattleReportStory.CreateLines(
            Read(ShowAttack.Attack, Records((ReportRecord.PreLose, "3,0,13,0"))),
            new()
        );
        // Single also makes sure that the loss is told in one line only.
        Assert.Contains(
            "Hot climate",
            Assert.Single(lines, static line => line.Contains("on the way", StringComparison.OrdinalIgnoreCase))
        );
    }

    /// <summary>
    /// Only in a real battle do wounded soldiers return to the city. Those of the arena are borrowed, and after a drill
    /// all soldiers are healthy again.
    /// </summary>
    [Theory]
    [InlineData(BattleType.BT_GRID, "Fallen soldiers: 200. Only wounded, and waiting in the city: 120.")]
    [InlineData(BattleType.BT_ARENA, "Fallen soldiers: 200.")]
    [InlineData(BattleType.BT_YANWU, "Soldiers down: 200. All of them were nursed back to health.")]
    public void Losses_are_described_by_the_kind_of_battle(BattleType kind, string expected)
    {
        LoadTexts();
        // The records can stay empty because the losses come from the result. The 120 wounded are
        // named only for the first kind of battle, although the result is the same for all three.
        Assert.Equal(expected, Read(ShowAttack.Attack, actions: "", kind: kind).Losses);
    }

    /// <summary>
    /// None of the defender's soldiers are wounded, so the sentence about them is missing even in a
    /// real battle. If guards fought, the 400 fallen are not the player's own and the text is
    /// empty.
    /// </summary>
    [Theory]
    [InlineData(false, "Fallen soldiers: 400.")]
    [InlineData(true, "")]
    public void A_defender_whose_guards_fought_has_no_losses(bool guards, string expected)
    {
        LoadTexts();
        Assert.Equal(expected, Read(ShowAttack.Defend, actions: "", guards: guards).Losses);
    }

    /// <summary>
    /// Bridges and harbours are called by their kind and show no level, even if they have one. A
    /// fort at level 0 counts as torn down, while a block at level 0 is simply taken.
    /// </summary>
    [Theory]
    [InlineData(CityType.CONF_CITY_TYPE_BRIDGE, 1, ShowAttack.Defend, "Bridge is lost.")]
    [InlineData(CityType.CONF_CITY_TYPE_PORT, 1, ShowAttack.Attack, "Harbour has been taken.")]
    [InlineData(CityType.CONF_CITY_TYPE_FORT, 0, ShowAttack.Attack, "Northwatch has been torn down.", "Northwatch")]
    [InlineData(CityType.CONF_CITY_TYPE_FORT, 2, ShowAttack.Defend, "Northwatch (level 2) is lost.", "Northwatch")]
    [InlineData(CityType.CONF_CITY_TYPE_BLOCK, 0, ShowAttack.Attack, "Farm has been taken.", "Farm")]
    public void A_report_names_the_level_of_a_place_that_has_one(
        CityType kind,
        int level,
        ShowAttack side,
        string expected,
        string name = ""
    )
    {
        LoadTexts();
        Assert.Equal(
            expected,
            new BattleReportUnit
            {
                mConstructType = kind,
                mConstructLevel = level,
                mConstructName = name,
                mBrrColSubType = side,
                mOccupyState = AttackResult.BATTLE_REPORT_IS_OCCUPY,
            }.GetAttackResultStr()
        );
    }

    /// <summary>
    /// A battle fought under older rules can't be replayed, because today it could end differently from its report.
    /// </summary>
    [Fact]
    public void Only_a_battle_of_todays_rules_can_be_watched()
    {
        Assert.True(NativeToolsEx.LoadBattleData());
        Assert.True(CanPlayBack($$"""{"result":1,"version":"{{NativeToolsEx.Version}}","army":[]}"""));
        Assert.False(CanPlayBack("""{"result":1,"version":"sim-2-0","army":[]}"""));
        // This result has no version at all, which is treated like an old one.
        Assert.False(CanPlayBack(Fought));

        static bool CanPlayBack(string result) => FightSceneService.CanPlayBack(Detail(actions: "", result));
    }

    /// <summary>
    /// The records of kind 37 tell both armies' flags (<see cref="ReportRecord.Flags"/>), and those of kind 35 the
    /// heroes' free talents (<see cref="ReportRecord.FreeTalents"/>).
    /// </summary>
    [Theory]
    [InlineData("37,102,0,0,3", "Flag_Oak", "Flag_Lion")]
    [InlineData("37,100,9,103,1#35,1,Hero3002,TalentBook301", "Flag_Crown", "Flag_Raven", 10006)]
    [InlineData("35,0,Hero9,TalentBook301#x", "Flag_Lion", "Flag_Lion")]
    public void Armies_carry_their_own_flags(
        string actions,
        string attackers,
        string defenders,
        params int[] talentedTeams
    )
    {
        static ArmyData Army(int position, string hero) =>
            new($$"""{"formation":1,"teams":[{"armyPos":{{position}},"config":"{{hero}}"}]}""");
        // The attacker's hero stands at position 0 and the defender's at 6. The actions name
        // heroes by id, so these armies are needed to find the team that a talent belongs to.
        var armies = new ArmyDataPlus(actions, Army(position: 0, "Hero3001"), Army(position: 6, "Hero3002"));
        // In the first case 102 stands for the oak flag and 0 for the lion. The lion is also what
        // both armies get when there is no flag record, as in the third case.
        Assert.Equal(
            (attackers, defenders),
            (
                armies.GetFlag(BATTLE_CAMP.ATTACK, ScreenSide.Left_Blue).Design,
                armies.GetFlag(BATTLE_CAMP.DEFENSE, ScreenSide.Right_Red).Design
            )
        );
        // A team's id is 10000 plus its position, so Hero3002 at position 6 gives 10006. Hero9 is
        // in neither army, so his talent is dropped.
        Assert.Equal(
            talentedTeams,
            armies.attackFreeTalentList.Concat(armies.defenceFreeTalentList).Select(static talent => talent.teamID)
        );
    }
}
