namespace Ordovan.GameLogic.Chat;

/// <summary>A battle report inside a chat message.</summary>
public sealed class BattleReprotChatData : SharedReport
{
    public BattleReprotChatData() { }

    /// <summary>
    /// Creates the data for sharing a report. The server only uses the two ids, and takes the other values from its own
    /// report.
    /// </summary>
    public BattleReprotChatData(BattleReportUnit report)
    {
        SenderUID = report.playerID.Length > 0 ? report.playerID : API.Role.UniqueId;
        BattleUID = report.mstrBrrColUid;
        BattleType = report.mBrrSourceType;
        BattleSubType = report.mBrrColSubType;
        ChatContentFrom = report.mBattleType == global::Common.BattleType.BT_ARENA ? Arena : 0;
        Result = report.mBrrColResult;
        D = report.mBattleDeltaTime;
        Attack = report.Own.Name;
        AttackGuild = report.Own.Alliance;
        AttackHero = report.Own.Leader;
        AF = report.Own.Formation;
        ASS = report.Own.SoldiersBefore;
        Defend = report.Enemy.Name;
        DefendGuild = report.Enemy.Alliance;
        DefendHero = report.Enemy.Leader;
        DF = report.Enemy.Formation;
        DSS = report.Enemy.SoldiersBefore;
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
    public BattleReportUnit TurnToReportUnitData() =>
        new()
        {
            mstrBrrColUid = BattleUID,
            mBrrSourceType =
                ChatContentFrom == Arena ? BattleArenaDataService.ARENA_REPORT_TYPE_CHAT : (int)ReportSource.Chat,
            playerID = SenderUID,
            mBattleDeltaTime = D,
            mBrrColSubType = BattleSubType,
            mBrrColResult = Result,
            Own =
            {
                Name = Attack,
                Alliance = AttackGuild,
                Leader = AttackHero,
                Formation = AF,
                SoldiersBefore = ASS,
            },
            Enemy =
            {
                Name = Defend,
                Alliance = DefendGuild,
                Leader = DefendHero,
                Formation = DF,
                SoldiersBefore = DSS,
            },
        };
}
