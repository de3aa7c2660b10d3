using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>Shows what a hero's skill does, and trains it.</summary>
public sealed class HeroSkillUpPanelService : WindowService<HeroSkillUpPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSkillUpPanel panel) => panel.On<General>(HeroSkillUpPanel.CLICK_LEVEL_UP, hero =>
        Helper.Net.Send(HeroOrders.CS_SUB_MSG_SKILL_UP, hero.strUID, Tolerant.Int(HeroManager.SkillOf(hero).Skill?.ID), panel.MaterialId, panel.Count));
}
