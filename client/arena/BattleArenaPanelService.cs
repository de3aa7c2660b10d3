namespace Ordovan.GameLogic.Service;

/// <summary>The whole arena: the player signs up, goes to fight, takes his prize and sees who stands near him.</summary>
public sealed class BattleArenaPanelService : WindowService<BattleArenaPanel>
{
    const int OwnGrade = 0, Above = -10, Rows = 40;

    static BattleArenaDataService? Arena => API.DataService.Running<BattleArenaDataService>();

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.ArenaRankDataBack, e => { if (e.data?.GetObject(0) is ArenaRankData { Mode: OwnGrade } own) Shown?.FreshUIData(own); });
        Listen(EventDefine.ArenaBattleGetRewardBack, _ => Shown?.FreshGate(Arena?.GetArenaRankData()));
        // Its hours, another day, a fight: all of it moves the ranks.
        Listen(EventDefine.ArenaBattleTimeState, _ => Ask());
        foreach (var property in (string[])[RolePropertyManager.ArenaTodayStatus, RolePropertyManager.ArenaTomorrowStatus,
            RolePropertyManager.ARENATODAYCHALLENGECOUNT])
            Follow(property, Ask);
        Request(Ask);
    }

    void Ask()
    {
        if (Shown is not { } panel) return;
        panel.Forget();
        Arena?.RequestBattleArenaPanelData(OwnGrade, Above, Rows, anew: true);
    }

    protected override void OnPanel(BattleArenaPanel panel) => panel.On(BattleArenaPanel.RequestNewPageDataEvent, page =>
    {
        // The list is counted from the player's place, or from its head when he has none.
        if (Arena?.GetArenaRankData() is { } own)
            Arena.RequestBattleArenaPanelData(OwnGrade, page.GetInt(0) - Math.Max(1, own.Rank), page.GetInt(1), anew: false);
    });
}
