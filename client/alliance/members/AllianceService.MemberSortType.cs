namespace Ordovan.GameLogic.Service;

// The order of the list of members.
public sealed partial class AllianceService
{
    /// <summary>
    /// The value by which the list of members is sorted. The numbers are those of the columns' headings.
    /// </summary>
    public enum MemberSortType
    {
        Default,
        Level,

        /// <summary>The points that the member has gained this week by damaging walls.</summary>
        AtkScore,

        /// <summary>The exploit that the member has earned this week.</summary>
        Exploit,

        /// <summary>The member's rank of nobility.</summary>
        Nobility,
    }
}
