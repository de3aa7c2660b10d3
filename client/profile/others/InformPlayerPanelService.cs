namespace Ordovan.GameLogic.Service;

/// <summary>The window for reporting a player's misbehaviour to the server's staff.</summary>
public sealed class InformPlayerPanelService : WindowService<InformPlayerPanel>
{
    string StrPalyerName = "";
    string BaseInform = "";

    /// <summary>Reads the player's name and the text that they wrote.</summary>
    protected override void OnStart(VarStore? varStore) =>
        (StrPalyerName, BaseInform) =
            varStore?.GetCount() > 1 ? (varStore.GetWideStr(0), varStore.GetWideStr(1)) : ("", "");

    protected override void OnPanel(InformPlayerPanel panel) =>
        panel.On(InformPlayerPanel.INFORMPLAYER, OnInformPlayer);

    void OnInformPlayer(VarStore report)
    {
        if (StrPalyerName.Length == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("InformPlayer009"));
            return;
        }
        var reason = report.GetInt(0);
        var text = report.GetWideStr(1);
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("InformPlayer010", StrPalyerName), MessageBoxType.OK_CANCEL, _ =>
            OnSuerInForm(reason, text)
        );
    }

    void OnSuerInForm(int reason, string text)
    {
        if (
            !Helper.Net.Send(
                ComplaintOrders.GMCC_ACCUSE,
                new WideText(StrPalyerName),
                reason,
                new WideText(text),
                new WideText(BaseInform)
            )
        )
            return;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("InformPlayer_Sent"));
        API.UIService.Close(this);
    }
}
