namespace Ordovan.GameLogic.Chat;

/// <summary>A battle report inside a chat message.</summary>
public sealed class BattleReprotChatData : SharedReport
{
    public BattleReprotChatData() { }

    /// <summary>Creates the data for sharing a report, which is the player's own or was shared with them.</summary>
    public BattleReprotChatData(BattleReportUnit report)
    {
        SenderUID = report.playerID.Length > 0 ? report.playerID : API.Role.UniqueId;
        BattleUID = report.mstrBrrColUid;
        BattleType = report.mBrrSourceType;
        BattleSubType = report.mBrrColSubType;
        ChatContentFrom = report.mBattleType == global::Common.BattleType.BT_ARENA ? Arena : 0;
        Result = report.mBrrColResult;
        D = report.mBattleDeltaTime;
        Attack = report.mstrBrrColRoleName;
        AttackGuild = report.mstrBrrColRoleGuildName;
        AttackHero = report.mstrBrrColRoleCmdr;
        AF = report.mBrrColRoleFormation;
        ASS = report.mBrrColRoleSolidersSum;
        Defend = report.mstrBrrColEnemyName;
        DefendGuild = report.mstrBrrColEnemyGuildName;
        DefendHero = report.mstrBrrColEnemyCmdr;
        DF = report.mBrrColEnemyFormation;
        DSS = report.mBrrColEnemySolidersSum;
    }

    /// <summary>Reads a report. Returns null if the text isn't one.</summary>
    public static BattleReprotChatData? Read(string json)
    {
        var report = Read<BattleReprotChatData>(json);
        if (report is not null && PlayerNames.IsKey(report.Defend))
            report.Defend = API.ChatDataTool.ProcessBuildName(report.Defend);
        return report;
    }

    /// <summary>Converts the data for the windows that show reports.</summary>
    public BattleReportUnit TurnToReportUnitData()
    {
        var unit = new BattleReportUnit
        {
            mstrBrrColUid = BattleUID,
            mBrrSourceType =
                ChatContentFrom == Arena ? BattleArenaDataService.ARENA_REPORT_TYPE_CHAT : (int)ReportSource.Chat,
            playerID = SenderUID,
            mBattleDeltaTime = D,
            mBrrColSubType = BattleSubType,
            mBrrColResult = Result,
        };
        unit.mstrBrrColRoleName = Attack;
        unit.mstrBrrColRoleGuildName = AttackGuild;
        unit.mstrBrrColRoleCmdr = AttackHero;
        unit.mBrrColRoleFormation = AF;
        unit.mBrrColRoleSolidersSum = ASS;
        unit.mstrBrrColEnemyName = Defend;
        unit.mstrBrrColEnemyGuildName = DefendGuild;
        unit.mstrBrrColEnemyCmdr = DefendHero;
        unit.mBrrColEnemyFormation = DF;
        unit.mBrrColEnemySolidersSum = DSS;
        return unit;
    }
}
