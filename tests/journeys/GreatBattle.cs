using System.Text.Json;
using Ordovan.GameLogic.Net;

/// <summary>Two armies of five heroes with many kinds of soldiers, and the report of their battle.</summary>
sealed class GreatBattle
{
    public const int Soldiers = 1200;
    const uint Seed = 11;
    const int Remote = 2;
    const int Balloon = 51;
    const int FirstSkill = 101;
    const int Skills = 12;

    static readonly (int Kind, int SubType, int Speed, string Hero)[] blue =
    [
        (0, 15, 60, "Hero5007"),
        (0, 12, 60, "Hero5012"),
        (1, 21, 110, "Hero6001"),
        (2, 35, 55, "Hero4003"),
        (2, 41, 40, "Hero3003"),
    ];
    static readonly (int Kind, int SubType, int Speed, string Hero)[] red =
    [
        (0, 13, 60, "Hero5001"),
        (1, 25, 110, "Hero4006"),
        (0, 11, 60, "Hero4001"),
        (2, 31, 55, "Hero3002"),
        (2, 51, 50, "Hero4002"),
    ];

    public BattleReportDetail Detail { get; }
    public BattleReportUnit Report { get; }

    public GreatBattle(float strength = 4)
    {
        var attacker = ArmyOf(blue, 0, strength);
        var defender = ArmyOf(red, 5, 1);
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

    static string ArmyOf((int Kind, int SubType, int Speed, string Hero)[] teams, int first, float strength) =>
        JsonSerializer.Serialize(
            new
            {
                formation = first == 0 ? 1 : 2,
                teams = teams.Select(
                    (team, place) =>
                        new
                        {
                            armyPos = first + place,
                            config = team.Hero,
                            soldierCount = Soldiers,
                            atk = (int)(60 * strength),
                            def = 60,
                            speed = team.Speed,
                            hit = 900,
                            dodge = 60,
                            crit = 80,
                            soldierType = team.Kind,
                            subSoldierType = team.SubType,
                            ammoAmount = team.Kind != Remote ? 0
                            : team.SubType == Balloon ? 3
                            : 30,
                            attackSpeedRemote = 1200,
                            attackRangeRemote = team.Kind == Remote ? 12 : 0,
                            commonAtkRemote = 14,
                            attackSpeedMelee = 1000,
                            attackRangeMelee = 1,
                            commonAtkMelee = 12,
                            skills = new[] { new { skillId = FirstSkill + (first + place * 5) % Skills, level = 5 } },
                        }
                ),
            }
        );
}
