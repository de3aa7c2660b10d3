using Common;
using Server.World;

namespace Server.Holdings;

// The offices of an alliance, their rights, and the groups that officers lead.
public static partial class Alliances
{
    public const int NoGroup = 0;

    /// <summary>
    /// Returns the table's row for an office, or null for offices that the alliance has created itself.
    /// </summary>
    public static PositionConf? Office(int office) => GameTables.Get<PositionConf>().Find("PositionID", office);

    /// <summary>
    /// Returns what the alliance has decided about an office: its rights and, if the alliance has created it itself,
    /// its name. Null if the alliance hasn't changed the office.
    /// </summary>
    public static AllianceOffice? SettingsOf(Alliance alliance, int office) =>
        alliance.Offices.Find(settings => settings.Office == office);

    public static int RightsOf(Alliance alliance, int office) =>
        office switch
        {
            AllianceOffices.None => 0,
            AllianceOffices.Leader => OfficeRights.All,
            _ => ((SettingsOf(alliance, office)?.Rights ?? 0) | RightsAlwaysOf(office)) & ~RightsNeverOf(office),
        };

    public static int RightsAlwaysOf(int office) => Office(office)?.AlwaysHas ?? 0;

    public static int RightsNeverOf(int office) => Office(office)?.NeverHas ?? OfficeRights.NeverInCustomOffices;

    public static bool HasRight(Player player, EAllianceRight right) => OfficeRights.Has(player.Role.GuildRight, right);

    /// <summary>Returns whether the alliance has created the office itself.</summary>
    public static bool IsCustom(Alliance alliance, int office) => SettingsOf(alliance, office) is { Own: true };

    /// <summary>Returns the name that the alliance has given to the office, or the text key of the usual one.</summary>
    public static string NameOf(Alliance alliance, int office) =>
        SettingsOf(alliance, office) is { Own: true } settings ? settings.Name : Office(office)?.Desc ?? "";

    /// <summary>Returns an office as a <see cref="WrittenOffice"/>. Empty for members without an office.</summary>
    public static string WriteOffice(Alliance alliance, int office) =>
        office == AllianceOffices.None
            ? ""
            : $"{new WrittenOffice(office, NameOf(alliance, office), IsCustom(alliance, office))}";

    // ---------- groups

    public static bool LeadsGroup(Alliance alliance, int office) =>
        OfficeRights.Has(RightsOf(alliance, office), EAllianceRight.GUILD_AUZ_GROUP_MANAGER);

    /// <summary>
    /// Returns the group that a member leads or belongs to, or <see cref="NoGroup"/>. The number of a group is the
    /// office of its leader. A group without a leader doesn't count.
    /// </summary>
    public static int GroupOf(Alliance alliance, AllianceMember member)
    {
        if (LeadsGroup(alliance, member.Office))
            return member.Office;
        var group = member.Group;
        var hasLeader =
            group != NoGroup && LeadsGroup(alliance, group) && alliance.Members.Exists(other => other.Office == group);
        return hasLeader ? group : NoGroup;
    }

    /// <summary>
    /// Returns the group whose chat a member can use, or <see cref="NoGroup"/>. The leader of a group without other
    /// members has none, because they would be alone there.
    /// </summary>
    static int SharedGroup(Alliance alliance, AllianceMember member)
    {
        var group = GroupOf(alliance, member);
        return alliance.Members.Any(other => other != member && GroupOf(alliance, other) == group) ? group : NoGroup;
    }

    public static MemberRank RankOf(AllianceMember member) =>
        member.Office switch
        {
            AllianceOffices.Leader => MemberRank.Leader,
            AllianceOffices.None => MemberRank.Member,
            _ => MemberRank.Officer,
        };
}
