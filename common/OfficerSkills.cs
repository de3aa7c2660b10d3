namespace Common;

/// <summary>What the skills of officers do for their work. At a post that suits it a skill counts twice.</summary>
public static class OfficerSkills
{
    public const int Diligence = 201, Thrift = 202, Cheer = 203, FirmHand = 204, Teacher = 205;

    const int LessPerLevel = 5, MorePerLevel = 10, Whole = 100;

    public static int Strength(int level, bool suits) => suits ? level * 2 : level;

    /// <summary>Time and money.</summary>
    public static int Less(int amount, int strength) => amount - amount * LessPerLevel * strength / Whole;
    /// <summary>Experience. The smallest work teaches more, too.</summary>
    public static int More(int amount, int strength) => amount + (amount * MorePerLevel * strength + Whole - 1) / Whole;

    /// <summary>Of several heroes who know it and go together, only the best helps.</summary>
    public static bool OnlyBestCounts(int skill) => skill is MerchantSkills.Salesmanship or MerchantSkills.Contacts || Explorers.Seeks(skill);
}
