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
        panel.On<int>(AssistInteractPanel.OFFICER_CHOICE, static office =>
            API.UIService.Open<AssistChoicePanelService>(new AssistChoicePanelService.Arguments(office))
        );
        panel.On<int, int>(AssistInteractPanel.RELIEVE, static (hero, office) =>
            Helper.Net.Send(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
                new RelieveOfficer { HeroIndex = hero, Office = office }
            )
        );
        panel.On<int, int>(AssistInterCell.ONCLICK_ASSISTINTER, static (hero, work) =>
            Helper.Net.Send(
                ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT,
                new BeginOfficerWork { HeroIndex = hero, Work = work }
            )
        );
        panel.On<int>(AssistInteractPanel.TAKE_GIFT, static hero =>
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, hero)
        );
    }

    void Refresh() => Shown?.Refresh(posts.Data);
}
