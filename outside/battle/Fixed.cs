namespace Outside.Battle;

/// <summary>
/// Whole numbers in place of fractions. Machines round fractions differently, but a battle must end the same on each of
/// them.
/// </summary>
static class Fixed
{
    /// <summary>The number that stands for one unit of the battlefield.</summary>
    public const int One = 65536;

    const int MaxWhole = 1_000_000;
    const int DecimalPlaces = 4;
    const int OneOfPlaces = 10_000;

    public static int OfThousandths(long thousandths) => (int)(thousandths * One / 1000);

    public static float ToFloat(int value) => value / (float)One;

    /// <summary>Returns the largest whole number whose square is not above <paramref name="n"/>.</summary>
    public static long Root(long n)
    {
        if (n <= 0)
            return 0;
        var root = (long)Math.Sqrt(n); // only a guess: the last digit may differ between machines
        while (root * root > n)
            root--;
        while ((root + 1) * (root + 1) <= n)
            root++;
        return root;
    }

    public static long Length(long x, long z) => Root(x * x + z * z);

    /// <summary>Returns a decimal number in ten-thousandths, or 0 if it can't be parsed.</summary>
    public static long TenThousandths(ReadOnlySpan<char> text)
    {
        text = text.Trim();
        var isNegative = text.StartsWith("-");
        if (isNegative || text.StartsWith("+"))
            text = text[1..];
        var value = 0L;
        var places = -1;
        foreach (var letter in text)
        {
            if (letter == '.' && places < 0)
                places = 0;
            else if (!char.IsAsciiDigit(letter))
                return 0;
            else if (places < DecimalPlaces)
            {
                value = Math.Min(value * 10 + letter - '0', (long)MaxWhole * OneOfPlaces * 10);
                if (places >= 0)
                    places++;
            }
        }
        for (var missing = Math.Max(places, 0); missing < DecimalPlaces; missing++)
            value *= 10;
        value = Math.Min(value, (long)MaxWhole * OneOfPlaces);
        return isNegative ? -value : value;
    }
}
