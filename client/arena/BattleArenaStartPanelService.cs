using static Ordovan.GameLogic.Service.EnemyBaseInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for choosing the next opponent and the army to fight with, or buying soldiers for an army.
/// </summary>
public sealed class BattleArenaStartPanelService : WindowService<BattleArenaStartPanel>
{
    const long SecondsPerMinute = 60;

    /// <summary>
    /// Returns values that change after each fight and each purchase, which shows that the server has carried out the
    /// request.
    /// </summary>
    static object GetProgress() => (API.Role.ArenaTodayChallengeCount, API.Role.ArenaScorePoint);

    protected override void OnStart(VarStore? varStore)
    {
        Listen<BattleArenaArmyInfo>(EventDefine.BattleArenaArmyInfoBack, Fresh);
        Listen<BattleResult>(EventDefine.BattleArenaStartResult, OnResult);
        Listen(EventDefine.ArenaBattleTimeState, static _ => BattleArenaDataService.RequestBattleArenaStartPanelData());
        Request(BattleArenaDataService.RequestBattleArenaStartPanelData);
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
                    BattleArenaDataService.RequestBattleArenaStart(enemy.ID, own.ID)
                );
        });
    }

    /// <summary>
    /// Shows the opponents and the player's armies. If the player can't fight now, a message says when the arena opens
    /// next.
    /// </summary>
    void Fresh(BattleArenaArmyInfo info)
    {
        Shown?.FreshUIData(info);
        if (info.MinutesUntilOpen is not { } minutes)
            return;
        API.CommonUI.ShowMsgBox(
            API.Text.GetSysString("sys_anera_success_no_data", Wording.Duration(minutes * SecondsPerMinute)),
            okCall: _ => API.UIService.Close(this),
            cancelCall: _ => API.UIService.Close(this)
        );
    }

    void OnResult(BattleResult result)
    {
        if (result.EType != EnemyType.SOLDIER)
        {
            // The server sends the fight itself in a separate message, for which BattleArenaDataService opens a scene.
            API.UIService.Close(this);
            return;
        }
        API.CommonUI.ShowSystemText(
            // "{0} soldiers joined your army for {1} arena points."
            API.Text.GetSysString("BattleArenaPanel013", result.SoldierNum, result.ConstomScore)
        );
        BattleArenaDataService.RequestBattleArenaStartPanelData();
    }
}
