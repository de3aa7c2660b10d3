namespace Common;

/// <summary>
/// The levy, which immediately brings what a city yields in some hours. Client and server compute it alike, in single
/// precision, so that the player gets the number that was shown.
/// </summary>
public static class ForcedCollection
{
    const float BuffFactor = 0.0001f;

    /// <summary>Returns the amount of a resource that a city and the player's land yield in an hour.</summary>
    /// <param name="fields">The hourly yield of the city's fields.</param>
    /// <param name="percent">Bonus of the city's mill, in ten-thousandths.</param>
    /// <param name="land">The hourly yield of the player's land outside of the city.</param>
    public static long PerHour(int fields, int percent, int land) =>
        (long)MathF.Ceiling((percent * BuffFactor + 1) * fields) + land;

    public static int Gain(float hours, long perHour) => (int)MathF.Ceiling(hours * perHour);

    /// <summary>Returns the amount that a levy for silver brings.</summary>
    /// <param name="amount">The amount that a free levy would bring.</param>
    /// <param name="rate">The yield of a levy for silver, in percent of a free one.</param>
    public static long Paid(long amount, int rate) => (long)(rate / 100f * amount);
}
