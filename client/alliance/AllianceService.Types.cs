namespace Ordovan.GameLogic.Service;

// Enums about members and relations.
public sealed partial class AllianceService
{
    /// <summary>
    /// The value by which the list of members is sorted. The numbers are those of the columns' headings.
    /// </summary>
    public enum MemberSortType
    {
        Default,
        Level,

        /// <summary>The points for attacks that the member has earned this week.</summary>
        AtkScore,

        /// <summary>The exploit that the member has earned this week.</summary>
        Exploit,

        /// <summary>The member's rank of nobility.</summary>
        Nobility,
    }

    // ---------- not in use

    /// <summary>Ranks of members, from lowest to highest.</summary>
    public enum IdentityDefine
    {
        IDENTITY_MIN = -1,
        NORMAL_MEMBER = 0,
        ELITE_MEMBER = 1,
        CORE_MEMBER = 2,
        IDENTITY_LEADER = 3,
    }

    /// <summary>The relation between two alliances, with the values of <see cref="eGuideRelation"/>.</summary>
    public enum RelationType
    {
        GUILD_RELATION_NULL,
        GUILD_RELATION_FRIEND,
        GUILD_RELATION_ENEMY,
        GUILD_RELATION_AFFILIATED,
        GUILD_RELATION_GET_AFFILIATE,
        GUILD_RELATION_MAX,
    }
}
