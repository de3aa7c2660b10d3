/*
 * Refreshes the open panel when hero data changes and turns its learn event into an order, then
 * closes the window without waiting for an answer.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The service for choosing or changing a hero's profession. The argument is the hero.</summary>
public sealed class AssistLearnPanelService : WindowService<UI.AssistLearnPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(UI.AssistLearnPanel panel) =>
        panel.On<General>(UI.AssistLearnPanel.ON_LEARN_ASSIST_JOB, hero =>
        {
            // The hero's current profession decides the message, while the order carries the one
            // selected in the panel.
            Helper.Net.Send(
                hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE
                    ? ClientMsgDefine.CLIENT_CUSTOMMSG_SELECT_ASSIST
                    : ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_JOB,
                new LearnProfession { HeroSlot = hero.objIndex, Profession = panel.Profession }
            );
            API.UIService.Close(this);
        });
}
