namespace Common;

/// <summary>What a bond of heroes asks before it begins or grows, for the player who reads of it and for the server.</summary>
public static class BondRules
{
    public const int HighestLevel = 9;

    /// <param name="asked">The heroes, and the stars that each must have.</param>
    /// <param name="color">Of the hero who asks.</param>
    /// <param name="next">It is the level after the present one.</param>
    public static bool IsMet(IEnumerable<(string Hero, int Stage)> asked, Func<string, (int Color, int Stage)?> held, int color, bool next) =>
        asked.All(part => held(part.Hero) is var (has, stage) && stage >= StarsAsked(part.Stage, has, color, next));

    /// <summary>For the next level, heroes of another colour only have to be there.</summary>
    /// <param name="has">The colour of the hero who must have them.</param>
    public static int StarsAsked(int stage, int has, int color, bool next) => next && has != color ? 0 : stage;
}
