/*
 * Forwards three private names to chosenPage, ShowPage and OnPayouts and keeps no state itself.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial class WelfarePanelService
{
    WelfarePanel.SubPanel mChooseToggleIndex => (WelfarePanel.SubPanel)chosenPage;

    void DelaySetChooseToggleIndex() => ShowPage();

    void OnServerCustomLoginReward(PayoutList payouts) => OnPayouts(payouts);
}
