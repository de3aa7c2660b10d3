namespace Common;

/// <summary>
/// Conditions for starting or raising a bond between heroes. The client shows them, and the server checks them.
/// </summary>
public static class BondRules
{
    public const int HighestLevel = 9;

    /// <summary>Returns whether the player's heroes meet the conditions for a level of a bond.</summary>
    /// <param name="asked">The heroes of the bond, and the stars that each must have.</param>
    /// <param name="held">Returns the colour and the stars of a hero, or null if the player doesn't have them.</param>
    /// <param name="color">The colour of the hero whose bond is raised.</param>
    /// <param name="isNextStar">Whether the level comes right after the one that the bond has now.</param>
    public static bool IsMet(
        IEnumerable<(string Hero, int Stage)> asked,
        Func<string, (int Color, int Stage)?> held,
        int color,
        bool isNextStar
    ) =>
        asked.All(part =>
            held(part.Hero) is var (has, stage) && stage >= StarsAsked(part.Stage, has, color, isNextStar)
        );

    /// <summary>
    /// Returns the stars that a hero of the bond needs. For the next level, heroes of another colour need none.
    /// </summary>
    /// <param name="has">The colour of the hero who needs the stars.</param>
    public static int StarsAsked(int stage, int has, int color, bool isNextStar) =>
        isNextStar && has != color ? 0 : stage;
}
