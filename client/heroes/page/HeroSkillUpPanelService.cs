using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window about a hero's skill, where the player can train it.</summary>
public sealed class HeroSkillUpPanelService : WindowService<HeroSkillUpPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSkillUpPanel panel) =>
        panel.On<General>(HeroSkillUpPanel.CLICK_LEVEL_UP, hero =>
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_SKILL_UP,
                hero.strUID,
                Tolerant.Int(HeroManager.SkillOf(hero).Skill?.ID),
                panel.MaterialId,
                panel.Count
            )
        );
}
