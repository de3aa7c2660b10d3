namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows what main tasks lead to: heroes and a higher rank.</summary>
public sealed class TaskMainRewardPanelService : WindowService<TaskMainRewardPanel>
{
    protected override void OnPanel(TaskMainRewardPanel panel)
    {
        panel.On<string>(TaskMainRewardPanel.OnHeroClickEvent, static hero =>
        {
            if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(hero) is { } card)
                API.UIService.Open<NewHeroCardInfoPanelSvr>(
                    new NewHeroCardInfoPanelSvr.Arguments(
                        new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0),
                        HeroCardPhoto.Type.NPCCARD
                    )
                );
        });
        panel.On(TaskMainRewardPanel.OnNobilityClickEvent, static () => API.UIService.Open<NobilityPanelService>());
        panel.On(TaskMainRewardPanel.OnClickGoToBtnEvent, static () =>
            API.UIService.Open<TaskPanelService>(VarStores.Of(0))
        );
    }
}
