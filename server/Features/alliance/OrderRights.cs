using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The right that each order on behalf of an alliance requires. Members without the right are refused before their
/// order reaches its feature, so a new order needs a line here, but no check of its own.
/// </summary>
public sealed class OrderRights : IFeature
{
    public sealed record Guarded(Order Order, AllianceRight Right, string Refusal = "UIAlliance_NoRight");

    public static readonly IReadOnlyList<Guarded> All =
    [
        // Members
        new(AllianceOrders.CS_GUILD_ACCEPT_APPLY, AllianceRight.TakeMembers),
        new(AllianceOrders.CS_GUILD_REFUSE_APPLY, AllianceRight.TakeMembers),
        new(AllianceOrders.CS_GUILD_FIRE, AllianceRight.Expel),
        // Offices and their rights, and who may join
        new(AllianceOrders.CS_GUILD_ASSIGN_POS, AllianceRight.ChangeOffices),
        new(AllianceOrders.CS_GUILD_MODIFY_PRIV, AllianceRight.ChangeOffices),
        new(AllianceOrders.CS_GUILD_CREATE_POS, AllianceRight.ChangeOffices),
        new(AllianceOrders.CS_GUILD_REPLACE_POS, AllianceRight.ChangeOffices),
        new(AllianceOrders.CS_GUILD_EXPEL_POS, AllianceRight.ChangeOffices),
        new(AllianceOrders.CS_GUILD_DELETE_POS, AllianceRight.ChangeOffices),
        new(AllianceOrders.CS_GUILD_REQUEST_SETTING, AllianceRight.ChangeOffices),
        // The player's own group
        new(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, AllianceRight.LeadGroup),
        new(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, AllianceRight.LeadGroup),
        new(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, AllianceRight.LeadGroup),
        // The notice, and letters to many
        new(AllianceOrders.CS_GUILD_NOTICE, AllianceRight.ChangeNotice),
        new(SystemMailSubMsg.MAIL_SUB_MSG_MASS, AllianceRight.WriteToAll, "UIMail_NoRight"),
        new(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, AllianceRight.WriteToGroup, "UIMail_NoRight"),
        // Relations with other alliances, and passage through their land
        new(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, AllianceRight.Diplomacy),
        new(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, AllianceRight.Diplomacy),
        new(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, AllianceRight.Diplomacy),
        new(AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP, AllianceRight.Diplomacy),
        new(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, AllianceRight.Diplomacy),
        new(AllianceOrders.CS_GUILD_BUY_PASS_RIGHT, AllianceRight.Diplomacy),
        // Rallies
        new(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, AllianceRight.Upgrade),
        new(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, AllianceRight.Upgrade),
        // War, and outposts that other members may take over
        new(AllianceOrders.CS_GUILD_REQUEST_PVP_START, AllianceRight.Diplomacy, "declarwar_error_01"),
        new(StratagemOrders.UseToAttack, AllianceRight.Diplomacy, "declarwar_error_01"),
        new(StratagemOrders.UseToDefend, AllianceRight.Diplomacy, "declarwar_error_01"),
        new(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, AllianceRight.Diplomacy),
        new(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL, AllianceRight.Diplomacy),
        // Buildings, famous cities and wonders
        new(FortOrders.CS_SUB_MSG_BUILD_FORT, AllianceRight.Build, "AllianceBuildPanel23"),
        new(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, AllianceRight.Upgrade),
        new(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, AllianceRight.Upgrade),
        new(FortOrders.CS_SUB_MSG_DISTORY_FORT, AllianceRight.PullDown),
        new(AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP, AllianceRight.Upgrade),
        new(AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP, AllianceRight.Upgrade),
        // Actions that cost alliance orders
        new(MapOrders.CS_SUB_MSG_GROUP_MARCH, AllianceRight.Upgrade),
        new(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, AllianceRight.Upgrade),
        new(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, AllianceRight.Upgrade),
        new(BeaconOrders.Choose, AllianceRight.Upgrade),
        new(new(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT), AllianceRight.Upgrade),
        new(new(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE), AllianceRight.Upgrade),
    ];

    static readonly Dictionary<Order, Guarded> guarded = All.ToDictionary(static line => line.Order);

    /// <summary>
    /// Checks the right before each order. Players without an alliance pass, because the feature itself tells them that
    /// they need one.
    /// </summary>
    public void Register(Router router) =>
        router.Gate = static (session, order) =>
            (guarded.GetValueOrDefault(order) ?? guarded.GetValueOrDefault(new(order.Message))) is { } line
            && session.Role.Text("GuildName").Length > 0
            && !Alliances.HasRight(session.Me, line.Right)
                ? line.Refusal
                : null;
}
