/*
 * Connects the officer choice window to the game data and the server: it refreshes the list when
 * heroes or officers' work change, and turns the player's choice into a request to appoint the
 * hero.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for choosing an officer for a post.</summary>
public sealed class AssistChoicePanelService : WindowService<UI.AssistChoicePanel>
{
    /// <summary>The post to fill.</summary>
    public sealed record Arguments(HeroAssistDef.OfficerType Post);

    protected override void OnStart(VarStore? varStore)
    {
        API.DataService.Running<HeroAssistDataService>()?.QueryAllHeroAJRecordData();
        // Shown can be null when an event arrives, and the refresh is then skipped.
        ListenToAll(() => Shown?.Refresh(), EventDefine.GeneralInfoDataView_Change, EventDefine.AssistEvent_Change);
    }

    protected override void OnPanel(UI.AssistChoicePanel panel) =>
        panel.On<General>(UI.AssistChoicePanel.ON_CLICK_HIRE, hero =>
        {
            Helper.Net.Send(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE,
                new AppointOfficer
                {
                    HeroSlot = hero.objIndex,
                    Post = panel.Post,
                    Profession = hero.AssistJob,
                }
            );
            // Closes right after sending, without waiting for the server's answer.
            API.UIService.Close(this);
        });
}
