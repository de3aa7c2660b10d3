using Common;

namespace TestKit.Lords;

/// <summary>A lord's record of each day.</summary>
public sealed class Diary
{
    /// <summary>
    /// A day of the lord: the possessions at its end, and the number of times that something stopped the lord.
    /// </summary>
    public sealed class Page(int day)
    {
        public int Day => day;
        public int Seconds;

        // Amounts of copper, which is the first thing that advanced players run out of.
        public long Earned;
        public long Spent;

        public long Copper;

        // How full the stores were, in percent: at the visit when they were fullest, and at the end of the last visit.
        public int[] Found = [];
        public int[] Left = [];

        // What the lord had at the end of the last visit, and how many buildings could be raised then.
        public string Has = "";
        public string CouldDo = "";

        /// <summary>How many times each obstacle stopped the lord.</summary>
        public Dictionary<string, int> Stops { get; } = [];
    }

    readonly List<Page> pages = [];
    readonly Dictionary<string, long> firsts = [];

    public IReadOnlyList<Page> Pages => pages;
    public bool HasBegun { get; private set; }

    /// <summary>The number of the current day, from 1 on.</summary>
    public int Day { get; set; } = 1;

    /// <summary>
    /// The times at which the lord first reached something, such as "castle 5", in seconds since the world began.
    /// </summary>
    public IReadOnlyDictionary<string, long> Firsts => firsts;

    /// <summary>The seconds since the world began.</summary>
    public long Now { get; set; }

    internal void NoteFirst(string what) => firsts.TryAdd(what, Now);

    Page Today
    {
        get
        {
            if (pages.Count == 0 || pages[^1].Day != Day)
                pages.Add(new(Day));
            return pages[^1];
        }
    }

    internal int SecondsOfToday => Today.Seconds;

    internal void NoteArrival(int[] stores)
    {
        HasBegun = true;
        if (Today.Found.Length == 0 || stores.Sum() > Today.Found.Sum())
            Today.Found = stores;
    }

    internal void NoteObstacle(string why) => Today.Stops[why] = Today.Stops.GetValueOrDefault(why) + 1;

    /// <summary>The steps in which heroes grew, each with the days on which it happened.</summary>
    public Dictionary<string, List<int>> Growth { get; } = [];

    internal void NoteGrowth(string what)
    {
        if (!Growth.TryGetValue(what, out var days))
            Growth[what] = days = [];
        days.Add(Day);
    }

    /// <summary>
    /// The largest number of days between two days on which any of the lord's heroes grew. The beginning and today
    /// count as such days, too.
    /// </summary>
    public int LongestPause
    {
        get
        {
            List<int> days = [0, .. Growth.Values.SelectMany(static days => days).Order(), Day];
            return days.Zip(days.Skip(1)).Max(static pair => pair.Second - pair.First);
        }
    }

    // The amounts of resources, copper and silver that each order brought or cost.
    public Dictionary<(string What, string Order), long> Gains { get; } = [];

    public Dictionary<(string What, string Order), long> Costs { get; } = [];

    internal void NoteGain(string what, string order, long amount)
    {
        var book = amount > 0 ? Gains : Costs;
        book[(what, order)] = book.GetValueOrDefault((what, order)) + Math.Abs(amount);
        if (what != Currencies.Copper)
            return;
        if (amount > 0)
            Today.Earned += amount;
        else
            Today.Spent -= amount;
    }

    internal void NoteVisit(int seconds, string has, string couldDo, int[] stores, long copper)
    {
        Today.Seconds += seconds;
        Today.Has = has;
        Today.CouldDo = couldDo;
        Today.Left = stores;
        Today.Copper = copper;
    }
}
