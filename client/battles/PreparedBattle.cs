using ReportFrom = Ordovan.GameLogic.UI.FightTurnSceneData.ReportFrom;

namespace Ordovan.GameLogic.Service;

/// <summary>Battles that ship with the game.</summary>
public static class PreparedBattle
{
    const int Values = 6;
    const int Result = 2;
    const int LastStyle = 1;

    /// <param name="record">The battle, as <see cref="LocalSecretMsg"/> reads it. An empty record shows
    /// nothing.</param>
    /// <param name="words">What the heroes say during the battle.</param>
    public static bool Show(VarStore record, DGuideBattleDialogInfo? words = null)
    {
        if (record.GetCount() < Values)
            return false;
        var style = Math.Min(API.Role.OuterCityStyle, LastStyle);
        var report = new BattleReportUnit { mBrrColResult = (FightResultType)record.GetInt(Result) };
        report.SetItemInfo(record.GetString(0), translatePlayerName: false);
        (report.mstrBrrColRoleName, report.mstrBrrColEnemyName) = (
            API.Text.GetTaskString("youfang" + style),
            API.Text.GetTaskString("difang" + style)
        );
        report.mstrBrrColRoleGuildName = "";
        report.mstrBrrColEnemyGuildName = "";
        var detail = new BattleReportDetail(
            report.mstrBrrColUid,
            mStrActionInfo: record.GetString(1),
            attack_json: record.GetString(3),
            defend_json: record.GetString(4),
            result_info: record.GetString(5)
        );
        var battle = new FightSceneService.Playback(detail, report, ReportFrom.GuideBattle) { Dialog = words };
        API.CommonUI.GotoBattleScene(battle.ToSceneValues());
        return true;
    }
}
