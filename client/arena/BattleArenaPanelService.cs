namespace Ordovan.GameLogic.Service;

/// <summary>The arena window, where the player signs up, fights, collects prizes and sees the ranking.</summary>
public sealed class BattleArenaPanelService : WindowService<BattleArenaPanel>
{
    const int FirstRankOffset = -10;
    const int RowsToLoad = 40;

    static BattleArenaDataService? Arena => API.DataService.Running<BattleArenaDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen<ArenaRanking>(EventDefine.ArenaRankDataBack, ranking =>
        {
            if (ranking.IsOwnGrade)
                Shown?.FreshUIData(ranking);
        });
        Listen(EventDefine.ArenaBattleGetRewardBack, _ => Shown?.FreshGate(Arena?.OwnRanking));
        // The ranking can change with the opening hours, a new day or a fight.
        Listen(EventDefine.ArenaBattleTimeState, _ => RequestRanking());
        FollowAll(RequestRanking, BattleArenaDataService.StandingProperties);
        Request(RequestRanking);
    }

    void RequestRanking()
    {
        if (Shown is not { } panel)
            return;
        panel.ClearRanks();
        Arena?.RequestRanking(AskArenaRanking.OwnGrade, FirstRankOffset, RowsToLoad, restart: true);
    }

    protected override void OnPanel(BattleArenaPanel panel) =>
        panel.On<int, int>(BattleArenaPanel.RequestNewPageDataEvent, (rank, count) =>
        {
            // The server counts the offset from the player's own rank, or from the top when the player has none.
            if (Arena?.OwnRanking is { } ranking)
                Arena.RequestRanking(AskArenaRanking.OwnGrade, rank - Math.Max(1, ranking.Rank), count, restart: false);
        });
}
