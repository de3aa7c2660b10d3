namespace Common;

/// <summary>What a bond of heroes asks before it begins or grows, for the player who reads of it and for the server.</summary>
public static class BondRules
{
    public const int HighestLevel = 9;

    /// <param name="asked">The heroes, and the stars that each must have.</param>
    /// <param name="color">Of the hero who asks. For the next level, heroes of another colour only have to be there.</param>
    public static bool IsMet(IEnumerable<(string Hero, int Stage)> asked, Func<string, (int Color, int Stage)?> held, int color, bool next) =>
        asked.All(part => held(part.Hero) is var (has, stage) && (next && has != color || stage >= part.Stage));
}
