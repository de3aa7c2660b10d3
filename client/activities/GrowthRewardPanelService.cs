namespace Ordovan.GameLogic.Service;

/// <summary>The window that leads to the long-term activities in which players earn heroes.</summary>
public sealed class GrowthRewardPanelService : WindowService<GrowthRewardPanel>
{
    const int ExploitDialogue = 20101;
    const int ArenaDialogue = 20001;

    protected override void OnPanel(GrowthRewardPanel panel)
    {
        panel.On(GrowthRewardPanel.OnTaskBtnClickEvent, () => API.UIService.Open<TaskMainRewardPanelService>());
        panel.On(GrowthRewardPanel.OnArmyCntBtnClickEvent, () => API.UIService.Open<ArmyCntActivityService>());
        panel.On(GrowthRewardPanel.OnChallengeBtnClickEvent, () =>
            API.UIService.Open<HeroChallengeRewardPanelService>()
        );
        panel.On(GrowthRewardPanel.OnExploitBtnClickEvent, () => Talk(ExploitDialogue, "UI_ShopMeritorious_Title"));
        panel.On(GrowthRewardPanel.OnBattleArenaBtnClickEvent, () => Talk(ArenaDialogue, "UI_ShopAthletics_Title"));
        panel.On<string>(GrowthRewardPanel.OntTaskClickEvent, static hero =>
        {
            if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(hero) is { } card)
                API.UIService.Open<NewHeroCardInfoPanelSvr>(
                    new NewHeroCardInfoPanelSvr.Arguments(
                        new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0),
                        HeroCardPhoto.Type.NPCCARD
                    )
                );
        });
    }

    /// <summary>Opens the dialogue with a merchant, which leads to the merchant's shop.</summary>
    static void Talk(int dialogue, string shop) =>
        API.UIService.Open<CDialogPanelService>(VarStores.Of(new CDialogDataFromOuter(dialogue, shop, null, null)));
}
