namespace Server.Features;

/// <summary>
/// The guests whom a letter of the pub brings. They are drawn and their chances calculated by the same rule.
/// </summary>
public static class PubGuests
{
    public const int Seats = 5;

    /// <param name="Weight">How often this guest comes, compared to others.</param>
    /// <param name="CanBeFirst">Whether this guest may take the first seat. If none of them may, all of them
    /// can.</param>
    public readonly record struct Guest(string Id, float Weight, bool CanBeFirst = true);

    /// <summary>Fills one seat after the other, without drawing anybody twice.</summary>
    /// <param name="random">Returns a random number from 0 to 1.</param>
    public static List<string> Draw(IEnumerable<Guest> possible, int seats, Func<float> random)
    {
        var waiting = possible.ToList();
        var seated = new List<string>();
        while (seated.Count < seats && waiting.Count > 0)
        {
            var next =
                seated.Count == 0 && waiting.Exists(static guest => guest.CanBeFirst)
                    ? waiting.FindAll(static guest => guest.CanBeFirst)
                    : waiting;
            var at = random() * next.Sum(static guest => guest.Weight);
            var chosen = next.FindIndex(guest => (at -= guest.Weight) < 0);
            var guest = next[chosen < 0 ? ^1 : chosen];
            waiting.Remove(guest);
            seated.Add(guest.Id);
        }
        return seated;
    }

    /// <summary>Returns the chance of each guest to get a seat, from 0 to 1.</summary>
    public static List<(string Id, double Chance)> Chances(IEnumerable<Guest> possible, int seats)
    {
        // Guests with the same weight have the same chance. Treating them as one group leaves few ways to fill the
        // seats.
        var kinds = possible.GroupBy(static guest => (guest.Weight, guest.CanBeFirst)).ToList();
        var waiting = kinds.ConvertAll(static kind => kind.Count());
        var seated = new double[kinds.Count];
        Fill(0, 1);
        return [.. kinds.SelectMany((kind, i) => kind.Select(guest => (guest.Id, seated[i] / kind.Count())))];

        void Fill(int seat, double chance)
        {
            if (seat == seats)
                return;
            var onlyFirst = seat == 0 && kinds.Exists(static kind => kind.Key.CanBeFirst);
            var all = 0.0;
            for (var i = 0; i < kinds.Count; i++)
                all += WeightOf(i, onlyFirst);
            for (var i = 0; i < kinds.Count; i++)
            {
                if (WeightOf(i, onlyFirst) is not (> 0 and var weight))
                    continue;
                seated[i] += chance * weight / all;
                waiting[i]--;
                Fill(seat + 1, chance * weight / all);
                waiting[i]++;
            }
        }

        double WeightOf(int kind, bool onlyFirst) =>
            onlyFirst && !kinds[kind].Key.CanBeFirst ? 0 : kinds[kind].Key.Weight * waiting[kind];
    }
}
