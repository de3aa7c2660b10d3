using static Common.AllianceAnswers;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the details of an alliance, and its relation to the player's own. Its argument is the <see
/// cref="OtherAlliance"/> that it shows until newer data arrives.
/// </summary>
public sealed partial class OtherAlliancePanelService : WindowService<OtherAlliancePanel>
{
    string name = "";

    protected override void OnStart(VarStore? varStore)
    {
        name = varStore?.Get<OtherAlliance>()?.Name ?? "";
        Receive<AllianceDetails>(SC_GUILD_REQUEST_OTHER_GUILD_INFO, alliance =>
        {
            if (alliance.Summary.Name == name)
                Shown?.Show(OtherAlliance.From(alliance));
        });
        // The server has answered an order that the player can give in this window. If it has refused the order, the
        // window may be out of date.
        foreach (
            var answer in new AllianceAnswers[]
            {
                SC_GUILD_REQUEST_RELATION_RESULT,
                SC_GUILD_CANCEL_REQUEST_RELATION,
                SC_GUILD_MAKE_RELATION_RESULT,
                SC_GUILD_CANCEL_RELATION_RESULT,
                SC_GUILD_APPLY_RESULT,
                SC_GUILD_CANCEL_APPLY,
            }
        )
            Receive(answer, RequestDetails);
        // The relation has changed, or the other alliance has declined an offer.
        Receive(RegionAnswers.SC_SUB_MSG_UPDATE_RELATION, RequestDetails);
        // This message also comes when the other alliance makes an offer.
        Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD, RequestDetails);
        CloseOnMessage(AllianceRefusals.Gone);
        // The player has joined or left an alliance.
        Follow(RolePropertyManager.GUILDNAME, RequestDetails);
        // Another officer of the player's alliance can make or withdraw an offer at any time.
        RequestOften(RequestDetails);
    }

    protected override void OnPanel(OtherAlliancePanel panel)
    {
        panel.On<OtherAlliance>(OtherAlliancePanel.SEND_APPLY_ALLIANCE, static alliance =>
            JoinRequests.Send(alliance.Name, alliance.AncientCountry)
        );
        panel.On(OtherAlliancePanel.WithdrawRequest, () => JoinRequests.Withdraw(name));
        panel.On<eGuideRelation>(OtherAlliancePanel.OfferRelation, kind =>
            Send(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, kind)
        );
        panel.On<eGuideRelation>(OtherAlliancePanel.AcceptOffer, kind =>
            Send(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, kind)
        );
        panel.On(OtherAlliancePanel.WithdrawOffer, () =>
            Send(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, kind: null)
        );
        panel.On(OtherAlliancePanel.EndRelation, () =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, new WideText(name))
        );

        void Send(AllianceOrders order, eGuideRelation? kind) =>
            Helper.Net.Send(order, new RelationOrder { Alliance = name, Kind = kind });
    }

    void RequestDetails() => AllianceService.AskForDetails(name);
}
