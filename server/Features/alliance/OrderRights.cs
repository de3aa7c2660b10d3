using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The orders on behalf of an alliance that need a right, each with that right. Members without the right are refused
/// before the order reaches its feature. A new order only needs a line here.
/// </summary>
public sealed class OrderRights : IFeature
{
    /// <summary>An order that needs a right.</summary>
    /// <param name="Refusal">The text key of the message to members without the right.</param>
    public sealed record Guarded(Order Order, EAllianceRight Right, string Refusal = "UIAlliance_NoRight");

    public static readonly IReadOnlyList<Guarded> All =
    [
        // Members
        new(AllianceOrders.CS_GUILD_ACCEPT_APPLY, EAllianceRight.GUILD_AUZ_ADD_MEMBER),
        new(AllianceOrders.CS_GUILD_REFUSE_APPLY, EAllianceRight.GUILD_AUZ_ADD_MEMBER),
        new(AllianceOrders.CS_GUILD_FIRE, EAllianceRight.GUILD_AUZ_EXPEL_MEMBER),
        // Offices and their rights, and who may join
        new(AllianceOrders.CS_GUILD_ASSIGN_POS, EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
        new(AllianceOrders.CS_GUILD_MODIFY_PRIV, EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
        new(AllianceOrders.CS_GUILD_CREATE_POS, EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
        new(AllianceOrders.CS_GUILD_REPLACE_POS, EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
        new(AllianceOrders.CS_GUILD_EXPEL_POS, EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
        new(AllianceOrders.CS_GUILD_DELETE_POS, EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
        new(AllianceOrders.CS_GUILD_REQUEST_SETTING, EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
        // The player's own group
        new(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, EAllianceRight.GUILD_AUZ_GROUP_MANAGER),
        new(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, EAllianceRight.GUILD_AUZ_GROUP_MANAGER),
        new(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, EAllianceRight.GUILD_AUZ_GROUP_MANAGER),
        // The notice, and letters to several members
        new(AllianceOrders.CS_GUILD_NOTICE, EAllianceRight.GUILD_AUZ_CHANGE_MODIFY_NOTICE),
        new(SystemMailSubMsg.MAIL_SUB_MSG_MASS, EAllianceRight.GUILD_AUZ_CHANGE_SEND_MAIL, "UIMail_NoRight"),
        new(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, EAllianceRight.GUILD_AUZ_CHANGE_SEND_GROUP_MAIL, "UIMail_NoRight"),
        // Relations with other alliances, and passage through their land
        new(AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        new(AllianceOrders.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        new(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        new(AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        new(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        new(AllianceOrders.CS_GUILD_BUY_PASS_RIGHT, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        // Rallies
        new(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        // War, and the release of members' outposts and branch cities, which others in the alliance can then take over
        new(
            AllianceOrders.CS_GUILD_REQUEST_PVP_START,
            EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP,
            "declarwar_error_01" // "Your office in the alliance doesn't allow you to declare war."
        ),
        // "Your office in the alliance doesn't allow you to declare war."
        new(StratagemOrders.UseToAttack, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP, "declarwar_error_01"),
        // "Your office in the alliance doesn't allow you to declare war."
        new(StratagemOrders.UseToDefend, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP, "declarwar_error_01"),
        new(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        new(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
        // Buildings, famous cities and wonders
        new(FortOrders.CS_SUB_MSG_BUILD_FORT, EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD, "AllianceBuildPanel23"),
        new(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(FortOrders.CS_SUB_MSG_DISTORY_FORT, EAllianceRight.GUILD_AUZ_DESTORY_GUILD_BUILD),
        new(AllianceOrders.CS_GUILD_QUERY_GUILD_S_CITY_LEVELUP, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(AllianceOrders.CS_GUILD_QUERY_GUILD_WONDER_LEVELUP, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        // Actions that cost alliance orders
        new(MapOrders.CS_SUB_MSG_GROUP_MARCH, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(C2SWarFortSubMsg.C2SWF_SELECT_EFFECT, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(BeaconOrders.Choose, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(new(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT), EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
        new(new(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE), EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD),
    ];

    static readonly Dictionary<Order, Guarded> guarded = All.ToDictionary(static line => line.Order);

    /// <summary>
    /// Checks the right before each order. Players without an alliance pass, because the feature itself tells them that
    /// they need one.
    /// </summary>
    public void Register(Router router) =>
        router.Gate = static (session, order) =>
            (guarded.GetValueOrDefault(order) ?? guarded.GetValueOrDefault(new(order.Message))) is { } line
            && session.Role.GuildName.Length > 0
            && !Alliances.HasRight(session.Me, line.Right)
                ? line.Refusal
                : null;
}
