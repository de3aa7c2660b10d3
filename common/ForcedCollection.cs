namespace Common;

/// <summary>
/// A forced collection brings at once what a city yields in some hours. Client and server reckon it alike, in single
/// precision, so that the player gets the number that he was shown.
/// </summary>
public static class ForcedCollection
{
    const float BuffFactor = 0.0001f;

    /// <param name="fields">What the city's fields yield an hour.</param>
    /// <param name="percent">What its mill adds, in ten-thousandths.</param>
    /// <param name="land">What the player's land yields besides.</param>
    public static long PerHour(int fields, int percent, int land) => (long)MathF.Ceiling((percent * BuffFactor + 1) * fields) + land;

    public static int Gain(float hours, long perHour) => (int)MathF.Ceiling(hours * perHour);

    /// <param name="rate">What a collection for silver brings, in hundredths of a free one.</param>
    public static long Paid(long amount, int rate) => (long)(rate / 100f * amount);
}
