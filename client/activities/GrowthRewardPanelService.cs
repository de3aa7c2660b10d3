namespace Ordovan.GameLogic.Service;

/// <summary>The window that leads to the long-term activities in which players earn heroes.</summary>
public sealed class GrowthRewardPanelService : WindowService<GrowthRewardPanel>
{
    const int ExploitTalk = 20101, ArenaTalk = 20001, OfTheBook = 3;

    protected override void OnPanel(GrowthRewardPanel panel)
    {
        panel.AddEventListener(GrowthRewardPanel.OnTaskBtnClickEvent, _ => API.UIService.Open<TaskMainRewardPanelService>());
        panel.AddEventListener(GrowthRewardPanel.OnArmyCntBtnClickEvent, _ => API.UIService.Open<ArmyCntActivityService>());
        panel.AddEventListener(GrowthRewardPanel.OnChallengeBtnClickEvent, _ => API.UIService.Open<HeroChallengeRewardPanelService>());
        panel.AddEventListener(GrowthRewardPanel.OnExploitBtnClickEvent, _ => Talk(ExploitTalk, "UI_ShopMeritorious_Title"));
        panel.AddEventListener(GrowthRewardPanel.OnBattleArenaBtnClickEvent, _ => Talk(ArenaTalk, "UI_ShopAthletics_Title"));
        panel.On(GrowthRewardPanel.OntTaskClickEvent, data =>
        {
            if (API.Serial.GetSerializer<HeroSerializer>()?.GetHeroInfoByHeroId(data.GetString(0)) is { } card)
                API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0), OfTheBook));
        });
    }

    /// <summary>Opens the dialogue with a merchant, which leads to the merchant's shop.</summary>
    static void Talk(int dialogue, string shop) => API.UIService.Open<CDialogPanelService>(VarStores.Of(new CDialogDataFromOuter(dialogue, shop, null, null)));
}
