namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window about a hero's profession.</summary>
public sealed class AssistInfoPanelService : WindowService<UI.AssistInfoPanel>
{
    /// <summary>The skills that the window highlights, because the hero has just learned or improved them.</summary>
    public enum ShowType
    {
        /// <summary>The window highlights no skill.</summary>
        Info = 0,

        /// <summary>The hero has improved a skill, and the window highlights it.</summary>
        ShowUpgradeEffect = 1,

        /// <summary>The hero has learned a profession, and the window highlights all skills for it.</summary>
        ShowSelJobEffect = 2,
    }

    /// <summary>The hero whose profession is shown.</summary>
    /// <param name="Skill">The skill that the hero has improved, for <see cref="ShowType.ShowUpgradeEffect"/>.</param>
    public sealed record Arguments(General Hero, ShowType Highlight = ShowType.Info, int Skill = 0);

    /// <summary>
    /// Whether the window is shown for one hero after the other. This is needed because several heroes can learn
    /// something at the same time.
    /// </summary>
    public override bool TakesTurns => true;

    protected override void OnStart(VarStore? varStore)
    {
        API.DataService.Running<HeroAssistDataService>()?.QueryAllHeroAJRecordData();
        ListenToAll(() => Shown?.Refresh(), EventDefine.GeneralInfoDataView_Change, EventDefine.AssistEvent_Change);
    }

    protected override void OnPanel(UI.AssistInfoPanel panel) => panel.On<General>(UI.AssistInfoPanel.TURN, hero =>
        {
            API.UIService.Close(this);
            API.UIService.Open<AssistLearnPanelService>(hero);
        });
}
