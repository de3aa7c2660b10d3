namespace Ordovan.GameLogic.Service;

/// <summary>The service for teaching a hero a talent from a book.</summary>
public sealed class TalentTreeLearnPanelService : WindowService<TalentTreeLearnPanel>
{
    /// <summary>The hero who is to learn a talent.</summary>
    /// <param name="Slot">The index of the hero's slot for the talent.</param>
    public sealed record Arguments(General Hero, int Slot);

    protected override void OnStart(VarStore? varStore) => FollowHero(() => Shown?.Hero, () => Shown?.Refresh());

    protected override void OnPanel(TalentTreeLearnPanel panel) =>
        panel.On<LearnTalentBook>(TalentTreeLearnPanel.ON_CLICK_FREE_LEARN, order =>
        {
            Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_LEARN, order);
            API.UIService.Close(this);
        });
}
