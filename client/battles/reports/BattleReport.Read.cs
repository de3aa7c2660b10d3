/*
 * Turns a BattleReportDetail and its summary into a BattleReport seen from the reader's side. Read
 * first assigns the two team texts to left and right, then DecodeActionToReport splits the action
 * text into records at '#' and into fields at ','. Decode sends each record to the method for its
 * kind, which fills LeftArmy or RightArmy. ResolveJson comes last and stores the results per team;
 * without a fight it derives them from the heroes that the records added, so the order matters.
 * HasAttacked decides which side is left, except for buffs and talents.
 */
using System.Text.Json;

namespace Ordovan.GameLogic.UI;

// The parser for the two texts of a report. Parts that are invalid are left out, so that the rest can still be shown.
public sealed partial class BattleReport
{
    /// <summary>
    /// The number of positions in an army. In the texts, 0 to 4 are the attacker's positions and 5 to 9 the defender's.
    /// </summary>
    const int MAXHEROS = ArmyRules.MaxHeroes;

    /// <summary>
    /// Needed after parsing as well, because Losses reads it.
    /// </summary>
    readonly BattleReportUnit summary;

    BattleReport(BattleReportUnit summary) => this.summary = summary;

    /// <summary>
    /// Anything but Attack counts as having defended.
    /// </summary>
    bool HasAttacked => summary.mBrrColSubType == ShowAttack.Attack;
    ArmyFrame Attacker => HasAttacked ? LeftArmy : RightArmy;
    ArmyFrame Defender => HasAttacked ? RightArmy : LeftArmy;

    public static BattleReport Read(BattleReportDetail detail, BattleReportUnit summary)
    {
        // The result must be set before ResolveJson, which uses it to tell a missing fight from
        // missing data.
        var report = new BattleReport(summary) { result = summary.mBrrColResult };
        (report.LeftTeams, report.RightTeams) = report.HasAttacked
            ? (detail.attack_json, detail.defend_json)
            : (detail.defend_json, detail.attack_json);
        report.DecodeActionToReport(detail.mStrActionInfo);
        report.ResolveJson(detail.result_info);
        return report;
    }

    /// <summary>
    /// Returns whether a team is on the left, which is the side of the player to whom the report belongs.
    /// </summary>
    /// <param name="roleIndex">The team's position: 0 to 4 for the attacker, 5 to 9 for the defender.</param>
    bool IsLeftInfo(int roleIndex) => roleIndex < MAXHEROS == HasAttacked;

    /// <summary>
    /// Changes from attacker and defender numbering to left and right numbering. If the reader
    /// defended, position 7 is on the left and becomes 2, while position 2 is on the right and
    /// becomes 7.
    /// </summary>
    int GetHeroIndex(int roleIndex) => roleIndex % MAXHEROS + (IsLeftInfo(roleIndex) ? 0 : MAXHEROS);

    // ---------- everything besides the fight

    void DecodeActionToReport(string StrFlow)
    {
        // Stays only if no record adds a team on the left, since GetFightInitData overwrites it.
        LeftArmy.playerName = API.Role.Name;
        foreach (var record in StrFlow.Split('#', StringSplitOptions.RemoveEmptyEntries))
            Decode(record, record.Split(','));
        // Puts the right side in descending order, 9 before 5, whereas the left keeps the order of
        // its records.
        RightArmy.heroList.Sort(static (first, second) => second.mIndex.CompareTo(first.mIndex));
    }

    void Decode(string record, string[] fields)
    {
        // Kinds without a case, and records with too few fields for their pattern, change nothing.
        switch ((ReportRecord)Number(fields[0]))
        {
            // GetFightInitData reads its fields by index without checking, so the length is tested
            // here.
            case ReportRecord.Team when fields.Length > (int)ReportTeamField.Place:
                GetFightInitData(fields);
                break;
            // A hero can have several of these records. Only the first one counts.
            case ReportRecord.HeroExperience
                when fields is [_, var team, var experience, var level, ..]
                    && GetOneHeroInfo(IsLeftInfo(Number(team)), GetHeroIndex(Number(team))) is { NewLevel: 0 } hero:
                hero.Exp = Number(experience);
                // A level other than 0 closes the hero to later records of this kind. The hero
                // must already exist, so their team record has to come first.
                hero.NewLevel = Number(level);
                break;
            case ReportRecord.Exploit or ReportRecord.Experience:
                GetExploitData(fields);
                break;
            case ReportRecord.Drops:
                GetDropData(fields);
                break;
            // The percentage becomes a factor: 150 gives 1.5.
            case ReportRecord.LevelInterval when fields is [_, var levels, var percent]:
                LeftArmy.levelInterval = Number(levels);
                LeftArmy.expPercent = Number(percent) / 100f;
                break;
            case ReportRecord.HeroProperty when fields is [_, var pupil, var increase, var attribute, ..]:
                var name = API.Text.GetNameString(pupil);
                var label = API.Text.GetUIString(attribute);
                // Leaves the line out unless both texts are known. The increase is rounded down,
                // so 12.7 shows as 12.
                if (name.Length > 0 && label.Length > 0)
                    LeftArmy.heroProp = API.Text.GetUIString(
                        "UI_WorldTreasure_10",
                        name,
                        label,
                        (int)MathF.Floor(Tolerant.Float(increase))
                    );
                break;
            case ReportRecord.PreLose
                when fields is [_, var attackerLosses, var defenderLosses, var ground, var climate, ..]:
                LeftArmy.preLose = new(
                    Number(attackerLosses),
                    Number(defenderLosses),
                    (LayerSetting.TypeEnum)Number(ground),
                    Number(climate)
                );
                break;
            case ReportRecord.Buffs:
                GetBuffData(fields);
                break;
            // Talents come in pairs of owner and talent. A last field without a partner forms a
            // chunk of one and is skipped.
            case ReportRecord.FreeTalents
                when fields is [_, var side, .. var talents]
                    && GetArmyWithBonuses((ShowAttack)Number(side)) is { } army:
                foreach (var pair in talents.Chunk(2))
                    if (pair is [var owner, var talent])
                        army.freeTaList.Add(new(owner, talent));
                break;
            case ReportRecord.ExploitOfWar:
                LeftArmy.exploitSpec = API.Text.GetUIString("UIBattleReport_BAI_BATTLE_EXPLOIT_SPEC");
                break;
            // Takes the text from the whole record and not from its fields, because it may contain
            // commas itself: only the part up to the first one is removed.
            case ReportRecord.Line when fields.Length > 1:
                LeftArmy.paramContent.Add(
                    API.ChatDataTool.ProcessMailContent(record[(record.IndexOf(',') + 1)..], '^')
                );
                break;
        }
    }

    static int Number(string field) => Tolerant.Int(field.Trim());

    /// <summary>
    /// Depends on the reader, unlike GetArmyWithBonuses: if they defended, Attack gives the right
    /// army here but the left one there. Callers skip the entry on null.
    /// </summary>
    ArmyFrame? GetArmy(ShowAttack side) =>
        side switch
        {
            ShowAttack.Attack => Attacker,
            ShowAttack.Defend => Defender,
            _ => null,
        };

    /// <summary>
    /// Returns the army to which a side's buffs and talents are added. Whoever reads the report, the attacker's are
    /// always on the left.
    /// </summary>
    ArmyFrame? GetArmyWithBonuses(ShowAttack side) =>
        side switch
        {
            ShowAttack.Attack => LeftArmy,
            ShowAttack.Defend => RightArmy,
            _ => null,
        };

    /// <summary>Adds a hero and their soldiers to one of the armies.</summary>
    /// <param name="subaction">The fields of the hero's record in the report.</param>
    void GetFightInitData(string[] subaction)
    {
        var position = Number(ReportTeamField.Position);
        var place = Number(ReportTeamField.Place);
        // Decides both the army to fill and the half of the summary that supplies its names and
        // formation. Those values are the same for each hero of a side, so writing them repeatedly
        // does no harm.
        var isLeft = IsLeftInfo(position);
        var army = isLeft ? LeftArmy : RightArmy;
        var side = isLeft ? summary.Own : summary.Enemy;
        army.formationId = side.Formation;
        army.playerName = side.Name;
        army.allianceName = side.Alliance;
        // Adds up over the records, so each hero must be decoded only once.
        army.TeamMax += Number(ReportTeamField.Soldiers);
        army.heroList.Add(
            new(subaction[(int)ReportTeamField.Hero], GetHeroIndex(position))
            {
                RankLevel = Number(ReportTeamField.Quality),
                redRankLevel = Number(ReportTeamField.Stars),
                Level = Number(ReportTeamField.Level),
                TeamNumMax = Number(ReportTeamField.Soldiers),
                mSoldierType = Number(ReportTeamField.SoldierType),
                position = place,
                stationName = "Report_" + Tables.Get<DFormationSer>()?.GetFormationStationName(side.Formation, place),
            }
        );

        // Hides the method of the same name within this method, so that fields can be read by
        // their enum value.
        int Number(ReportTeamField field) => BattleReport.Number(subaction[(int)field]);
    }

    /// <summary>Reads exploits and experience. One record can contain several of them.</summary>
    void GetExploitData(string[] subaction)
    {
        const int fieldsOfRecord = 3;
        // Six fields make two groups, each starting with its own kind, so one record can mix
        // exploits and experience. An incomplete last group matches no case.
        foreach (var record in subaction.Chunk(fieldsOfRecord))
            switch (record)
            {
                // Experience goes to the left army without naming a side; an exploit names its
                // side.
                case [var kind, var ofPlayer, var ofAlliance]
                    when (ReportRecord)Number(kind) == ReportRecord.Experience:
                    LeftArmy.playerEXP = Number(ofPlayer);
                    LeftArmy.alliaEXP = Number(ofAlliance);
                    break;
                case [var kind, var side, var exploit]
                    when (ReportRecord)Number(kind) == ReportRecord.Exploit
                        && GetArmy((ShowAttack)Number(side)) is { } army:
                    army.exploit = Number(exploit);
                    break;
            }
    }

    /// <summary>Reads the loot. Each record contains all of it, so it replaces an earlier one.</summary>
    void GetDropData(string[] subaction)
    {
        LeftArmy.dropDic.Clear();
        // Only fields with exactly three parts count, which also passes over the record's kind. An
        // item listed twice is added up: 5 and 3 give 8.
        foreach (var field in subaction)
            if (field.Split(':') is [_, var item, var count])
                LeftArmy.dropDic[item] = LeftArmy.dropDic.GetValueOrDefault(item) + Tolerant.Int(count.Trim());
    }

    /// <summary>
    /// Reads the buffs. The record contains the number of a side, followed by the buffs of that side.
    /// </summary>
    void GetBuffData(string[] subaction)
    {
        // Buffs before the first side number go to the left. A field that reads as a side number
        // switches the army and isn't stored as a buff.
        var army = LeftArmy;
        foreach (var field in subaction.Skip(1))
            if (GetArmyWithBonuses((ShowAttack)Number(field)) is { } side)
                army = side;
            else
                army.buffIds.Add(field);
    }

    // ---------- the fight

    void ResolveJson(string json)
    {
        // If there was a fight but its text is empty, both lists stay empty and the window shows
        // the starting soldiers.
        if (json.Length == 0 || result == FightResultType.NoFight)
        {
            // Without a fight, the attacker still has all soldiers.
            if (result == FightResultType.NoFight)
                SetTeams(
                    HasAttacked,
                    [.. Attacker.heroList.Select(static hero => new TeamResult(hero.mIndex, hero.TeamNumMax))]
                );
            return;
        }
        try
        {
            using var text = JsonDocument.Parse(json);
            var armies = text.RootElement.GetProperty("army");
            // The values of ShowAttack serve as indexes into this array, so they must match its
            // order.
            if (armies.GetArrayLength() < 2)
                return;
            SetTeams(HasAttacked, ParseTeams(armies[(int)ShowAttack.Attack], HasAttacked));
            SetTeams(!HasAttacked, ParseTeams(armies[(int)ShowAttack.Defend], !HasAttacked));
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            // Reached when a property is missing or has the wrong type, too. Results of the
            // attacker that were already stored remain if the defender's can't be read.
            LogHelper.LogWarning("BattleReport::ResolveJson ", e.Message);
        }
    }

    void SetTeams(bool isLeft, List<TeamResult> teams)
    {
        if (isLeft)
            mLeftCampList = teams;
        else
            mRightCampList = teams;
    }

    /// <summary>
    /// One unreadable team makes the whole army fail, since the exception leaves this method before
    /// a list exists.
    /// </summary>
    static List<TeamResult> ParseTeams(JsonElement army, bool isLeft) =>
        [.. army.GetProperty("team").EnumerateArray().Select(team => ParseTeam(team, isLeft))];

    static TeamResult ParseTeam(JsonElement team, bool isLeft)
    {
        // Gives results the same numbering as mIndex: armyPos 7 becomes 2 on the left, and armyPos
        // 2 becomes 7 on the right. Only attackTimeSum may be absent; it is scaled by 0.001 and
        // rounded to one decimal, so 12345 gives 12.3.
        return new(Number("armyPos") % MAXHEROS + (isLeft ? 0 : MAXHEROS), Number("soldierCount"))
        {
            isDead = Tolerant.Bool(team.GetProperty("isDead").ToString()),
            loseSoliderCountSum = Number("loseSoldierCountSum"),
            wounderSoliderCountSum = Number("wounderSoldierCountSum"),
            restoreSoliderCountSum = Number("restoreSoldierCountSum"),
            comAtkDamageSum = Number("comAtkDamageSum"),
            teamSkillCountSum = Number("teamSkillCountSum"),
            attackTimeSum = team.TryGetProperty("attackTimeSum", out _)
                ? MathF.Round(Number("attackTimeSum") * 0.001f, 1)
                : 0,
        };

        // Going through text accepts a JSON number as well as a number in quotes. A missing key
        // throws, and ResolveJson catches it.
        int Number(string key) => Tolerant.Int(team.GetProperty(key).ToString().Trim());
    }
}
