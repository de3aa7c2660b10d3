namespace Common;

/// <summary>
/// A task that takes goods and gives one of several others for them at random. Its table writes
/// "good,count:good,count,weight,-,shown;...".
/// </summary>
public sealed record ExchangeTask(string Good, int Count, IReadOnlyList<ExchangeTask.Outcome> Outcomes)
{
    const int Percent = 100;

    /// <summary>A possible result of the exchange: the goods that the player gets.</summary>
    /// <param name="Weight">How likely this outcome is, compared with the weights of the others.</param>
    public sealed record Outcome(string Good, int Count, int Weight, bool Shown);

    /// <summary>Returns the task from its text in the table, or null if the text is incomplete.</summary>
    public static ExchangeTask? Read(string info)
    {
        if (
            info.Split(':') is not [var cost, var outcomeList]
            || cost.Split(',') is not [var good, var costCount]
            || !int.TryParse(costCount, out var count)
            || count < 1
        )
            return null;
        var outcomes = new List<Outcome>();
        foreach (var part in outcomeList.Split(';'))
            if (
                part.Split(',') is [var outcomeGood, var outcomeCount, var weight, _, var shown]
                && int.TryParse(outcomeCount, out var goodCount)
                && int.TryParse(weight, out var weightNumber)
                && goodCount > 0
                && weightNumber > 0
            )
                outcomes.Add(new(outcomeGood, goodCount, weightNumber, Shown: shown == "1"));
        return outcomes.Count > 0 ? new(good, count, outcomes) : null;
    }

    int TotalWeight => Outcomes.Sum(static outcome => outcome.Weight);

    /// <summary>Returns the chance of an outcome in percent.</summary>
    public int ChanceOf(Outcome outcome) => outcome.Weight * Percent / TotalWeight;
}
