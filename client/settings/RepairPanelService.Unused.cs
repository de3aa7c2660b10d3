namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the window in which players can start repairs themselves, for example of outdated data about the land.
/// They find the same list in the settings, see <see cref="SystemSettingPanel"/>.
/// </summary>
public sealed class RepairPanelService : WindowService<RepairPanel>
{
    protected override void OnPanel(RepairPanel panel) =>
        panel.On<DAutoRepairInfo>(RepairPanelCell.OnRepair, row => Repairs.Ask(row, () => API.UIService.Close(this)));
}
