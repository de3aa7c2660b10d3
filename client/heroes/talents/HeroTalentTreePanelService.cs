namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for a hero's talents. The arguments are the hero and, optionally, the tree to begin with.
/// </summary>
public sealed class HeroTalentTreePanelService : WindowService<HeroTalentTreePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        FollowHero(() => Shown?.Hero, () => Shown?.Refresh());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE, _ => Shown?.Refresh());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_BOOK, _ => Shown?.Refresh());
        Receive(TalentAnswers.SC_SUB_MSG_LEVEL_UP_POINT, _ => Celebrate());
        Receive(TalentBookAnswers.SC_TALENT_BOOK_LEARN, _ => Celebrate());
    }

    protected override void OnPanel(HeroTalentTreePanel panel)
    {
        panel.On(HeroTalentTreePanel.ON_CLICK_UPGRADE, static about =>
            Helper.Net.Send(
                TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT,
                about.GetString(0),
                about.GetInt(1),
                about.GetInt(2)
            )
        );
        panel.On(HeroTalentTreePanel.ON_CLEAR_TREE, static about =>
            Helper.Net.Send(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, about.GetString(0))
        );
        panel.On(HeroTalentTreePanel.ON_CLICK_FREE_TALENT_ITEM, static about =>
            API.UIService.Open<TalentTreeLearnPanelService>(about)
        );
        panel.On(HeroTalentTreePanel.ON_FORGET_FREE_TREE, static about =>
            Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_FORGET, about.GetString(0), about.GetInt(1))
        );
    }

    void Celebrate()
    {
        API.Sound.PlayUIAudio("UI_HeroTalentLvlUp");
        Shown?.Celebrate();
    }
}
