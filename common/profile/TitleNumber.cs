namespace Common;

/// <summary>
/// The higher one of a player's rank of nobility and their honour, as a single number that can be compared. Each honour
/// is just below the rank with the same number.
/// </summary>
public static class TitleNumber
{
    public static int Of(int rank, int honour) => Math.Max(2 * rank, 2 * honour - 1);

    /// <summary>Returns the number of the rank or honour, and which of the two it is.</summary>
    public static (int Number, bool IsHonour) Read(int title) => ((title + 1) / 2, title % 2 != 0);
}
