namespace Common;

/// <summary>The paid membership in the partner's game hall.</summary>
public static class HallMembership
{
    /// <summary>Returns whether a player with these values is a member.</summary>
    public static bool IsMember(BJType type, int level) => type > BJType.BJ_NONE && level > 0;
}
