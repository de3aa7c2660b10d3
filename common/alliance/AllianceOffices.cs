namespace Common;

/// <summary>
/// The offices of an alliance. They have the numbers of the table "PositionConf", or higher ones if the alliance has
/// created them itself.
/// </summary>
public static class AllianceOffices
{
    // The text keys of refusals.
    public const string HasAllCustom = "UIAlliance_Offices";
    public const string BadTitle = "AllianceAuthor0011"; // "This title can't be used."

    /// <summary>The number that stands for members without an office.</summary>
    public const int None = 0;
    public const int Leader = 1;

    /// <summary>The number of the first office that an alliance creates itself.</summary>
    public const int FirstCustom = 100;

    /// <summary>
    /// The rank of the offices that an alliance creates itself. In the table "PositionConf", members without an office
    /// have the same rank.
    /// </summary>
    const int RankOfCustom = 5;

    /// <summary>The text key of the leader's office in the table "PositionConf".</summary>
    public const string LeaderKey = "PositionID1_Desc";

    /// <summary>
    /// Returns whether an office ranks above another one. Their ranks are those of the table "PositionConf", where
    /// lower numbers are higher ranks, or null for offices that the alliance has created itself.
    /// </summary>
    public static bool RanksAbove(int? rank, int? otherRank) => (rank ?? RankOfCustom) < (otherRank ?? RankOfCustom);

    /// <summary>Returns the text key of the leader's title, such as "Leader" or "King".</summary>
    /// <param name="rank">The rank of the alliance, as a number of <see cref="GuildLevel"/>.</param>
    public static string LeaderTitle(int rank) => $"{LeaderKey}_{Math.Max((int)GuildLevel.Alliance, rank)}";
}
