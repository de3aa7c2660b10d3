namespace Ordovan.GameLogic.Service;

/// <summary>
/// The page of one hero. The arguments are the hero, where the page was opened from, the heroes to step through (by
/// default all of the player's), and whether to open the items for levelling up at once.
/// </summary>
public sealed class NewHeroCardInfoPanelSvr : WindowService<NewHeroCardInfoPanel>
{
    public const int Own = 0;
    public const int OfTheBook = 2;

    /// <summary>The soldiers that the player wants to replace.</summary>
    public SoldierLvTypeInfo? toSwitchSoldierInfo { get; set; }

    /// <summary>Opens the page of one of the player's heroes, with the items for levelling up.</summary>
    public static void Teach(General hero) =>
        API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(hero, Own, null, true));

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        // Refresh here, too: soldiers that the hero knows but doesn't lead aren't part of the hero's data.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, args =>
        {
            Shown?.Refresh();
            if (Shown?.Hero is { } hero)
                SoldierLearnPanelService.OnAnswer(hero, toSwitchSoldierInfo, args);
        });
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.Refresh());
        // The red points depend on the player's money.
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.Refresh());
        Listen(EventDefine.HeroBond_Change, _ => Shown?.Refresh());
        // Resources change every minute, but only levelling up depends on them.
        Listen(EventDefine.ResourceRecord_Change, _ =>
        {
            if (Shown is { IsGrowing: true } panel)
                panel.Refresh();
        });
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.Refresh());
    }

    protected override void OnPanel(NewHeroCardInfoPanel panel)
    {
        panel.On<General>(NewHeroCardInfoPanel.HERO_LOCK, static hero =>
        {
            Helper.Net.Send(HeroOrders.CS_SUB_MSG_CHANGE_LOCK_STATE, hero.strUID);
            API.CommonUI.ShowSystemText(
                API.Text.GetUIString(
                    hero.ProtectState == 0 ? "Hero_Locked" : "Hero_Unlocked",
                    API.Text.GetNameString(hero.strID)
                )
            );
        });
        panel.On<General>(NewHeroCardInfoPanel.HERO_RESET, Reset);
        panel.On<General>(NewHeroCardInfoPanel.HERO_ADVANCE, static hero =>
            API.UIService.Open<HeroCardAdvancePanelService>(VarStores.Of(hero))
        );
        panel.On<General>(NewHeroCardInfoPanel.FORMATION_CLICK, static hero =>
            API.UIService.Open<NewHeroFormationInfoPanelService>(VarStores.Of(hero))
        );
        panel.On<General>(NewHeroCardInfoPanel.ASSIST, static hero =>
        {
            if (hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE)
                API.UIService.Open<AssistLearnPanelService>(VarStores.Of(hero));
            else
                API.UIService.Open<AssistInfoPanelService>(
                    VarStores.Of((int)AssistInfoPanelService.ShowType.Info, hero)
                );
        });
        panel.On<General>(NewHeroCardInfoPanel.TALENTTREE, static hero =>
            API.UIService.Open<HeroTalentTreePanelService>(
                VarStores.Of(
                    hero,
                    API.DataService.Running<HeroTalentDataService>()?.GetTalentTreeIDByMaxNodeCount(hero.objIndex) ?? 1
                )
            )
        );
        panel.On(NewHeroCardInfoPanel.CLICK_HERO_PROP_ICON, static about =>
            API.UIService.Open<HeroPropDetailService>(about)
        );
        panel.On(NewHeroCardInfoPanel.SOLDIER_UPGRADE, static about =>
            API.UIService.Open<HeroSoldierUpgradePanelService>(about)
        );
        panel.On(NewHeroCardInfoPanel.SOLDIER_CHANGE, static about =>
            API.UIService.Open<HeroSoldierChangePanelService>(about)
        );
        panel.On(NewHeroCardInfoPanel.SOLDIER_UNLOCK, static about =>
            API.UIService.Open<HeroSoldierUnLockPanelService>(about)
        );
        panel.On(NewHeroCardInfoPanel.SOLDIER_SHOWINFO, about =>
            API.UIService.Open<HeroSoldierInfoPanelService>(
                VarStores.Of(about.GetInt(1), about.GetObject(0), panel.FromType)
            )
        );
        panel.On<General>(NewHeroCardInfoPanel.SKILL_UP, hero =>
            API.UIService.Open<HeroSkillUpPanelService>(VarStores.Of(hero, panel.FromType))
        );
    }

    /// <summary>
    /// Resets a hero after the player has confirmed it. The question says how much experience comes back. Busy heroes
    /// can't be reset.
    /// </summary>
    public static void Reset(General hero)
    {
        const int growth = 3;
        if (GeneralInfoService.HeldBy(hero) is { } held)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("aj_hero_busy2") + " (" + held + ")");
            return;
        }
        var learned = (Tables.Get<HeroLevelSerializer>()?.GetHeroLeveUP(hero.nLevel - 1, 1) ?? 0) + hero.lExp;
        // The experience comes back as books. What doesn't fill a whole book is lost.
        if (Tables.Get<CardExpSerializer>()?.mArrays is { Length: > 0 } books)
            learned -= learned % books.Min(static book => book.Exp);
        Spending.Ask(
            API.Text.GetUIString("Hero_ResetAsk", API.Text.GetNameString(hero.strID), learned),
            () => API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(hero.strUID)?.nLevel,
            () => Helper.Net.Send(HeroOrders.CS_SUB_MSG_CHANGE_RESET_HERO, hero.strUID, growth)
        );
    }
}
