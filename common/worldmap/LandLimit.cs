namespace Common;

/// <summary>
/// Whether a player can hold another field. <see cref="MapAnswers.SC_SUB_MSG_RESGRID_REACH_LIMIT"/> has these numbers.
/// </summary>
public enum LandLimit
{
    /// <summary>
    /// Not in use: the player can only take a field that is better than their other fields of this kind.
    /// </summary>
    NeedsBetterLand = 0,
    HasRoom = 1,
    HasEnoughLand = 2,

    /// <summary>
    /// The player's alliance can't hold any more land. The server never sends this number, because it answers questions
    /// about alliances with a message of their own.
    /// </summary>
    AllianceHasEnoughLand = 3,
}

public static class LandLimits
{
    /// <summary>Returns whether a player with a number of fields can hold another one.</summary>
    public static LandLimit Of(int fields, int maxFields) =>
        fields < maxFields ? LandLimit.HasRoom : LandLimit.HasEnoughLand;
}
