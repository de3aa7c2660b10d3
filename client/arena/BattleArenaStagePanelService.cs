/*
 * Connects the grade window to the arena's data: a newly selected grade clears the list and
 * requests the first rows, and scrolling requests more. Answers come back as an event and reach
 * the panel only if they match its chosen grade.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window with the arena's grades and ranking lists.</summary>
public sealed class BattleArenaStagePanelService : WindowService<BattleArenaStagePanel>
{
    /// <summary>The grade that is selected first.</summary>
    public sealed record Arguments(int Grade);

    const int QUERY_AMOUNT = 20;

    int mGrade;

    static BattleArenaDataService? Arena => API.DataService.Running<BattleArenaDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        // A grade passed in the arguments wins over the player's own, and anything below 1 becomes
        // 1, so a player with grade 0 starts at grade 1.
        mGrade = Math.Max(1, varStore?.Get<Arguments>()?.Grade ?? API.Role.ArenaGrade);
        // Ignore an answer for a grade that is no longer selected.
        Listen<ArenaRanking>(EventDefine.ArenaRankDataBack, ranking =>
        {
            if (Shown is { ChosenGrade.AGrade: var chosen } panel && ranking.AskedGrade == chosen)
                panel.FreshArenaRankUIData(ranking.Rows);
        });
        Request(RequestRanking);
    }

    void RequestRanking()
    {
        if (Shown is not { ChosenGrade: { } grade } panel)
            return;
        panel.ClearRanks();
        Arena?.RequestRanking(grade.AGrade, offset: 0, QUERY_AMOUNT, restart: true);
    }

    protected override void OnPanel(BattleArenaStagePanel panel)
    {
        panel.On(BattleArenaStagePanel.ChooseSelectedArenaGradeEvent, RequestRanking);
        // Ranks count from 1 but offsets from 0: if rank 21 is the first one missing, the offset
        // is 20.
        panel.On<int, int>(BattleArenaStagePanel.RequestNewPageDataEvent, (rank, count) =>
            Arena?.RequestRanking(panel.ChosenGrade!.AGrade, rank - 1, count, restart: false)
        );
    }

    protected override void OnShown(BattleArenaStagePanel panel) => panel.SelectGrade(mGrade);
}
