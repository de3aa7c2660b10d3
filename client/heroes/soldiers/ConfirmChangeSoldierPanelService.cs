namespace Ordovan.GameLogic.Service;

/// <summary>
/// Soldiers that a hero may lead in place of others. The arguments are the hero, both kinds, and the level that is lost. They are paid
/// for, so who just closes the window is asked again.
/// </summary>
public sealed class ConfirmChangeSoldierPanelService : WindowService<ConfirmChangeSoldierPanel>
{
    protected override void OnPanel(ConfirmChangeSoldierPanel panel) => panel.On(ConfirmChangeSoldierPanel.Decided, data =>
    {
        if (data.GetObject(0) is General hero) API.DataService.Running<HeroSoldierDataService>()?.Decide(hero, data.GetInt(1));
        API.UIService.Close(this);
    });
}
