using static Common.AllianceAnswers;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the details of an alliance, and its relation to the player's own. Its argument is the <see
/// cref="AllianceInfo"/> that it shows until newer data arrives.
/// </summary>
public sealed class OtherAlliancePanelService : WindowService<OtherAlliancePanel>
{
    string name = "";

    protected override void OnStart(VarStore? varStore)
    {
        name = varStore?.Get<AllianceInfo>()?.Name ?? "";
        Receive<AllianceDetails>(SC_GUILD_REQUEST_OTHER_GUILD_INFO, alliance =>
        {
            if (alliance.Summary.Name == name)
                Shown?.Show(AllianceInfo.From(alliance));
        });
        // The player has made or withdrawn an offer, or a request to join.
        foreach (
            var answer in new AllianceAnswers[]
            {
                SC_GUILD_REQUEST_RELATION_RESULT,
                SC_GUILD_CANCEL_REQUEST_RELATION,
                SC_GUILD_APPLY_RESULT,
                SC_GUILD_CANCEL_APPLY,
            }
        )
            Receive(answer, RequestDetails);
        // The relation has changed, or the other alliance has declined an offer.
        Receive(RegionAnswers.SC_SUB_MSG_UPDATE_RELATION, RequestDetails);
        // This message also comes when the other alliance makes an offer.
        Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD, RequestDetails);
        CloseOnMessage("UIAlliance_Gone");
        // The player has joined or left an alliance.
        Follow(RolePropertyManager.GUILDNAME, RequestDetails);
        // Another officer of the player's alliance can make or withdraw an offer at any time.
        RequestOften(RequestDetails);
    }

    protected override void OnPanel(OtherAlliancePanel panel)
    {
        panel.On<AllianceInfo>(OtherAlliancePanel.SEND_APPLY_ALLIANCE, static alliance =>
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

    /// <summary>
    /// The public data of an alliance. The class of the same name in client/alliance/AllianceInfo.cs is only for the
    /// player's own alliance.
    /// </summary>
    public sealed class AllianceInfo
    {
        public string Name = "";

        /// <summary>Not in use: the name of the alliance's capital. It is always empty.</summary>
        public string CapitalName = "";

        public string LeaderName = "";
        public string Notice = "";
        public string ShortName = "";

        /// <summary>Not in use: the id of the leader's home region, or empty.</summary>
        public string regionId = "";

        public string regionName = "";
        public int Level;

        /// <summary>Not in use: the sum of all members' prestige.</summary>
        public int Power;

        public int MemberCount;
        public int MemberCountMax;

        /// <summary>The relation to the player's own alliance, a value of <see cref="eGuideRelation"/>.</summary>
        public int Relation;

        /// <summary>
        /// 1 if the player has asked to join, or if their own alliance has offered a relation. Otherwise 0.
        /// </summary>
        public int Apply;

        /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
        public int GuildState;

        /// <summary>The number of famous cities that the alliance holds.</summary>
        public int CityCount;

        /// <summary>The id of the colour that the alliance has or has reserved as a nation, -1 for none.</summary>
        public int ColorId;

        /// <summary>The lowest level at which players can ask to join.</summary>
        public int PlayerApplyLv;

        /// <summary>1 if the alliance accepts no offers of relations from the player's own, otherwise 0.</summary>
        public int CloseDiplomacy;

        /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
        public int AncientCountry;

        /// <summary>
        /// The server time when the war with the player's alliance ends, or 0 if there is none. Both stay enemies until
        /// then.
        /// </summary>
        public long Peace;

        /// <summary>
        /// The relation that this alliance offers to the player's, a value of <see cref="eGuideRelation"/>.
        /// </summary>
        public int Offered;

        public bool CanJoin => JoinRequests.CanSend(MemberCount, MemberCountMax, PlayerApplyLv);

        public static AllianceInfo From(AllianceDetails alliance) =>
            new()
            {
                Name = alliance.Summary.Name,
                CapitalName = alliance.Summary.Capital,
                LeaderName = alliance.Leader,
                Notice = alliance.Notice,
                ShortName = alliance.ShortName,
                regionId = alliance.Regions,
                regionName =
                    alliance.Regions.Length == 0
                        ? API.Text.GetUIString("UICollect11") // "Wilderness"
                        : API.DataService.Running<AllianceService>()?.parseCityName(alliance.Regions) ?? "",
                Level = alliance.Summary.Level,
                Power = alliance.Summary.Power,
                MemberCount = alliance.Summary.Members,
                MemberCountMax = alliance.MostMembers,
                Relation = (int)alliance.Relation,
                Apply = alliance.IsRequested ? 1 : 0,
                GuildState = alliance.State,
                CityCount = alliance.FamousCities,
                ColorId = alliance.Colour,
                PlayerApplyLv = alliance.LevelToJoin,
                CloseDiplomacy = alliance.IsClosed,
                AncientCountry = alliance.OldNation,
                Peace = alliance.WarEndsAt,
                Offered = (int)alliance.Offered,
            };
    }
}
