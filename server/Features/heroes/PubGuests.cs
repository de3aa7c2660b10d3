namespace Server.Features;

/// <summary>Who sits down when a letter of the tavern goes out, and how likely: one and the same rule seats the guests and tells their chances.</summary>
public static class PubGuests
{
    public const int Seats = 5;

    /// <param name="Weight">How often he comes, beside others.</param>
    /// <param name="Opens">May take the first seat. Where nobody may, everybody does.</param>
    public readonly record struct Guest(string Id, float Weight, bool Opens = true);

    /// <summary>Seat after seat, and nobody twice.</summary>
    /// <param name="random">From 0 to 1.</param>
    public static List<string> Draw(IEnumerable<Guest> possible, int seats, Func<float> random)
    {
        var (waiting, seated) = (possible.ToList(), new List<string>());
        while (seated.Count < seats && waiting.Count > 0)
        {
            var next = seated.Count == 0 && waiting.Exists(static guest => guest.Opens) ? waiting.FindAll(static guest => guest.Opens) : waiting;
            var at = random() * next.Sum(static guest => guest.Weight);
            var chosen = next.FindIndex(guest => (at -= guest.Weight) < 0);
            var guest = next[chosen < 0 ? ^1 : chosen];
            waiting.Remove(guest);
            seated.Add(guest.Id);
        }
        return seated;
    }

    /// <summary>How likely each of them is seated, from 0 to 1.</summary>
    public static List<(string Id, double Chance)> Chances(IEnumerable<Guest> possible, int seats)
    {
        // Who has the same weight has the same chance: that leaves few ways to fill the seats.
        var kinds = possible.GroupBy(static guest => (guest.Weight, guest.Opens)).ToList();
        var (waiting, seated) = (kinds.ConvertAll(static kind => kind.Count()), new double[kinds.Count]);
        Fill(0, 1);
        return [.. kinds.SelectMany((kind, i) => kind.Select(guest => (guest.Id, seated[i] / kind.Count())))];

        void Fill(int seat, double chance)
        {
            if (seat == seats) return;
            var opens = seat == 0 && kinds.Exists(static kind => kind.Key.Opens);
            var all = 0.0;
            for (var i = 0; i < kinds.Count; i++) all += WeightOf(i, opens);
            for (var i = 0; i < kinds.Count; i++)
            {
                if (WeightOf(i, opens) is not (> 0 and var weight)) continue;
                seated[i] += chance * weight / all;
                waiting[i]--;
                Fill(seat + 1, chance * weight / all);
                waiting[i]++;
            }
        }

        double WeightOf(int kind, bool opens) => opens && !kinds[kind].Key.Opens ? 0 : kinds[kind].Key.Weight * waiting[kind];
    }
}
