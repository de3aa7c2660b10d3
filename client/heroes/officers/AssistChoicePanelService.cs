namespace Ordovan.GameLogic.Service;

/// <summary>The service for appointing an officer.</summary>
public sealed class AssistChoicePanelService : WindowService<UI.AssistChoicePanel>
{
    /// <summary>The number of the office to fill.</summary>
    public sealed record Arguments(int Office);

    protected override void OnStart(VarStore? varStore)
    {
        API.DataService.Running<HeroAssistDataService>()?.QueryAllHeroAJRecordData();
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.AssistEvent_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(UI.AssistChoicePanel panel) =>
        panel.On<General>(UI.AssistChoicePanel.ON_CLICK_HIRE, hero =>
        {
            Helper.Net.Send(
                ClientMsgDefine.CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE,
                new AppointOfficer
                {
                    HeroIndex = hero.objIndex,
                    Office = panel.Post,
                    Job = hero.AssistJob,
                }
            );
            API.UIService.Close(this);
        });
}
