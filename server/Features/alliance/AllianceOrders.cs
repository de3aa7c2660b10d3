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
        new(Guild, AllianceFeature.Accept, AllianceRight.TakeMembers), new(Guild, AllianceFeature.Refuse, AllianceRight.TakeMembers),
        new(Guild, AllianceFeature.Expel, AllianceRight.Expel),
        // Offices and their rights, and who may join
        new(Guild, OfficeFeature.Appoint, AllianceRight.ChangeOffices), new(Guild, OfficeFeature.ChangeRights, AllianceRight.ChangeOffices),
        new(Guild, OfficeFeature.Create, AllianceRight.ChangeOffices), new(Guild, OfficeFeature.Replace, AllianceRight.ChangeOffices),
        new(Guild, OfficeFeature.Relieve, AllianceRight.ChangeOffices), new(Guild, OfficeFeature.Delete, AllianceRight.ChangeOffices),
        new(Guild, AllianceFeature.Settings, AllianceRight.ChangeOffices),
        // The player's own group
        new(Guild, OfficeFeature.IntoGroup, AllianceRight.LeadGroup), new(Guild, OfficeFeature.OutOfGroup, AllianceRight.LeadGroup),
        new(Guild, OfficeFeature.ClearGroup, AllianceRight.LeadGroup),
        // The notice, and letters to many
        new(Guild, AllianceFeature.Notice, AllianceRight.ChangeNotice), new(Mail, MailFeature.ToAlliance, AllianceRight.WriteToAll, "UIMail_NoRight"),
        new(Mail, MailFeature.ToGroup, AllianceRight.WriteToGroup, "UIMail_NoRight"),
        // Ties to other alliances, and passage through their land
        new(Guild, DiplomacyFeature.Offer, AllianceRight.Diplomacy), new(Guild, DiplomacyFeature.TakeBack, AllianceRight.Diplomacy),
        new(Guild, DiplomacyFeature.Agree, AllianceRight.Diplomacy), new(Guild, DiplomacyFeature.Refuse, AllianceRight.Diplomacy),
        new(Guild, DiplomacyFeature.End, AllianceRight.Diplomacy), new(Guild, PassageFeature.Buy, AllianceRight.Diplomacy),
        // The call to all members
        new(Guild, RallyFeature.Call, AllianceRight.Upgrade), new(Guild, RallyFeature.Cancel, AllianceRight.Upgrade),
        // War, and outposts that are left to others
        new(Guild, WarFeature.Declare, AllianceRight.Diplomacy, "declarwar_error_01"),
        new(Stratagem, WarFeature.UseToAttack, AllianceRight.Diplomacy, "declarwar_error_01"),
        new(Stratagem, WarFeature.UseToDefend, AllianceRight.Diplomacy, "declarwar_error_01"),
        new(Map, OutpostFeature.Leave, AllianceRight.Diplomacy), new(Map, OutpostFeature.Keep, AllianceRight.Diplomacy),
        // Buildings, famous cities and wonders
        new(Fort, FortFeature.Build, AllianceRight.Build, "AllianceBuildPanel23"), new(Fort, FortFeature.Raise, AllianceRight.Upgrade),
        new(Fort, FortFeature.Stop, AllianceRight.Upgrade), new(Fort, FortFeature.Destroy, AllianceRight.PullDown),
        new(Guild, FamousCityFeature.Raise, AllianceRight.Upgrade), new(Guild, FamousCityFeature.RaiseWonder, AllianceRight.Upgrade),
        // What costs the alliance's orders
        new(Map, GroupMarchFeature.MarchTogether, AllianceRight.Upgrade),
        new(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_MGT, GroupMarchFeature.Conscript, AllianceRight.Upgrade),
        new(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_FORT_EFFECT, WarEffectFeature.Choose, AllianceRight.Upgrade),
        new(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_WARN_EFFECT, WarEffectFeature.Choose, AllianceRight.Upgrade),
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
