namespace Server.Features;

/// <summary>
/// The rule that decides which guests come to the pub after a letter. <see cref="Draw"/> applies it, and <see
/// cref="Chances"/> calculates how likely each guest is.
/// </summary>
public static class GuestDraw
{
    /// <summary>A guest who may come to the pub.</summary>
    /// <param name="Weight">How often this guest comes, compared to others.</param>
    /// <param name="CanBeFirst">Whether this guest can get the first seat. Ignored if no possible guest can.</param>
    public readonly record struct Guest(string Id, float Weight, bool CanBeFirst = true);

    /// <summary>Chooses a guest for each seat at random, and returns their ids. No guest is chosen twice.</summary>
    /// <param name="random">Returns a random number from 0 to 1.</param>
    public static List<string> Draw(IEnumerable<Guest> possible, int seats, Func<float> random)
    {
        var waiting = possible.ToList();
        var seated = new List<string>();
        while (seated.Count < seats && waiting.Count > 0)
        {
            var candidates = waiting;
            if (seated.Count == 0 && waiting.Exists(static guest => guest.CanBeFirst))
                candidates = waiting.FindAll(static guest => guest.CanBeFirst);
            var chosen = DrawOne(candidates, random());
            waiting.Remove(chosen);
            seated.Add(chosen.Id);
        }
        return seated;
    }

    /// <summary>
    /// Returns the guest at a position in the list, in which guests with more weight take up more room.
    /// </summary>
    /// <param name="position">From 0 for the start of the list to 1 for its end.</param>
    static Guest DrawOne(List<Guest> candidates, float position)
    {
        var left = position * candidates.Sum(static guest => guest.Weight);
        foreach (var guest in candidates)
        {
            left -= guest.Weight;
            if (left < 0)
                return guest;
        }
        // Rounding may leave a small rest, which counts for the last guest.
        return candidates[^1];
    }

    /// <summary>Returns the chance of each guest to get a seat, from 0 to 1.</summary>
    public static List<(string Id, double Chance)> Chances(IEnumerable<Guest> possible, int seats)
    {
        // Guests with the same weight have the same chance. Treating them as one group leaves far fewer combinations to
        // calculate.
        var kinds = possible.GroupBy(static guest => (guest.Weight, guest.CanBeFirst)).ToList();
        var waiting = kinds.ConvertAll(static kind => kind.Count());
        var seated = new double[kinds.Count];
        Fill(seat: 0, chance: 1);
        return [.. kinds.SelectMany((kind, i) => kind.Select(guest => (guest.Id, seated[i] / kind.Count())))];

        // Goes through all combinations of groups for this seat and those after it.
        void Fill(int seat, double chance)
        {
            if (seat == seats)
                return;
            var onlyFirst = seat == 0 && kinds.Exists(static kind => kind.Key.CanBeFirst);
            var totalWeight = 0.0;
            for (var i = 0; i < kinds.Count; i++)
                totalWeight += WeightOf(i, onlyFirst);
            for (var i = 0; i < kinds.Count; i++)
            {
                var weight = WeightOf(i, onlyFirst);
                if (weight <= 0)
                    continue;
                var chanceOfKind = chance * weight / totalWeight;
                seated[i] += chanceOfKind;
                waiting[i]--;
                Fill(seat + 1, chanceOfKind);
                waiting[i]++;
            }
        }

        double WeightOf(int kind, bool onlyFirst) =>
            onlyFirst && !kinds[kind].Key.CanBeFirst ? 0 : kinds[kind].Key.Weight * waiting[kind];
    }
}
