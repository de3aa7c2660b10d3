using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Which right each order in the name of an alliance takes. Whoever lacks it is refused before his order reaches its feature, so a
/// new order needs a line here and no check of its own.
/// </summary>
public sealed class AllianceOrders : IFeature
{
    /// <param name="Sub">Null for a command that knows only one order.</param>
    public sealed record Order(int Command, int? Sub, AllianceRight Right, string Refusal = "UIAlliance_NoRight");

    const int Guild = ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD, Fort = ClientMsgDefine.CLIENT_CUSTOMMSG_FORT, Map = ClientMsgDefine.CLIENT_CUSTOMMSG_MAP,
        Mail = ClientMsgDefine.CLIENT_CUSTOMMSG_SYSTEM_MAIL, Stratagem = ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_STRATAGEM;

    public static readonly IReadOnlyList<Order> All =
    [
        // Members
        new(Guild, 5, AllianceRight.TakeMembers), new(Guild, 6, AllianceRight.TakeMembers), new(Guild, 11, AllianceRight.Expel),
        // Offices and their rights, and who may join
        new(Guild, 15, AllianceRight.ChangeOffices), new(Guild, 16, AllianceRight.ChangeOffices), new(Guild, 17, AllianceRight.ChangeOffices),
        new(Guild, 19, AllianceRight.ChangeOffices), new(Guild, 24, AllianceRight.ChangeOffices), new(Guild, 25, AllianceRight.ChangeOffices),
        new(Guild, 66, AllianceRight.ChangeOffices),
        // The player's own group: into it, out of it, and its end
        new(Guild, 18, AllianceRight.LeadGroup), new(Guild, 20, AllianceRight.LeadGroup), new(Guild, 21, AllianceRight.LeadGroup),
        // The notice, and letters to many
        new(Guild, 13, AllianceRight.ChangeNotice), new(Mail, 6, AllianceRight.WriteToAll, "UIMail_NoRight"),
        new(Mail, 7, AllianceRight.WriteToGroup, "UIMail_NoRight"),
        // Ties to other alliances: offered, withdrawn, agreed to, refused, ended
        new(Guild, 35, AllianceRight.Diplomacy), new(Guild, 36, AllianceRight.Diplomacy), new(Guild, 37, AllianceRight.Diplomacy),
        new(Guild, 38, AllianceRight.Diplomacy), new(Guild, 39, AllianceRight.Diplomacy),
        // Passage through the land of others, and the call to all members
        new(Guild, 45, AllianceRight.Diplomacy), new(Guild, 59, AllianceRight.Upgrade), new(Guild, 60, AllianceRight.Upgrade),
        // War: declared, with a stratagem, against one; outposts that are left to others, and kept
        new(Guild, 68, AllianceRight.Diplomacy, "declarwar_error_01"), new(Stratagem, 0, AllianceRight.Diplomacy, "declarwar_error_01"),
        new(Stratagem, 1, AllianceRight.Diplomacy, "declarwar_error_01"), new(Map, 23, AllianceRight.Diplomacy), new(Map, 24, AllianceRight.Diplomacy),
        // Buildings: begun, raised, stopped, pulled down; famous cities and wonders
        new(Fort, 0, AllianceRight.Build, "AllianceBuildPanel23"), new(Fort, 5, AllianceRight.Upgrade), new(Fort, 7, AllianceRight.Upgrade),
        new(Fort, 1, AllianceRight.PullDown),
        new(Guild, 61, AllianceRight.Upgrade), new(Guild, 63, AllianceRight.Upgrade),
        // What costs orders: marches together, filled ranks, effects of war forts and beacons, stones of catapults, searches for treasure
        new(Map, 22, AllianceRight.Upgrade), new(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_MGT, 16, AllianceRight.Upgrade),
        new(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_FORT_EFFECT, 0, AllianceRight.Upgrade),
        new(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_WARN_EFFECT, 0, AllianceRight.Upgrade),
        new(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT, null, AllianceRight.Upgrade),
        new(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, null, AllianceRight.Upgrade),
    ];

    static readonly Dictionary<(int, int?), Order> orders = All.ToDictionary(static order => (order.Command, order.Sub));

    /// <summary>Whoever has no alliance gets as far as the feature, which tells him so.</summary>
    public void Register(Router router) => router.Gate = static (session, command, sub) =>
        (orders.GetValueOrDefault((command, sub)) ?? orders.GetValueOrDefault((command, null))) is { } order && session.Role.Text("GuildName").Length > 0
            && !Alliances.HasRight(session.Me, order.Right)
            ? order.Refusal : null;
}
