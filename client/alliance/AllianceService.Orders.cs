namespace Ordovan.GameLogic.Service;

// The orders about alliances that several windows or list rows send. Players and alliances are given by name.
public sealed partial class AllianceService
{
    static void Send(AllianceOrders order, string name) => Helper.Net.Send(order, new WideText(name));

    public static void AskForOverview() => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);

    public static void AskForDetails(string alliance) => Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, alliance);

    // ---------- joining and leaving

    /// <summary>
    /// The number that stands for wild land, which belongs to none of the old nations, and for its people.
    /// </summary>
    internal const int Nomads = (int)LandType.OldNation_Wild;

    /// <summary>
    /// Asks to join an alliance, or says why the player can't. If the alliance belongs to another old nation than the
    /// player, they must confirm it first.
    /// </summary>
    /// <param name="oldNation">The old nation of the alliance's leader, as a number of <see cref="LandType"/>; 0 for
    /// none.</param>
    public static void AskToJoin(string alliance, int neededLevel, int oldNation, bool isFull)
    {
        if (isFull)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus("UIAlliance_Full"));
        else if (API.Role.Level < neededLevel)
            // "This alliance requires level {0}."
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ui_form_guild_106", neededLevel));
        else if (GetWarning(oldNation) is { } warning)
            API.CommonUI.ShowMsgBox(warning, MessageBoxType.OK_CANCEL, _ => SendRequest());
        else
            SendRequest();

        void SendRequest() => Send(AllianceOrders.CS_GUILD_APPLY_JOIN, alliance);
    }

    /// <summary>
    /// Returns a warning for players who are about to join an alliance of another old nation, or null.
    /// </summary>
    static string? GetWarning(int oldNation)
    {
        var role = API.Role;
        var isNomadic = oldNation == Nomads;
        if (isNomadic && role.MainCityAncient == Nomads && role.AncientID != Nomads)
            return API.Text.GetUIString("UIJoinLeague27"); // "This alliance belongs to no country. Join it?"
        var haveOldNations = API.GameFunc.GetUpdateModuleGameFuncSate(
            SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT
        );
        if (!haveOldNations || oldNation == 0 || oldNation == role.AncientID)
            return null;
        return isNomadic
            ? API.Text.GetUIString("UIJoinLeague27") // "This alliance belongs to no country. Join it?"
            // "{0}: neighbours help each other best, and people from other countries live far away."
            : API.Text.GetUIString("UIJoinLeague28", API.Text.GetUIString("AncientCountry_" + oldNation));
    }

    public static void WithdrawRequest(string alliance) => Send(AllianceOrders.CS_GUILD_CANCEL_APPLY_JOIN, alliance);

    public static void Accept(string applicant) => Send(AllianceOrders.CS_GUILD_ACCEPT_APPLY, applicant);

    public static void Decline(string applicant) => Send(AllianceOrders.CS_GUILD_REFUSE_APPLY, applicant);

    public static void Expel(string member) => Send(AllianceOrders.CS_GUILD_FIRE, member);

    public static void Leave() => Helper.Net.Send(AllianceOrders.CS_GUILD_QUIT);

    public static void Dissolve() => Send(AllianceOrders.CS_GUILD_DISMISS, API.Role.Name);

    // ---------- offices and groups

    public static void Appoint(string member, int office) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = member, Office = office });

    public static void ReplaceHolder(string holder, string newHolder, int office) =>
        Helper.Net.Send(
            AllianceOrders.CS_GUILD_REPLACE_POS,
            new ReplaceOfficeHolder
            {
                Holder = holder,
                NewHolder = newHolder,
                Office = office,
            }
        );

    public static void RemoveFromOffice(string member) => Send(AllianceOrders.CS_GUILD_EXPEL_POS, member);

    /// <summary>Resigns from the player's own office.</summary>
    public static void Resign() => Helper.Net.Send(AllianceOrders.CS_GUILD_LEAVE_POS);

    public static void BeginHandover(string heir) => Send(AllianceOrders.CS_GUILD_DO_DEMISE, heir);

    public static void CancelHandover() => Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_DEMISE);

    /// <summary>Takes a member into the group that the player leads.</summary>
    public static void AddToGroup(string member) => Send(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, member);

    public static void RemoveFromGroup(string member) => Send(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, member);

    /// <summary>Removes all members from the group that the player leads.</summary>
    public static void DissolveGroup() => Send(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, API.Role.GuildPositionStr);

    // ---------- relations to other alliances

    static void Send(AllianceOrders order, string alliance, eGuideRelation? kind) =>
        Helper.Net.Send(order, new RelationOrder { Alliance = alliance, Kind = kind });

    /// <summary>Offers a relation, or declares the other alliance an enemy.</summary>
    public static void OfferRelation(string alliance, eGuideRelation kind) =>
        Send(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, alliance, kind);

    /// <param name="kind">The relation that the player saw. If the offer has changed, the server refuses the
    /// order.</param>
    public static void AcceptRelation(string alliance, eGuideRelation kind) =>
        Send(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, alliance, kind);

    /// <inheritdoc cref="AcceptRelation"/>
    public static void DeclineRelation(string alliance, eGuideRelation kind) =>
        Send(AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP, alliance, kind);

    /// <summary>Withdraws an offer of the player's alliance.</summary>
    /// <inheritdoc cref="AcceptRelation"/>
    public static void WithdrawOffer(string alliance, eGuideRelation kind) =>
        Send(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, alliance, kind);

    /// <summary>Withdraws the offer of the player's alliance, whatever relation it has offered.</summary>
    public static void WithdrawOffer(string alliance) =>
        Send(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, alliance, kind: null);

    public static void EndRelation(string alliance) => Send(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, alliance);
}
