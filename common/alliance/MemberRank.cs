namespace Common;

/// <summary>The rank of a player in their alliance.</summary>
public enum MemberRank
{
    /// <summary>The player has no alliance.</summary>
    None = -1,

    /// <summary>A member without an office.</summary>
    Member = 0,

    /// <summary>A member with an office below the leader's.</summary>
    Officer = 2,
    Leader = 3,
}
