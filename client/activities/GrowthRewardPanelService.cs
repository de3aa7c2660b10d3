/*
 * Routes each event that the panel raises to another window or to a merchant's conversation, and
 * keeps no state of its own.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window that leads to the long-term activities in which players earn heroes.</summary>
public sealed class GrowthRewardPanelService : WindowService<GrowthRewardPanel>
{
    protected override void OnPanel(GrowthRewardPanel panel)
    {
        panel.On(GrowthRewardPanel.OnTaskBtnClickEvent, () => API.UIService.Open<TaskMainRewardPanelService>());
        panel.On(GrowthRewardPanel.OnArmyCntBtnClickEvent, () => API.UIService.Open<ArmyCntActivityService>());
        panel.On(GrowthRewardPanel.OnChallengeBtnClickEvent, () =>
            API.UIService.Open<HeroChallengeRewardPanelService>()
        );
        panel.On(GrowthRewardPanel.OnExploitBtnClickEvent, ExploitShopPanelService.OpenDialogue);
        panel.On(GrowthRewardPanel.OnBattleArenaBtnClickEvent, ArenaWindows.OpenShop);
        // The event carries the id that the clicked card holds, which is still an empty string if
        // the card has never found its hero in the table.
        panel.On<string>(GrowthRewardPanel.OntTaskClickEvent, NewHeroCardInfoPanelSvr.OpenPreview);
    }
}
