using Outside.Battle;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A talent learned from a book, and the team whose hero has it.</summary>
public sealed record FreeTalentData(string genID, string talentConfigID, int teamID);

/// <summary>The flags of both sides in a battle, and the talents that their heroes have learned from books.</summary>
public sealed class ArmyDataPlus
{
    const int DefaultFlag = 101;

    public List<FreeTalentData> attackFreeTalentList { get; } = [];
    public List<FreeTalentData> defenceFreeTalentList { get; } = [];

    // The kind and the level of the attacker's and the defender's flag.
    public int atkFlagType { get; } = DefaultFlag;
    public int atkFlagLv { get; } = 1;
    public int defFlagType { get; } = DefaultFlag;
    public int defFlagLv { get; } = 1;

    readonly TeamData[] teams;

    /// <param name="actions">The part of a report's text that describes everything besides the fight itself.</param>
    public ArmyDataPlus(string actions, ArmyData attacker, ArmyData defender)
    {
        teams = [.. attacker.teams, .. defender.teams];
        foreach (var record in actions.Split('#'))
        {
            var fields = record.Split(',');
            switch ((ReportRecord)Number(fields[0]))
            {
                case ReportRecord.FreeTalents when fields is [_, var side, .. var pairs]:
                    if (Number(side) == (int)BATTLE_CAMP.ATTACK)
                        AddTalents(pairs, attacker, attackFreeTalentList);
                    else
                        AddTalents(pairs, defender, defenceFreeTalentList);
                    break;
                case ReportRecord.Flags
                    when fields is [_, var attackerFlag, var attackerLevel, var defenderFlag, var defenderLevel, ..]:
                    atkFlagType = OrDefault(Number(attackerFlag), DefaultFlag);
                    atkFlagLv = OrDefault(Number(attackerLevel), defaultValue: 1);
                    defFlagType = OrDefault(Number(defenderFlag), DefaultFlag);
                    defFlagLv = OrDefault(Number(defenderLevel), defaultValue: 1);
                    break;
            }
        }

        static int Number(string field) => Tolerant.Int(field.Trim());
        static int OrDefault(int value, int defaultValue) => value == 0 ? defaultValue : value;
    }

    /// <param name="pairs">The ids of heroes, each followed by the id of one of their talents.</param>
    static void AddTalents(string[] pairs, ArmyData army, List<FreeTalentData> talents)
    {
        foreach (var pair in pairs.Chunk(2))
            if (pair is [var hero, var talent] && army.teams.FirstOrDefault(team => team.heroId == hero) is { } team)
                talents.Add(new(hero, talent, team.armyPos + IBattleLibrary.FirstTeamId));
    }

    /// <summary>Returns a team as it was before the battle, or null if there is none with this id.</summary>
    public TeamData? GetTeam(int teamId) =>
        Array.Find(teams, team => team.armyPos + IBattleLibrary.FirstTeamId == teamId);

    public string GetHero(int teamId) => GetTeam(teamId)?.heroId ?? "";

    /// <param name="Design">The name of the flag's asset, without the colour of the side.</param>
    /// <param name="Offset">Distance from the usual position of the flagpole's foot.</param>
    public readonly record struct Flag(string Design, float Scale, Vector2 Offset);

    /// <summary>Returns a side's flag for its level, or the next higher one that has a picture.</summary>
    public Flag GetFlag(BATTLE_CAMP camp, ScreenSide side)
    {
        var (type, level) = camp == BATTLE_CAMP.ATTACK ? (atkFlagType, atkFlagLv) : (defFlagType, defFlagLv);
        if (
            Tables.Get<StyleConfSerializer>()?.GetDataByID(type, STYLE_TYPE.STYLE_TYPE_WARFLAG)
            is not { ImgArray: { Length: > 0 } pictures } row
        )
        {
            LogHelper.LogError("BattleWar:: ", camp, "FlagType: ", type, " doesnt exist");
            return default;
        }
        var isRed = side == ScreenSide.Right_Red;
        if (isRed && row.RedImgArray.Length > 0)
            pictures = row.RedImgArray;
        var index = Math.Clamp(level - 1, 0, pictures.Length - 1);
        var scale = (isRed ? row.RedScaleArr : row.BlueScaleArr).ElementAtOrDefault(index);
        return new(
            pictures.Skip(index).FirstOrDefault(static picture => picture is not ("" or "0")) ?? "",
            scale > 0 ? scale : 1,
            (isRed ? row.RedOffsetArr : row.BlueOffsetArr).ElementAtOrDefault(index)
        );
    }
}
