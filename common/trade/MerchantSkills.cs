namespace Common;

/// <summary>What the skills of merchants do for the fleets that they sail with. The best one aboard counts.</summary>
public static class MerchantSkills
{
    public const int Salesmanship = 301, Contacts = 302, QuickMind = 303;

    const int MorePerLevel = 4, QuickerPerLevel = 10, Whole = 100, Voyage = 20;

    /// <summary>What is left of a voyage.</summary>
    public static int Gain(int gain, int level) => gain + Math.Max(0, gain) * MorePerLevel * level / Whole;

    /// <summary>Boxes that open for nothing.</summary>
    public static int Boxes(int free, int level) => Math.Min(SeaTrade.Boxes, free + (level + 1) / 2);

    /// <summary>What the merchant himself learns on a voyage.</summary>
    public static int Lesson(int level) => Voyage + Voyage * QuickerPerLevel * level / Whole;
}
