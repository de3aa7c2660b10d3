namespace Common;

public static class MedalRules
{
    /// <summary>
    /// Returns how many copies of a medal a player can donate to their alliance. One always stays with the player.
    /// </summary>
    /// <param name="owned">How many copies the player has.</param>
    public static int MostToDonate(int owned) => Math.Max(0, owned - 1);
}
