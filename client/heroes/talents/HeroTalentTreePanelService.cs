namespace Ordovan.GameLogic.Service;

/// <summary>The talents of the hero that it is started with; a second argument names the tree to begin with.</summary>
public sealed class HeroTalentTreePanelService : WindowService<HeroTalentTreePanel>
{
    /// <summary>What is asked of the server, and what it answers: the same numbers.</summary>
    const int LevelUpPoint = 0;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE, OnAnswer);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_BOOK, OnAnswer);
    }

    protected override void OnPanel(HeroTalentTreePanel panel)
    {
        panel.On(HeroTalentTreePanel.ON_CLICK_UPGRADE, static about => Helper.Net.Send(TalentOrders.CS_SUB_MSG_LEVEL_UP_POINT, about.GetString(0), about.GetInt(1), about.GetInt(2)));
        panel.On(HeroTalentTreePanel.ON_CLEAR_TREE, static about => Helper.Net.Send(TalentOrders.CS_SUB_MSG_CLEAR_ALL_TREE, about.GetString(0)));
        panel.On(HeroTalentTreePanel.ON_CLICK_FREE_TALENT_ITEM, static about => API.UIService.Open<TalentTreeLearnPanelService>(about));
        panel.On(HeroTalentTreePanel.ON_FORGET_FREE_TREE, static about => Helper.Net.Send(TalentBookOrders.CS_TALENT_BOOK_FORGET, about.GetString(0), about.GetInt(1)));
    }

    void OnAnswer(VarStore args)
    {
        // The same number for a point and for a book
        Shown?.Refresh();
        if (args.GetInt(2) != LevelUpPoint) return;
        API.Sound.PlayUIAudio("UI_HeroTalentLvlUp");
        Shown?.Celebrate();
    }
}
