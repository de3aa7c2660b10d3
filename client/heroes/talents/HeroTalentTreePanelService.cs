namespace Ordovan.GameLogic.Service;

/// <summary>The talents of the hero that it is started with; a second argument names the tree to begin with.</summary>
public sealed class HeroTalentTreePanelService : WindowService<HeroTalentTreePanel>
{
    /// <summary>What is asked of the server, and what it answers: the same numbers.</summary>
    const int LevelUpPoint = 0, ClearAllTree = 1;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.Refresh());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_TALENT_TREE, OnTalentTreeInfoHandler);
    }

    protected override void OnPanel(HeroTalentTreePanel panel)
    {
        panel.On(HeroTalentTreePanel.ON_CLICK_UPGRADE, static about => Send(LevelUpPoint, about.GetString(0), about.GetInt(1), about.GetInt(2)));
        panel.On(HeroTalentTreePanel.ON_CLEAR_TREE, static about => Send(ClearAllTree, about.GetString(0)));
    }

    static void Send(params ReadOnlySpan<object?> request) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_TALENT_TREE, VarStores.Of(request));

    void OnTalentTreeInfoHandler(VarStore args)
    {
        if (args.GetInt(2) == LevelUpPoint) API.Sound.PlayUIAudio("UI_HeroTalentLvlUp");
        Shown?.Refresh();
    }
}
