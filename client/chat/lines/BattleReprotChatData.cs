using System.Text.Json;

namespace Ordovan.GameLogic.Chat;

/// <summary>
/// A battle report as it travels in a line. Its fields are called as in the line. One side is the sharer's, whoever attacked; the
/// server puts its own numbers in, so a share only has to name the report.
/// </summary>
public sealed class BattleReprotChatData
{
    public string SenderUID = "", BattleUID = "";
    public int BattleType, BattleSubType, Result;
    public string Attack = "", AttackGuild = "", AttackHero = "";
    /// <summary>Formation, and soldiers at the start.</summary>
    public int AF, ASS;
    public string Defend = "", DefendGuild = "", DefendHero = "";
    public int DF, DSS;
    /// <summary>Where it was fought: 0 for the map and the city.</summary>
    public int ChatContentFrom;
    public const int Arena = 1;
    /// <summary>How long a step of the battle lasts.</summary>
    public int D;

    static readonly JsonSerializerOptions asFields = new() { IncludeFields = true, RespectNullableAnnotations = true };

    public BattleReprotChatData() { }

    /// <summary>To share one of the player's reports, or one that he was shown.</summary>
    public BattleReprotChatData(BattleReportUnit report)
    {
        (SenderUID, BattleUID, BattleType, BattleSubType) = (report.playerID.Length > 0 ? report.playerID : API.Role.UniqueId, report.mstrBrrColUid, report.mBrrSourceType, (int)report.mBrrColSubType);
        ChatContentFrom = report.mBattleType == global::Ordovan.GameLogic.Net.BattleType.BT_ARENA ? Arena : 0;
        (Result, D) = ((int)report.mBrrColResult, report.mBattleDeltaTime);
        (Attack, AttackGuild, AttackHero) = (report.mstrBrrColRoleName, report.mstrBrrColRoleGuildName, report.mstrBrrColRoleCmdr);
        (AF, ASS) = (report.mBrrColRoleFormation, report.mBrrColRoleSolidersSum);
        (Defend, DefendGuild, DefendHero) = (report.mstrBrrColEnemyName, report.mstrBrrColEnemyGuildName, report.mstrBrrColEnemyCmdr);
        (DF, DSS) = (report.mBrrColEnemyFormation, report.mBrrColEnemySolidersSum);
    }

    public string ToJson() => JsonSerializer.Serialize(this, asFields);

    /// <summary>Null for anything else than a report.</summary>
    public static BattleReprotChatData? Read(string json)
    {
        if (json.Length == 0) return null;
        try
        {
            var read = JsonSerializer.Deserialize<BattleReprotChatData>(json, asFields);
            if (read is null) return null;
            // So are armies that the game put up.
            if (PlayerNames.IsKey(read.Defend)) read.Defend = API.ChatDataTool.ProcessBuildName(read.Defend);
            return read;
        }
        catch (JsonException) { return null; }
    }

    /// <summary>As the windows for reports take it.</summary>
    public BattleReportUnit TurnToReportUnitData()
    {
        var unit = new BattleReportUnit
        {
            mstrBrrColUid = BattleUID, mBrrSourceType = ChatContentFrom == Arena ? BattleArenaDataService.ARENA_REPORT_TYPE_CHAT
                : BattleReportDataService.Chat, playerID = SenderUID, mBattleDeltaTime = D,
            mBrrColSubType = (ShowAttack)BattleSubType, mBrrColResult = (FightResultType)Result,
        };
        (unit.mstrBrrColRoleName, unit.mstrBrrColRoleGuildName, unit.mstrBrrColRoleCmdr, unit.mBrrColRoleFormation, unit.mBrrColRoleSolidersSum) =
            (Attack, AttackGuild, AttackHero, AF, ASS);
        (unit.mstrBrrColEnemyName, unit.mstrBrrColEnemyGuildName, unit.mstrBrrColEnemyCmdr, unit.mBrrColEnemyFormation, unit.mBrrColEnemySolidersSum) =
            (Defend, DefendGuild, DefendHero, DF, DSS);
        return unit;
    }
}
