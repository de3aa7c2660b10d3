using System.Globalization;

namespace Common;

/// <summary>The research of an academy.</summary>
public static class Research
{
    const long SecondsOfFirstLevel = 12 * 3600;

    /// <summary>
    /// The player's properties that speed up research in one branch, in percent. The first one belongs to branch 1.
    /// </summary>
    public static readonly string[] SpeedOfBranches = ["STProduceSpeedAdd", "STMilitarySpeedAdd", "STInteriorSpeedAdd"];

    /// <summary>Returns how many seconds research takes. Each level takes twice as long as the one before.</summary>
    /// <param name="speedBonus">Speed-up in percent.</param>
    public static long Seconds(int level, int speedBonus) =>
        (SecondsOfFirstLevel << (level - 1)) * 100 / (100 + speedBonus);

    /// <summary>
    /// Returns the text key that describes one of a technology's bonuses, such as "UIPropName_TaxCount+40".
    /// </summary>
    /// <param name="sign">The text "UIPropType_0" or "UIPropType_1", which is a plus in all languages.</param>
    public static string EffectKey(string bonus, float amount, string sign = "+") =>
        string.Create(CultureInfo.InvariantCulture, $"UIPropName_{bonus}{sign}{amount}");
}
