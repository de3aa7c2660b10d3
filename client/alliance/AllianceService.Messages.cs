/*
 * Turns server answers about alliances into window events, beside enums for ranks, relations and
 * sorting. EventOf shifts two ranges of answers by their distance from the range's first member,
 * so both enums must keep the same order and spacing there. Two answers are paired with events
 * singly, and the rest give null.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class AllianceService
{
    /// <summary>Ranks of members, from lowest to highest.</summary>
    public enum IdentityDefine
    {
        /// <summary>
        /// A bound below the lowest rank: NORMAL_MEMBER, at 0, is still greater.
        /// </summary>
        IDENTITY_MIN = -1,
        NORMAL_MEMBER = 0,
        ELITE_MEMBER = 1,
        CORE_MEMBER = 2,
        IDENTITY_LEADER = 3,
    }

    /// <summary>
    /// Numbered from 0 by position to match eGuideRelation, so a member inserted midway would shift
    /// the later ones.
    /// </summary>
    public enum RelationType
    {
        GUILD_RELATION_NULL,
        GUILD_RELATION_FRIEND,
        GUILD_RELATION_ENEMY,
        GUILD_RELATION_AFFILIATED,
        GUILD_RELATION_GET_AFFILIATE,
        /// <summary>
        /// Equals 5, the count of values above it, only while it stays last.
        /// </summary>
        GUILD_RELATION_MAX,
    }

    /// <summary>
    /// The order gives the numbers 0 to 4, which the columns' headings share.
    /// </summary>
    public enum MemberSortType
    {
        Default,
        Level,
        AtkScore,
        Exploit,
        Nobility,
    }

    /// <summary>Returns the event that passes a server message on to the windows, or null if none does.</summary>
    static EventDefine? EventOf(AllianceAnswers answer) =>
        answer switch
        {
            AllianceAnswers.SC_GUILD_LEAVE_GUILD => null,
            >= AllianceAnswers.SC_GUILD_ACCEPT_RESULT and <= AllianceAnswers.SC_GUILD_RESPONSE_GROUP_MEM_INFO =>
                EventDefine.SC_GUILD_ACCEPT_RESULT + (answer - AllianceAnswers.SC_GUILD_ACCEPT_RESULT),
            >= AllianceAnswers.SC_GUILD_RESPONSE_ASSIGN_POS_INFO and <= AllianceAnswers.SC_GUILD_CANCEL_DEMISE =>
                EventDefine.SC_GUILD_RESPONSE_ASSIGN_POS_INFO
                    + (answer - AllianceAnswers.SC_GUILD_RESPONSE_ASSIGN_POS_INFO),
            AllianceAnswers.SC_GUILD_QUERY_SHOW_POSITION_INFO => EventDefine.SC_GUILD_POSITION,
            AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO => EventDefine.SC_GUILD_QUERY_GRID,
            _ => null,
        };
}
