namespace Common;

/// <summary>What cards that a player bought bring him, as long as they hold.</summary>
public static class PayCards
{
    public const string Month = "MonthCard", Quarter = "QuarterCard";
    /// <summary>Only lets armies march by themselves.</summary>
    public const string Orders = "AutoAssist";

    /// <summary>What his heroes found and learned while he was away comes so many times.</summary>
    public static int Gains(int cards) => 1 + cards;

    /// <summary>So long each card holds; 0 for what is none. Armies march by themselves all that time.</summary>
    public static int DaysOf(string product) => product switch { Month or Orders => 30, Quarter => 90, _ => 0 };

    /// <summary>A card ends with a day, and days begin with midnight eight hours ahead of UTC, wherever server and player are.</summary>
    public static DateTime DateAt(long seconds) => DateTime.UnixEpoch.AddHours(8).AddSeconds(seconds);
}
