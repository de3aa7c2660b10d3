namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window about a hero's job.</summary>
public sealed class AssistInfoPanelService : WindowService<UI.AssistInfoPanel>
{
    /// <summary>The part that the window highlights, because the hero has just learned or improved it.</summary>
    public enum ShowType
    {
        /// <summary>The window highlights no part.</summary>
        Info = 0,

        /// <summary>The improved skill is highlighted.</summary>
        ShowUpgradeEffect = 1,

        /// <summary>The job that the hero has just learned is highlighted.</summary>
        ShowSelJobEffect = 2,
    }

    /// <summary>The hero whose job is shown.</summary>
    /// <param name="Highlight">The part that the window highlights.</param>
    /// <param name="Skill">The skill that the hero has just improved, or 0.</param>
    public sealed record Arguments(General Hero, ShowType Highlight = ShowType.Info, int Skill = 0);

    /// <summary>
    /// Whether the window is shown for one hero after the other. This is needed because several heroes can learn
    /// something at the same time.
    /// </summary>
    public override bool TakesTurns => true;

    protected override void OnStart(VarStore? varStore)
    {
        API.DataService.Running<HeroAssistDataService>()?.QueryAllHeroAJRecordData();
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.AssistEvent_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(UI.AssistInfoPanel panel) => panel.On<General>(UI.AssistInfoPanel.TURN, hero =>
        {
            API.UIService.Close(this);
            API.UIService.Open<AssistLearnPanelService>(hero);
        });
}
