namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for choosing the next opponent and the army to fight with, or buying soldiers for an army.
/// </summary>
public sealed class BattleArenaStartPanelService : WindowService<BattleArenaStartPanel>
{
    /// <summary>
    /// Returns values that change after each fight and each purchase, which shows that the server has carried out the
    /// request.
    /// </summary>
    static object GetProgress() => (API.Role.ArenaTodayChallengeCount, API.Role.ArenaScorePoint);

    protected override void OnStart(VarStore? varStore)
    {
        Listen<ArenaLists>(EventDefine.BattleArenaArmyInfoBack, lists => Shown?.FreshUIData(lists));
        Listen<ArenaClosed>(EventDefine.BattleArenaArmyInfoBack, OnClosed);
        Listen<ArenaResult>(EventDefine.BattleArenaStartResult, OnResult);
        Listen(EventDefine.ArenaBattleTimeState, static _ => BattleArenaDataService.RequestOpponents());
        Request(BattleArenaDataService.RequestOpponents);
    }

    protected override void OnPanel(BattleArenaStartPanel panel)
    {
        panel.On(BattleArenaStartPanel.OnStageDesBtnClickEvent, static () => ArenaWindows.OpenGrades());
        panel.On(BattleArenaStartPanel.OnReportBtnClickEvent, static () =>
            API.UIService.Open<ArenaBattleReportPanelService>()
        );
        panel.On(BattleArenaStartPanel.BattleArenaStartBtnClick, () =>
        {
            if (panel is { Enemy: { } enemy, OwnArmy: { } own })
                SingleRequest.Send(panel.StartButton, GetProgress, () =>
                    BattleArenaDataService.Challenge(enemy.Id, own.Id)
                );
        });
    }

    /// <summary>Tells the player when the arena opens next.</summary>
    void OnClosed(ArenaClosed closed)
    {
        Shown?.ShowClosed(closed);
        API.CommonUI.ShowMsgBox(
            API.Text.GetSysString(
                "sys_anera_success_no_data",
                Wording.Duration(closed.MinutesToOpening * TimeSpan.SecondsPerMinute)
            ),
            okCall: _ => API.UIService.Close(this),
            cancelCall: _ => API.UIService.Close(this)
        );
    }

    void OnResult(ArenaResult result)
    {
        if (result.Kind != ArenaOpponentKind.SoldierCard)
        {
            // The server sends the fight itself in a separate message, which BattleArenaDataService handles.
            API.UIService.Close(this);
            return;
        }
        API.CommonUI.ShowSystemText(
            // "{0} soldiers joined your army for {1} arena points."
            API.Text.GetSysString("BattleArenaPanel013", result.Soldiers, result.Points)
        );
        BattleArenaDataService.RequestOpponents();
    }
}
