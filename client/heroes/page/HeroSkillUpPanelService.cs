namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window about a hero's skill, where the player can raise it.</summary>
public sealed class HeroSkillUpPanelService : WindowService<HeroSkillUpPanel>
{
    /// <summary>The hero whose skill is shown.</summary>
    /// <param name="From">The place where the player opened the window.</param>
    public sealed record Arguments(General Hero, HeroCardPhoto.Type From = HeroCardPhoto.Type.HERO_CARD_INFO);

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());

    protected override void OnPanel(HeroSkillUpPanel panel) =>
        panel.On<General>(HeroSkillUpPanel.CLICK_LEVEL_UP, hero => Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_SKILL_UP,
                new RaiseSkill
                {
                    Hero = hero.strUID,
                    Skill = Tolerant.Int(HeroManager.GetSkill(hero).Skill?.ID),
                    Card = panel.MaterialId,
                    CardCount = panel.Count,
                }
            ));
}
