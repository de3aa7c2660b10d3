namespace Bench;

/// <summary>
/// The measurement of two variants in turns, so that other programs on the machine disturb both alike.
/// </summary>
static class AlternatingRuns
{
    const int Frames = 40;
    const int Rounds = 6;

    /// <summary>
    /// Returns the median cost of the first variant, divided by that of the second. The first round is only a warm-up.
    /// </summary>
    public static double Ratio(Variant measured, Variant reference)
    {
        var measuredCosts = new List<double>();
        var referenceCosts = new List<double>();
        for (var round = 0; round <= Rounds; round++)
        {
            var first = Cost(measured);
            var second = Cost(reference);
            if (round == 0)
                continue;
            measuredCosts.Add(first);
            referenceCosts.Add(second);
        }
        Details.Print(() => $"a turn costs {Median(measuredCosts):0} and {Median(referenceCosts):0}");
        return Median(measuredCosts) / Median(referenceCosts);
    }

    public static double Median(List<double> values)
    {
        values.Sort();
        return (values[(values.Count - 1) / 2] + values[values.Count / 2]) / 2;
    }

    static double Cost(Variant variant)
    {
        variant.Begin?.Invoke();
        variant.Frame();
        var start = ThreadClock.Now;
        for (var i = 0; i < Frames; i++)
            variant.Frame();
        return ThreadClock.Now - start;
    }
}
