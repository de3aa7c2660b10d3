/*
 * Fights one fixed battle between two armies of five teams and keeps its outcome as a report with
 * its detail. The constructor writes both armies as JSON through ArmyOf, lets Battles.Fight decide
 * the battle with a constant seed, and fills Report from the result. Detail comes last, because it
 * is created from the finished Report together with the same two army texts and the text of the
 * battle.
 */
using System.Text.Json;
using Ordovan.GameLogic.Net;

/// <summary>Two armies of five heroes with many kinds of soldiers, and the report of their battle.</summary>
sealed class GreatBattle
{
    /// <summary>
    /// The strength of one team, not of an army: a side of five teams starts with 5 * 1200 = 6000
    /// soldiers.
    /// </summary>
    public const int Soldiers = 1200;
    /// <summary>
    /// The fight and the report's mRandomSeed must carry the same number, so both read it from
    /// here.
    /// </summary>
    const uint Seed = 11;
    const int Balloon = 51; // the number of a line of soldiers
    const int FirstSkill = 101;
    /// <summary>
    /// Together with FirstSkill, this limits the skill numbers that ArmyOf gives out to 101 to 112.
    /// </summary>
    const int Skills = 12;

    /// <summary>
    /// The order of the rows matters: a row's index is added to the first place of its army, and
    /// the hero of row 0 is named as leader in the report.
    /// </summary>
    static readonly (SoldierClass Class, int Line, int Speed, string Hero)[] blue =
    [
        (SoldierClass.Infantry, 15, 60, "Hero5007"),
        (SoldierClass.Infantry, 12, 60, "Hero5012"),
        (SoldierClass.Cavalry, 21, 110, "Hero6001"),
        (SoldierClass.Archers, 35, 55, "Hero4003"),
        (SoldierClass.Archers, 41, 40, "Hero3003"),
    ];
    /// <summary>
    /// These teams stand on places 5 to 9, after the attacker's 0 to 4, so no place occurs twice in
    /// the battle.
    /// </summary>
    static readonly (SoldierClass Class, int Line, int Speed, string Hero)[] red =
    [
        (SoldierClass.Infantry, 13, 60, "Hero5001"),
        (SoldierClass.Cavalry, 25, 110, "Hero4006"),
        (SoldierClass.Infantry, 11, 60, "Hero4001"),
        (SoldierClass.Archers, 31, 55, "Hero3002"),
        (SoldierClass.Archers, 51, 50, "Hero4002"),
    ];

    public BattleReportDetail Detail { get; }
    public BattleReportUnit Report { get; }

    /// <param name="strength">How many times as strong the attacker is as the defender.</param>
    public GreatBattle(float strength = 4)
    {
        // Only the attack value grows with the strength: at the default of 4 it is 240 against the
        // defender's 60, while both sides keep a defence of 60.
        var attacker = ArmyOf(blue, formation: 1, firstPlace: 0, strength);
        var defender = ArmyOf(red, formation: 2, firstPlace: 5, strength: 1);
        var battle = Battles.Fight(attacker, defender, Seed);
        Report = new()
        {
            mstrBrrColUid = "great",
            mBrrColResult = (FightResultType)battle.Result,
            mRandomSeed = (int)Seed,
            mBattleId = "great",
            mShowSceneType = 5,
            mBattleDeltaTime = Battles.StepTime,
            Own =
            {
                Name = "Anna",
                Alliance = "Golden Oaks",
                Leader = blue[0].Hero,
                Formation = 1,
                SoldiersBefore = Soldiers * blue.Length,
                SoldiersAfter = battle.LivingAttackers,
            },
            Enemy =
            {
                Name = "Marcus",
                Alliance = "Hill Crown",
                Leader = red[0].Hero,
                Formation = 2,
                SoldiersBefore = Soldiers * red.Length,
                SoldiersAfter = battle.LivingDefenders,
            },
        };
        Detail = BattleReportDetail.Create(
            new BattleRecording
            {
                Actions = "37,100,1,101,1",
                Attacker = attacker,
                Defender = defender,
                Result = battle.Text,
            },
            Report
        );
    }

    /// <summary>
    /// Serializes the teams in their given order; the names of the anonymous members become the
    /// JSON keys, so renaming one changes the text that the battle reads. Skills are spread by
    /// place: the attacker's places 0 to 4 give 0, 5, 10, 15 and 20, which modulo 12 become skills
    /// 101, 106, 111, 104 and 109. The defender starts at 5 and gets 106, 111, 104, 109 and 102.
    /// Archers get 30 shots, or 3 in the Balloon line, and other classes none.
    /// </summary>
    static string ArmyOf(
        (SoldierClass Class, int Line, int Speed, string Hero)[] teams,
        int formation,
        int firstPlace,
        float strength
    ) =>
        JsonSerializer.Serialize(
            new
            {
                formation,
                teams = teams.Select(
                    (team, place) =>
                        new
                        {
                            armyPos = firstPlace + place,
                            config = team.Hero,
                            soldierCount = Soldiers,
                            atk = (int)(60 * strength),
                            def = 60,
                            speed = team.Speed,
                            hit = 900,
                            dodge = 60,
                            crit = 80,
                            soldierType = (int)team.Class,
                            subSoldierType = team.Line,
                            ammoAmount = team.Class != SoldierClass.Archers ? 0
                            : team.Line == Balloon ? 3
                            : 30,
                            attackSpeedRemote = 1200,
                            attackRangeRemote = team.Class == SoldierClass.Archers ? 12 : 0,
                            commonAtkRemote = 14,
                            attackSpeedMelee = 1000,
                            attackRangeMelee = 1,
                            commonAtkMelee = 12,
                            skills = new[]
                            {
                                new { skillId = FirstSkill + (firstPlace + place * 5) % Skills, level = 5 },
                            },
                        }
                ),
            }
        );
}
