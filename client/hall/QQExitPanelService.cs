namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that asks players of the game hall whether to quit, and suggests what they could still do.
/// </summary>
public sealed class QQExitPanelService : WindowService<QQExitPanel>
{
    /// <summary>When a suggestion is shown: always, in the first days, after them, or below a certain level.</summary>
    enum When
    {
        Always,
        FirstDays,
        Later,
        BelowLevel,
    }

    enum Where
    {
        Contest = 0,
        City = 1,
        World = 2,
        Window = 3,
        WindowInCity = 4,
        Alliance = 6,
    }

    const int UsualDays = 7;
    const int CityWar = 0;
    const int AllianceWar = 1;
    const int GreatTreasure = 2;

    protected override QQExitPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelExitDeepth<QQExitPanel>(varStore);

    protected override void OnPanel(QQExitPanel panel)
    {
        panel.On(QQExitPanel.Leave, static () => API.Quit());
        panel.On<DQQTaskInfo>(QQExitPanel.Go, hint =>
        {
            API.UIService.Close(this);
            GoTo(hint);
        });
    }

    protected override void OnShown(QQExitPanel panel) => panel.Fill(GetCurrentTask());

    static List<DQQTaskInfo> GetCurrentTask()
    {
        var days = Tolerant.Int(API.Text.GetGameConfigString("SevenDayTime")) is > 0 and var set ? set : UsualDays;
        return
        [
            .. (Tables.Get<DQQTaskSer>()?.GetData() ?? []).Where(hint =>
                IsOpen(hint)
                && (When)hint.ShowCondition switch
                {
                    When.Always => true,
                    When.FirstDays => API.Role.MonthlyLoginCount <= days,
                    When.Later => API.Role.MonthlyLoginCount > days,
                    When.BelowLevel => API.Role.Level < Tolerant.Int(hint.Value),
                    _ => false,
                }
            ),
        ];
    }

    /// <summary>
    /// Returns whether a suggestion still makes sense, for example whether a builder is free, more land can be taken,
    /// or the player has no alliance yet.
    /// </summary>
    static bool IsOpen(DQQTaskInfo hint) =>
        (Where)hint.Local switch
        {
            Where.City => BuildingWindows.HasFreeCrew,
            Where.World => API.Role.GridAmount < API.Role.GridMaxAmount,
            Where.Window when hint.TargetPos == "SevenDayTaskPanel" => API.RedPoint.GetRedResult(
                RedPointType.RED_TYPE_SENVENLOGIN
            ),
            Where.Contest when Tolerant.Int(hint.TargetPos) is (CityWar or AllianceWar) and var war =>
                AllianceActivityPanelService.HasWar(ofCities: war == CityWar),
            Where.Alliance => API.Role.GuildName.Length == 0,
            _ => true,
        };

    static void GoTo(DQQTaskInfo hint)
    {
        switch ((Where)hint.Local)
        {
            case Where.Contest when Tolerant.Int(hint.TargetPos) is (CityWar or AllianceWar) and var war:
                AllianceActivityPanelService.OpenWar(ofCities: war == CityWar);
                break;
            case Where.Contest when Tolerant.Int(hint.TargetPos) == GreatTreasure:
                API.UIService.Open<OperationActivityService>(VarStores.Of((int)ACT_DYNAMIC_TYPE.BigTreasureWelfare));
                break;
            case Where.City:
                API.GoToTools.GoToBuilding(Tolerant.Int(hint.TargetPos), BuildingWindows.ShowWork);
                break;
            case Where.World:
                TaskTypeBase.ShowFreeField();
                break;
            case Where.Window:
                API.GoToTools.OpenPanel(hint.TargetPos, null);
                break;
            case Where.WindowInCity when hint.TargetPos.Split(':') is [var plot, var window]:
                API.GoToTools.GoToBuilding(Tolerant.Int(plot), () => API.GoToTools.OpenPanel(window, null));
                break;
            case Where.Alliance:
                API.DataService.Get<AllianceService>()?.LaunchPanelService(false);
                break;
        }
    }
}
