namespace Ordovan.GameLogic.Service;

/// <summary>The window for players without an alliance, in which they join or found one.</summary>
public sealed class CreatAlliancePanelService : WindowService<CreatAlliancePanel>
{
    /// <summary>The only page of the list of alliances.</summary>
    const int FirstPage = 0;

    protected override void OnStart(VarStore? varStore)
    {
        Receive<bool>(AllianceAnswers.SC_GUILD_CREATE_RESULT, OnCreated);
        Receive<AllianceList>(ServerMsgDefine.SERVER_CUSTOMMSG_VIRTUALREC_ADD, list =>
            Shown?.ShowStrongest([.. list.Alliances.Select(AllianceData.From)])
        );
        Receive<AllianceSearchResult>(AllianceAnswers.SC_GUILD_SEARCH_RESULT, result =>
            Shown?.ShowSearchResult([.. result.Matches.Select(AllianceData.From)])
        );
        Receive<JoinRequestAnswer>(AllianceAnswers.SC_GUILD_APPLY_RESULT, OnApplied);
        // Even if the server refuses, the request no longer exists.
        Receive<JoinRequestAnswer>(AllianceAnswers.SC_GUILD_CANCEL_APPLY, answer =>
            Shown?.UpdateAllianceData(answer.Alliance, isRequested: false)
        );
        Listen(EventDefine.CapitalRecord_Change, _ => Shown?.ShowFee());
        // The server doesn't announce new alliances and members.
        RequestOften(RefreshList);
    }

    /// <summary>Reloads the list, unless the player has typed something to search for.</summary>
    void RefreshList()
    {
        if (Shown is { ShowsAll: true })
            RequestList();
    }

    static void RequestList() => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_LIST, FirstPage);

    protected override void OnPanel(CreatAlliancePanel panel)
    {
        panel.On<string, string>(CreatAlliancePanel.CLICK_CREAT, static (name, shortName) =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_CREATE, new FoundAlliance { Name = name, ShortName = shortName })
        );
        panel.On<string>(CreatAlliancePanel.CLICK_SEARCH_ALLIANCE, static text =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_SEARCH, new WideText(text))
        );
        panel.On(CreatAlliancePanel.CLICK_QUERY_ALLIANCEINFO, RequestList);
        panel.On<AllianceData>(CreatAlliancePanel.CLICK_APPLY_ALLIANCE, static alliance =>
            JoinRequests.Send(alliance.strGuildName, alliance.nAncientCountry)
        );
        panel.On<string>(CreatAlliancePanel.WithdrawRequest, JoinRequests.Withdraw);
    }

    /// <summary>
    /// Handles the answer to the founding of an alliance. If it succeeded, the alliance's window opens by itself.
    /// </summary>
    static void OnCreated(bool isFounded)
    {
        if (isFounded)
            API.Sound.PlayUIAudio("UI_Achive_Complete");
        else
            ShowMessage("UIAlliance_NameTaken");
    }

    void OnApplied(JoinRequestAnswer answer)
    {
        if (answer.IsDone)
            Shown?.UpdateAllianceData(answer.Alliance, isRequested: true);
        // "Your request has been sent." / "Your request could not be sent."
        ShowMessage(answer.IsDone ? "AlliancePanel4" : "AlliancePanel5");
    }

    /// <summary>Shows a message, which closes by itself once the player has joined an alliance.</summary>
    static void ShowMessage(string key) =>
        API.CommonUI.ShowMsgBox(API.Text.GetUIString(key), isValid: static () => API.Role.GuildName.Length == 0);
}
