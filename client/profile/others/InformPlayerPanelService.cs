namespace Ordovan.GameLogic.Service;

/// <summary>The window in which the player reports another player's misbehaviour to the server's staff.</summary>
public sealed class InformPlayerPanelService : WindowService<InformPlayerPanel>
{
    /// <summary>The player to report.</summary>
    /// <param name="Player">The name of the reported player.</param>
    /// <param name="Written">The text that the report is about, or empty if it isn't about a text.</param>
    public sealed record Arguments(string Player, string Written);

    string StrPalyerName = "";

    /// <summary>The text that the reported player has written.</summary>
    string BaseInform = "";

    protected override void OnStart(VarStore? varStore)
    {
        var arguments = varStore?.Get<Arguments>();
        StrPalyerName = arguments?.Player ?? "";
        BaseInform = arguments?.Written ?? "";
    }

    protected override void OnPanel(InformPlayerPanel panel) =>
        panel.On<int, string>(InformPlayerPanel.INFORMPLAYER, OnInformPlayer);

    /// <summary>Asks the player to confirm the report.</summary>
    void OnInformPlayer(int reason, string explanation)
    {
        if (StrPalyerName.Length == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("InformPlayer009")); // "Who do you want to report?"
            return;
        }
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("InformPlayer010", StrPalyerName), // "Report {0}?"
            MessageBoxType.OK_CANCEL,
            _ => OnSuerInForm(reason, explanation),
            titleContent: "UIFunc_Report"
        );
    }

    /// <summary>Sends the report about the other player, and closes the window.</summary>
    void OnSuerInForm(int reason, string explanation)
    {
        var complaint = new Complaint
        {
            Player = StrPalyerName,
            Reason = reason,
            Explanation = explanation,
            Written = BaseInform,
        };
        if (!Helper.Net.Send(ComplaintOrders.GMCC_ACCUSE, complaint))
            return;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("InformPlayer_Sent"));
        API.UIService.Close(this);
    }
}
