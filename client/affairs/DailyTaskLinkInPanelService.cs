namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that tells the player that people in the city are waiting, and offers to go there. The daily tasks open
/// this window by its name.
/// </summary>
public sealed class DailyTaskLinkInPanelService : WindowService<DailyTaskLinkInPanel>
{
    protected override void OnPanel(DailyTaskLinkInPanel panel) =>
        panel.On(DailyTaskLinkInPanel.OnGoBtnClickEvent, () =>
        {
            API.UIService.Close<OperationActivityService>();
            API.UIService.Close(this);
            if (MainCitySceneService.Shown?.bMainCity != true)
                API.GoToTools.GoToBuilding();
        });
}
