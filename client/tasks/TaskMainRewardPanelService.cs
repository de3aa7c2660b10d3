namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows what main tasks lead to: heroes and a higher rank.</summary>
public sealed class TaskMainRewardPanelService : WindowService<TaskMainRewardPanel>
{
    const int FromHandbook = 3;

    protected override void OnPanel(TaskMainRewardPanel panel)
    {
        panel.On(TaskMainRewardPanel.OnHeroClickEvent, static data =>
        {
            if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(data.GetString(0)) is { } card)
                API.UIService.Open<NewHeroCardInfoPanelSvr>(
                    VarStores.Of(new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0), FromHandbook)
                );
        });
        panel.On(TaskMainRewardPanel.OnNobilityClickEvent, static () => API.UIService.Open<NobilityPanelService>());
        panel.On(TaskMainRewardPanel.OnClickGoToBtnEvent, static () =>
            API.UIService.Open<TaskPanelService>(VarStores.Of(0))
        );
    }
}
