namespace Ordovan.GameLogic.Service;

/// <summary>
/// The question whether a hero is to lead the random soldiers from <see cref="SoldierLearnPanelService"/> in place of
/// others. They are already paid for, so the offer stays open if the player closes the window without an answer.
/// </summary>
public sealed class ConfirmChangeSoldierPanelService : WindowService<ConfirmChangeSoldierPanel>
{
    /// <summary>The soldiers that the hero would give up, and those that the hero would lead instead.</summary>
    /// <param name="OldSoldiers">The soldiers that the hero would give up, as an id of the table
    /// "SoldierSubTypeLv".</param>
    /// <param name="OldLevel">The level of the old soldiers, which would be lost.</param>
    public sealed record Arguments(General Hero, int OldSoldiers, int OldLevel, int NewSoldiers);

    protected override void OnPanel(ConfirmChangeSoldierPanel panel) =>
        panel.On<General, int>(ConfirmChangeSoldierPanel.Decided, (hero, soldiers) =>
        {
            API.DataService.Running<HeroSoldierDataService>()?.AnswerOffer(hero, soldiers);
            API.UIService.Close(this);
        });
}
