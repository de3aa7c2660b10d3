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
        API.CommonUI.GotoBattleScene(
            VarStores.Of(
                (int)SceneType.FightScene,
                record.GetString(1),
                record.GetInt(Result),
                record.GetString(3),
                record.GetString(4),
                record.GetString(5),
                report,
                (int)ReportFrom.GuideBattle,
                words,
                "",
                "",
                true,
                default(Vector3),
                null
            )
        );
        return true;
    }
}
