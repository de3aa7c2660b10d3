namespace Common;

/// <summary>The effects of officers' skills on their work. In a post that suits it, a skill counts twice.</summary>
public static class OfficerSkills
{
    /// <summary>Shortens the officer's work.</summary>
    public const int Diligence = 201;

    /// <summary>Lowers the price of the officer's work.</summary>
    public const int Thrift = 202;

    /// <summary>Improves how the officer's work changes the prosperity of the cities.</summary>
    public const int Cheer = 203;

    /// <summary>Improves how the officer's work changes the public order of the cities.</summary>
    public const int FirmHand = 204;

    /// <summary>Increases the experience that the officer gains from work.</summary>
    public const int Teacher = 205;

    const int ReductionPerLevel = 5;
    const int IncreasePerLevel = 10;
    const int Percent = 100;

    public static int Strength(int level, bool isSuited) => isSuited ? level * 2 : level;

    /// <summary>Returns a time or price after an officer's skill has reduced it.</summary>
    public static int Reduce(int amount, int strength) => amount - amount * ReductionPerLevel * strength / Percent;

    /// <summary>
    /// Returns the experience after an officer's skill has increased it. It is rounded up, so that even the smallest
    /// work gains something.
    /// </summary>
    public static int Increase(int amount, int strength) =>
        amount + (amount * IncreasePerLevel * strength + Percent - 1) / Percent;
}
