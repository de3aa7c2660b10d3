namespace Ordovan.GameLogic.Service;

/// <summary>Tells the player that people of his city wait for him, and takes him back to it. The day's work opens it by its name.</summary>
public sealed class DailyTaskLinkInPanelService : WindowService<DailyTaskLinkInPanel>
{
    protected override void OnPanel(DailyTaskLinkInPanel panel) => panel.AddEventListener(DailyTaskLinkInPanel.OnGoBtnClickEvent, _ =>
    {
        API.UIService.Close<OperationActivityService>();
        API.UIService.Close(this);
        if (MainCitySceneService.Shown?.bMainCity != true) API.GoToTools.GoToBuilding();
    });
}
