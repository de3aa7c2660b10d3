namespace Ordovan.GameLogic.Service;

/// <summary>The page of one hero.</summary>
public sealed class NewHeroCardInfoPanelSvr : WindowService<NewHeroCardInfoPanel>
{
    /// <summary>The hero to show.</summary>
    /// <param name="From">The place where the player opened the page. The player can improve the hero only with the
    /// default value.</param>
    /// <param name="Heroes">The heroes to step through. If null, these are all of the player's, or none in a
    /// preview.</param>
    /// <param name="OpensLevelUp">Whether to open the items for levelling up immediately.</param>
    public sealed record Arguments(
        General Hero,
        HeroCardPhoto.Type From = HeroCardPhoto.Type.HERO_CARD_INFO,
        List<General>? Heroes = null,
        bool OpensLevelUp = false
    );

    /// <summary>The soldiers that the player wants the hero to give up for new ones, or null.</summary>
    public SoldierLvTypeInfo? toSwitchSoldierInfo { get; set; }

    /// <summary>Opens the page of one of the player's heroes.</summary>
    /// <param name="heroes">The heroes to step through. If null, these are all of the player's.</param>
    public static void OpenFor(General hero, List<General>? heroes = null) =>
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new Arguments(hero, Heroes: heroes));

    /// <summary>Opens the page of one of the player's heroes, with the items for levelling up.</summary>
    public static void OpenLevelUp(General hero) =>
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new Arguments(hero, OpensLevelUp: true));

    /// <summary>Opens a preview of any hero, where the player can't improve anything.</summary>
    public static void OpenPreview(General hero) =>
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new Arguments(hero, HeroCardPhoto.Type.NPCCARD));

    /// <summary>Opens a preview of any hero at level 1.</summary>
    public static void OpenPreview(string heroId)
    {
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(heroId) is { } card)
            OpenPreview(new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0));
    }

    protected override void OnStart(VarStore? varStore)
    {
        // The page's red points depend on the hero, on the player's cards, money and bonds, and on the era.
        ListenToAll(
            () => Shown?.Refresh(),
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.MaterialInfoDataView_Change,
            EventDefine.CapitalRecord_Change,
            EventDefine.HeroBond_Change,
            EventDefine.OnWorldTrendChange
        );
        // Refresh here, too: soldiers that the hero knows but doesn't lead aren't part of the hero's data.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, () => Shown?.Refresh());
        Receive<OfferedSoldiers>(HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE, offer =>
        {
            if (Shown?.Hero is { } hero)
                SoldierLearnPanelService.AskAboutOffer(hero, toSwitchSoldierInfo, offer);
        });
        // Resources change every minute, but only levelling up depends on them.
        Listen(EventDefine.ResourceRecord_Change, _ =>
        {
            if (Shown is { IsLevelUpOpen: true } panel)
                panel.Refresh();
        });
    }

    protected override void OnPanel(NewHeroCardInfoPanel panel)
    {
        panel.On<General>(NewHeroCardInfoPanel.HERO_LOCK, ToggleLock);
        panel.On<General>(NewHeroCardInfoPanel.HERO_RESET, Reset);
        panel.On<General>(NewHeroCardInfoPanel.HERO_ADVANCE, static hero =>
            API.UIService.Open<HeroCardAdvancePanelService>(hero)
        );
        panel.On<General>(NewHeroCardInfoPanel.FORMATION_CLICK, static hero =>
            API.UIService.Open<NewHeroFormationInfoPanelService>(hero)
        );
        panel.On<General>(NewHeroCardInfoPanel.ASSIST, OpenProfession);
        panel.On<General>(NewHeroCardInfoPanel.TALENTTREE, OpenTalents);
        panel.On<HeroPropDetailService.Arguments>(NewHeroCardInfoPanel.CLICK_HERO_PROP_ICON, static value =>
            API.UIService.Open<HeroPropDetailService>(value)
        );
        panel.On<SoldiersOfHero>(NewHeroCardInfoPanel.SOLDIER_UPGRADE, static soldiers =>
            API.UIService.Open<HeroSoldierUpgradePanelService>(soldiers)
        );
        panel.On<SoldiersOfHero>(NewHeroCardInfoPanel.SOLDIER_CHANGE, static soldiers =>
            API.UIService.Open<HeroSoldierChangePanelService>(soldiers)
        );
        panel.On<SoldiersOfHero>(NewHeroCardInfoPanel.SOLDIER_UNLOCK, static soldiers =>
            API.UIService.Open<HeroSoldierUnLockPanelService>(soldiers)
        );
        panel.On<SoldiersOfHero>(NewHeroCardInfoPanel.SOLDIER_SHOWINFO, soldiers =>
            API.UIService.Open<HeroSoldierInfoPanelService>(
                new HeroSoldierInfoPanelService.Arguments(soldiers.Soldiers, soldiers.Hero, panel.FromType)
            )
        );
        panel.On<General>(NewHeroCardInfoPanel.SKILL_UP, hero =>
            API.UIService.Open<HeroSkillUpPanelService>(new HeroSkillUpPanelService.Arguments(hero, panel.FromType))
        );
    }

    /// <summary>Locks the hero, so that they can't be given away by mistake, or unlocks them.</summary>
    static void ToggleLock(General hero)
    {
        Helper.Net.Send(HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, hero.strUID);
        API.CommonUI.ShowSystemText(
            API.Text.GetUIString(hero.IsLocked ? "Hero_Unlocked" : "Hero_Locked", API.Text.GetNameString(hero.strID))
        );
    }

    static void OpenProfession(General hero)
    {
        if (hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE)
            API.UIService.Open<AssistLearnPanelService>(hero);
        else
            API.UIService.Open<AssistInfoPanelService>(new AssistInfoPanelService.Arguments(hero));
    }

    /// <summary>Opens the hero's talents at the tree in which the hero has got furthest.</summary>
    static void OpenTalents(General hero)
    {
        var talents = API.DataService.Running<HeroTalentDataService>();
        var tree = talents?.GetTalentTreeIDByMaxNodeCount(hero.objIndex) ?? HeroTalentTreePanel.TREE01;
        API.UIService.Open<HeroTalentTreePanelService>(new HeroTalentTreePanelService.Arguments(hero, tree));
    }

    /// <summary>
    /// Resets a hero after the player has confirmed it. The question says how much experience comes back. Busy heroes
    /// can't be reset.
    /// </summary>
    public static void Reset(General hero)
    {
        if (GeneralInfoService.GetDutyText(hero) is { } activity)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(HeroDuties.Busy) + " (" + activity + ")");
            return;
        }
        var experience =
            (Tables.Get<HeroLevelSerializer>()?.GetHeroLeveUP(hero.nLevel - 1, curLevel: 1) ?? 0) + hero.lExp;
        // The experience comes back as cards. What doesn't fill a whole card is lost.
        if (Tables.Get<CardExpSerializer>()?.mArrays is { Length: > 0 } cards)
            experience -= experience % cards.Min(static card => card.Exp);
        SingleRequest.Ask(
            "HeroCardInfoPanel_Reset",
            API.Text.GetUIString("Hero_ResetAsk", API.Text.GetNameString(hero.strID), experience),
            () => GeneralInfoService.FindByUID(hero.strUID)?.nLevel,
            () => Helper.Net.Send(HeroOrders.CS_SUB_MSG_CHANGE_RESET_HERO, new ResetHero { Hero = hero.strUID })
        );
    }
}
