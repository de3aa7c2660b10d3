namespace Ordovan.GameLogic.Service;

/// <summary>
/// The officers of the city: appointing and dismissing them, giving them tasks, and collecting what they bring.
/// </summary>
public sealed class AssistInteractPanelService : WindowService<AssistInteractPanel>
{
    readonly HeroOfficerRecord posts = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(posts, Refresh);
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Refresh());
        Listen(EventDefine.CapitalRecord_Change, _ => Refresh());
        Follow(RolePropertyManager.CITYBOOM, Refresh);
        Follow(RolePropertyManager.CITYSTABLE, Refresh);
    }

    protected override void OnPanel(AssistInteractPanel panel)
    {
        panel.On(AssistInteractPanel.AFTER_SHOW_PANEL, _ => Refresh());
        panel.On(AssistInteractPanel.OFFICER_CHOICE, static post => API.UIService.Open<AssistChoicePanelService>(post));
        panel.On(AssistInteractPanel.RELIEVE, static about =>
            Send(ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE, about)
        );
        panel.On(AssistInterCell.ONCLICK_ASSISTINTER, static about =>
            Send(ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT, about)
        );
        panel.On(AssistInteractPanel.TAKE_GIFT, static about =>
            Send(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, about)
        );
    }

    void Refresh() => Shown?.Refresh(posts.Data);

    static void Send(int what, VarStore about) => Helper.Net.SendCustom(what, about);
}
