/*
 * Forwards each call to another member of the class with the same arguments, so the rules and
 * effects are those of the target.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial class BattleArenaDataService
{
    /// <summary>
    /// The second value runs to the next opening, which can still be today. Both are 0 if the hours
    /// can't be read.
    /// </summary>
    public static BattleTimeState GetCurrArenaBattleTimeState(out long stateLeftTime, out long tommorwStateLeftTime) =>
        GetPhase(out stateLeftTime, out tommorwStateLeftTime);

    public static bool CanArenaBattle() => CanFight;

    public static void SignUpArenaBattle(List<string> armies) => SignUp(armies);

    public static void RequestBattleArenaStartPanelData() => RequestOpponents();

    public static void RequestBattleArenaStart(int enemyArmyID, int selfArmyID) => Challenge(enemyArmyID, selfArmyID);

    public static void RequestBattleArenaGetReward() => TakePrize();

    /// <summary>
    /// Not static, because a restart drops the grade's rows stored in this instance.
    /// </summary>
    public void RequestBattleArenaPanelData(int grade, int offset, int count, bool restart) =>
        RequestRanking(grade, offset, count, restart);

    public static void RequestBattleArenaReportList() => RequestReports();

    public static void RequestBattleArenaReportDetail(BattleReportUnit report) => RequestFight(report);
}
