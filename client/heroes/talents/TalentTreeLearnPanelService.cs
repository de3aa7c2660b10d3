using static Ordovan.GameLogic.Service.HeroTalentTreePanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for teaching a hero a talent from a book. The arguments are the hero and the index of the slot.
/// </summary>
public sealed class TalentTreeLearnPanelService : WindowService<TalentTreeLearnPanel>
{
    protected override void OnStart(VarStore? varStore) => FollowHero(() => Shown?.Hero, () => Shown?.Refresh());

    protected override void OnPanel(TalentTreeLearnPanel panel) =>
        panel.On(TalentTreeLearnPanel.ON_CLICK_FREE_LEARN, about =>
        {
            Helper.Net.Send(
                TalentBookOrders.CS_TALENT_BOOK_LEARN,
                about.GetString(0),
                about.GetInt(1),
                about.GetString(2)
            );
            API.UIService.Close(this);
        });
}
