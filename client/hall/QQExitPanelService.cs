namespace Ordovan.GameLogic.Service;

/// <summary>
/// The question whether to quit, for players who are in the game, with suggestions of what they could still do.
/// </summary>
public sealed class QQExitPanelService : WindowService<QQExitPanel>
{
    /// <summary>
    /// The condition for showing a suggestion. The values are the numbers in the table of suggestions.
    /// </summary>
    enum ShowTime
    {
        Always,

        /// <summary>The suggestion is for the first days on which the player logs in.</summary>
        FirstDays,

        /// <summary>The suggestion is for the time after the first days.</summary>
        Later,

        /// <summary>The suggestion is for players below the level in its row.</summary>
        BelowLevel,
    }

    /// <summary>
    /// The place to which a suggestion leads. The values are the numbers in the table of suggestions.
    /// </summary>
    enum Place
    {
        /// <summary>A contest, or the search for great treasures.</summary>
        Contest = 0,

        /// <summary>A building in the city.</summary>
        City = 1,

        /// <summary>A free field on the world map.</summary>
        World = 2,

        /// <summary>A window, by its name.</summary>
        Window = 3,

        /// <summary>A window that opens after the game has gone to a building in the city.</summary>
        WindowInCity = 4,
        Alliance = 6,
    }

    // The numbers of the contests in the table of suggestions.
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

    static List<DQQTaskInfo> GetCurrentTask() =>
        [
            .. (Tables.Get<DQQTaskSer>()?.GetData() ?? []).Where(static hint =>
                IsOpen(hint)
                && (ShowTime)hint.ShowCondition switch
                {
                    ShowTime.Always => true,
                    ShowTime.FirstDays => API.Role.IsInFirstDays,
                    ShowTime.Later => !API.Role.IsInFirstDays,
                    ShowTime.BelowLevel => API.Role.Level < Tolerant.Int(hint.Value),
                    _ => false,
                }
            ),
        ];

    /// <summary>
    /// Returns whether a suggestion still makes sense, for example whether a builder is free, more land can be taken,
    /// or the player has no alliance yet.
    /// </summary>
    static bool IsOpen(DQQTaskInfo hint) =>
        (Place)hint.Local switch
        {
            Place.City => BuildingWindows.HasFreeCrew,
            Place.World => API.Role.LandLimit == LandLimit.HasRoom,
            Place.Window when hint.TargetPos == nameof(SevenDayTaskPanel) => API.RedPoint.GetRedResult(
                RedPointType.RED_TYPE_SENVENLOGIN
            ),
            Place.Contest when Tolerant.Int(hint.TargetPos) is (CityWar or AllianceWar) and var war =>
                AllianceActivityPanelService.HasWar(forWalls: war == CityWar),
            Place.Alliance => API.Role.GuildName.Length == 0,
            _ => true,
        };

    static void GoTo(DQQTaskInfo hint)
    {
        switch ((Place)hint.Local)
        {
            case Place.Contest when Tolerant.Int(hint.TargetPos) is (CityWar or AllianceWar) and var war:
                AllianceActivityPanelService.OpenWar(forWalls: war == CityWar);
                break;
            case Place.Contest when Tolerant.Int(hint.TargetPos) == GreatTreasure:
                API.UIService.Open<OperationActivityService>(
                    new OperationActivityService.Arguments(ActivityKind.GreatTreasures)
                );
                break;
            case Place.City:
                API.GoToTools.GoToBuilding(Tolerant.Int(hint.TargetPos), BuildingWindows.ShowUpgradableBuilding);
                break;
            case Place.World:
                TaskPlaces.ShowFreeField();
                break;
            case Place.Window:
                API.GoToTools.OpenPanel(hint.TargetPos, arguments: null);
                break;
            case Place.WindowInCity when hint.TargetPos.Split(':') is [var plot, var window]:
                API.GoToTools.GoToBuilding(Tolerant.Int(plot), () => API.GoToTools.OpenPanel(window, arguments: null));
                break;
            case Place.Alliance:
                API.DataService.Running<AllianceService>()?.OpenWindow();
                break;
        }
    }
}
