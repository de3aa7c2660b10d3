namespace Ordovan.GameLogic.Service;

/// <summary>The window that shows what main tasks lead to: heroes and a higher rank.</summary>
public sealed class TaskMainRewardPanelService : WindowService<TaskMainRewardPanel>
{
    protected override void OnPanel(TaskMainRewardPanel panel)
    {
        panel.On<string>(TaskMainRewardPanel.OnHeroClickEvent, NewHeroCardInfoPanelSvr.OpenPreview);
        panel.On(TaskMainRewardPanel.OnNobilityClickEvent, static () => API.UIService.Open<NobilityPanelService>());
        panel.On(TaskMainRewardPanel.OnClickGoToBtnEvent, static () => API.UIService.Open<TaskPanelService>());
    }
}
