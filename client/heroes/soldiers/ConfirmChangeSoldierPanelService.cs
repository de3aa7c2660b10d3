namespace Ordovan.GameLogic.Service;

/// <summary>
/// The question whether a hero is to lead new soldiers in place of others. The arguments are the hero, the old
/// soldiers, the new ones, and the level that would be lost. The new soldiers are already paid for, so the player is
/// asked again after just closing the window.
/// </summary>
public sealed class ConfirmChangeSoldierPanelService : WindowService<ConfirmChangeSoldierPanel>
{
    protected override void OnPanel(ConfirmChangeSoldierPanel panel) =>
        panel.On(ConfirmChangeSoldierPanel.Decided, data =>
        {
            if (data.GetObject(0) is General hero)
                API.DataService.Running<HeroSoldierDataService>()?.AnswerOffer(hero, data.GetInt(1));
            API.UIService.Close(this);
        });
}
