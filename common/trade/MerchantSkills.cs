namespace Common;

/// <summary>
/// The effects of merchants' skills on the fleet that they sail with. For profit and boxes, only the best merchant
/// aboard counts.
/// </summary>
public static class MerchantSkills
{
    /// <summary>Raises the profit of a trade.</summary>
    public const int Salesmanship = 301;

    /// <summary>Lets the player open more boxes for free after a trade.</summary>
    public const int Contacts = 302;

    /// <summary>Raises the experience that the merchant gains on a voyage.</summary>
    public const int QuickMind = 303;

    const int ProfitPerLevel = 4;
    const int ExperiencePerLevel = 10;
    const int Percent = 100;
    const int VoyageExperience = 20;

    /// <summary>Returns the profit of a trade with the merchant's bonus.</summary>
    public static int Profit(int profit, int level) => profit + Math.Max(0, profit) * ProfitPerLevel * level / Percent;

    /// <summary>Returns how many boxes the player can open for free after a trade.</summary>
    public static int FreeBoxes(int freeBoxes, int level) => Math.Min(SeaTrade.Boxes, freeBoxes + (level + 1) / 2);

    /// <summary>Returns the experience that a merchant gains on a voyage.</summary>
    /// <param name="level">The level of the merchant's skill <see cref="QuickMind"/>, or 0 without it.</param>
    public static int Experience(int level) =>
        VoyageExperience + VoyageExperience * ExperiencePerLevel * level / Percent;
}
