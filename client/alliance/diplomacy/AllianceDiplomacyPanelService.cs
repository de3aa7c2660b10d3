namespace Ordovan.GameLogic.Service;

/// <summary>The window with the alliances that have a relation to the player's own, and with open offers.</summary>
public sealed partial class AllianceDiplomacyPanelService : AllianceWindowService<AllianceDiplomacyPanel>
{
    /// <summary>An alliance and its relation to the player's own.</summary>
    /// <param name="Relation">The relation, or the offered one.</param>
    /// <param name="IsOwnOffer">Whether the player's alliance made the offer, or null if there is no offer.</param>
    /// <param name="WarEnds">The server time when the war between the two ends, or 0. They stay enemies until
    /// then.</param>
    public sealed partial record AllianceRelationInfo(
        string Name,
        int Level,
        int Power,
        int MemberCount,
        eGuideRelation Relation,
        string regionName,
        bool? IsOwnOffer = null,
        long WarEnds = 0
    ) : IRowAbout
    {
        object IRowAbout.About => Name;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<RelationList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_RELATION_INFO, OnRelations);
        Receive<RelationOfferList>(AllianceAnswers.SC_GUILD_REQUEST_RELATION_APPLY_INFO, OnOffers);
        FollowSuccess(
            RequestRelations,
            AllianceAnswers.SC_GUILD_REQUEST_RELATION_RESULT,
            AllianceAnswers.SC_GUILD_CANCEL_REQUEST_RELATION,
            AllianceAnswers.SC_GUILD_MAKE_RELATION_RESULT,
            AllianceAnswers.SC_GUILD_REFUSE_RELATION_RESULT,
            AllianceAnswers.SC_GUILD_CANCEL_RELATION_RESULT
        );
        FollowRequests(RequestRelations);
        // A relation has changed, for example to friendship or enmity.
        Receive(RegionAnswers.SC_SUB_MSG_UPDATE_RELATION, RequestRelations);
        // Another officer can make or withdraw an offer at any time.
        RequestOften(RequestRelations);
    }

    protected override void OnPanel(AllianceDiplomacyPanel panel)
    {
        SendOnClick(AllianceDiplomacyPanel.WithdrawOffer, AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP);
        SendOnClick(AllianceDiplomacyPanel.AcceptOffer, AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP);
        SendOnClick(AllianceDiplomacyPanel.DeclineOffer, AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP);

        void SendOnClick(int button, AllianceOrders order) =>
            panel.On<AllianceRelationInfo>(button, offer =>
                Helper.Net.Send(order, new RelationOrder { Alliance = offer.Name, Kind = offer.Relation })
            );
    }

    static void RequestRelations()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION_INFO);
        if (API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP))
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_RELATION_APPLY_INFO);
    }

    void OnRelations(RelationList list) =>
        Shown?.OnResponseAllianceList([
            .. list
                .Relations.Index()
                .Select(entry =>
                    CreateInfo(entry.Item.Other, entry.Item.Kind, entry.Item.Regions) with
                    {
                        WarEnds = list.WarEnds.ElementAtOrDefault(entry.Index),
                    }
                )
                .OrderByDescending(static row => row.Level),
        ]);

    void OnOffers(RelationOfferList list) =>
        Shown?.OnResponseApplyList([
            .. list
                .Offers.Select(static offer =>
                    CreateInfo(offer.Other, offer.Kind, offer.Regions) with
                    {
                        IsOwnOffer = offer.IsOwn,
                    }
                )
                .OrderByDescending(static row => row.Level),
        ]);

    static AllianceRelationInfo CreateInfo(AllianceSummary other, eGuideRelation kind, string regions) =>
        new(other.Name, other.Level, other.Power, other.Members, kind, AllianceTexts.ListFirstRegions(regions));
}
