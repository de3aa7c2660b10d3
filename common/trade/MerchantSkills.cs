namespace Common;

/// <summary>
/// The effects of merchants' skills on the fleet that they sail with. Only the best merchant aboard counts.
/// </summary>
public static class MerchantSkills
{
    public const int Salesmanship = 301;
    public const int Contacts = 302;
    public const int QuickMind = 303;

    const int MorePerLevel = 4;
    const int QuickerPerLevel = 10;
    const int Whole = 100;
    const int Voyage = 20;

    /// <summary>Returns the profit of a voyage with the merchant's bonus.</summary>
    public static int Gain(int gain, int level) => gain + Math.Max(0, gain) * MorePerLevel * level / Whole;

    /// <summary>Returns how many boxes the player can open for free after a voyage.</summary>
    public static int Boxes(int free, int level) => Math.Min(SeaTrade.Boxes, free + (level + 1) / 2);

    /// <summary>Returns the experience that a merchant gains on a voyage.</summary>
    /// <param name="level">The level of the merchant's skill <see cref="QuickMind"/>, or 0 without it.</param>
    public static int Lesson(int level) => Voyage + Voyage * QuickerPerLevel * level / Whole;
}
