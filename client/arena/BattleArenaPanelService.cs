namespace Ordovan.GameLogic.Service;

/// <summary>The arena window, where the player signs up, fights, collects prizes and sees the ranking.</summary>
public sealed class BattleArenaPanelService : WindowService<BattleArenaPanel>
{
    const int OwnGrade = 0;
    const int FirstRankOffset = -10;
    const int Rows = 40;

    static BattleArenaDataService? Arena => API.DataService.Running<BattleArenaDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.ArenaRankDataBack, e =>
        {
            if (e.data?.GetObject(0) is ArenaRankData { Mode: OwnGrade } own)
                Shown?.FreshUIData(own);
        });
        Listen(EventDefine.ArenaBattleGetRewardBack, _ => Shown?.FreshGate(Arena?.GetArenaRankData()));
        // The ranking can change with the opening hours, a new day or a fight.
        Listen(EventDefine.ArenaBattleTimeState, _ => Ask());
        foreach (
            var property in (string[])
                [
                    RolePropertyManager.ArenaTodayStatus,
                    RolePropertyManager.ArenaTomorrowStatus,
                    RolePropertyManager.ARENATODAYCHALLENGECOUNT,
                ]
        )
            Follow(property, Ask);
        Request(Ask);
    }

    void Ask()
    {
        if (Shown is not { } panel)
            return;
        panel.ClearRanks();
        Arena?.RequestBattleArenaPanelData(OwnGrade, FirstRankOffset, Rows, restart: true);
    }

    protected override void OnPanel(BattleArenaPanel panel) =>
        panel.On(BattleArenaPanel.RequestNewPageDataEvent, page =>
        {
            // The server counts the offset from the player's own rank, or from the top when the player has none.
            if (Arena?.GetArenaRankData() is { } own)
                Arena.RequestBattleArenaPanelData(
                    OwnGrade,
                    page.GetInt(0) - Math.Max(1, own.Rank),
                    page.GetInt(1),
                    restart: false
                );
        });
}
