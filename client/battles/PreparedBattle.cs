namespace Ordovan.GameLogic.Service;

/// <summary>Battles that ship with the game.</summary>
public static class PreparedBattle
{
    const int ValueCount = 6;
    const int LastStyle = 1;

    /// <summary>Plays a battle. Returns false if the record is too short.</summary>
    /// <param name="record">The battle, as <see cref="LocalSecretMsg"/> has loaded it.</param>
    /// <param name="dialogue">The lines that the heroes say during the battle, or null for none.</param>
    public static bool Show(VarStore record, DGuideBattleDialogInfo? dialogue = null)
    {
        if (record.GetCount() < ValueCount)
            return false;
        record.Position = 0;
        var information = record.GetString();
        var actions = record.GetString();
        var result = (FightResultType)record.GetInt();
        var attacker = record.GetString();
        var defender = record.GetString();
        var resultOfTeams = record.GetString();
        var style = Math.Min(API.Role.OuterCityStyle, LastStyle);
        var report = new BattleReportUnit { mBrrColResult = result };
        report.SetItemInfo(information, translatePlayerName: false);
        report.Own.Name = API.Text.GetTaskString("youfang" + style);
        report.Enemy.Name = API.Text.GetTaskString("difang" + style);
        report.Own.Alliance = "";
        report.Enemy.Alliance = "";
        var detail = new BattleReportDetail(
            report.mstrBrrColUid,
            mStrActionInfo: actions,
            attack_json: attacker,
            defend_json: defender,
            result_info: resultOfTeams
        );
        var battle = new FightSceneService.Playback(detail, report, ReportFrom.GuideBattle) { Dialog = dialogue };
        API.CommonUI.GotoBattleScene(battle.ToSceneValues());
        return true;
    }
}
