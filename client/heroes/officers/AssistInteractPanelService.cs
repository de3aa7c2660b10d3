namespace Ordovan.GameLogic.Service;

/// <summary>The service for the advisors' hall, where the player gives posts and work to officers.</summary>
public sealed class AssistInteractPanelService : WindowService<AssistInteractPanel>
{
    readonly HeroOfficerRecord posts = new();

    protected override void OnStart(VarStore? varStore)
    {
        Keep(posts, Refresh);
        API.DataService.Running<HeroAssistDataService>()?.QueryAllHeroAJRecordData();
        // A change of the hero also shows new offers of work, because the server sends these first. Don't listen to
        // AssistEvent_Change: each refresh reads the offers again, which raises it, so the refreshes would never end.
        ListenToAll(Refresh, EventDefine.GeneralInfoDataView_Change, EventDefine.CapitalRecord_Change);
        Follow(RolePropertyManager.CITYBOOM, Refresh);
        Follow(RolePropertyManager.CITYSTABLE, Refresh);
    }

    protected override void OnPanel(AssistInteractPanel panel)
    {
        panel.On<HeroAssistDef.OfficerType>(AssistInteractPanel.OFFICER_CHOICE, static post =>
            API.UIService.Open<AssistChoicePanelService>(new AssistChoicePanelService.Arguments(post))
        );
        panel.On<General>(AssistInteractPanel.RELIEVE, static officer =>
            Helper.Net.Send(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_RELIEVE,
                new RelieveOfficer { HeroSlot = officer.objIndex, Post = officer.CurOfficer }
            )
        );
        panel.On<AssistInterCellData>(AssistInterCell.ONCLICK_ASSISTINTER, static offer =>
            Helper.Net.Send(
                ClientMsgDefine.CLIENT_CUSTOMMSG_PROC_EVENT,
                new BeginOfficerWork { HeroSlot = offer.hero.objIndex, OfferIndex = offer.eventRow }
            )
        );
        panel.On<General>(AssistInteractPanel.TAKE_REWARD, static officer =>
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT, officer.objIndex)
        );
    }

    protected override void OnShown(AssistInteractPanel panel) => Refresh();

    void Refresh() => Shown?.Refresh(posts.Data);
}
