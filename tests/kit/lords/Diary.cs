namespace TestKit.Lords;

/// <summary>What a lord remembers of his days.</summary>
public sealed class Diary
{
    /// <summary>A day: what he has at its end, and what stopped him how often.</summary>
    public sealed class Page(int day)
    {
        public int Day => day;
        public int Seconds;
        /// <summary>Of copper, which is the first that late players lack.</summary>
        public long Earned, Spent;
        public long Copper;
        /// <summary>How full his stores were, in percent: the fullest that he found, and those that he left last.</summary>
        public int[] Found = [], Left = [];
        public string Has = "", CouldDo = "";
        public Dictionary<string, int> Stops { get; } = [];
    }

    readonly List<Page> pages = [];
    readonly Dictionary<string, long> firsts = [];

    public IReadOnlyList<Page> Pages => pages;
    public bool HasBegun { get; private set; }

    /// <summary>Today, counted from 1.</summary>
    public int Day { get; set; } = 1;

    /// <summary>When something was reached for the first time, in seconds since the world began.</summary>
    public IReadOnlyDictionary<string, long> Firsts => firsts;
    public long Now { get; set; }
    internal void Reached(string what) => firsts.TryAdd(what, Now);

    Page Today
    {
        get
        {
            if (pages.Count == 0 || pages[^1].Day != Day) pages.Add(new(Day));
            return pages[^1];
        }
    }

    internal int SecondsOfToday => Today.Seconds;
    internal void Comes(int[] stores)
    {
        HasBegun = true;
        if (Today.Found.Length == 0 || stores.Sum() > Today.Found.Sum()) Today.Found = stores;
    }

    internal void Stopped(string why) => Today.Stops[why] = Today.Stops.GetValueOrDefault(why) + 1;

    /// <summary>The steps of heroes: what, and on which days.</summary>
    public Dictionary<string, List<int>> Growth { get; } = [];
    internal void Grew(string what)
    {
        if (!Growth.TryGetValue(what, out var days)) Growth[what] = days = [];
        days.Add(Day);
    }

    /// <summary>The longest time in which no hero of his took a step.</summary>
    public int LongestPause => Growth.Values.SelectMany(static days => days).Append(0).Append(Day).Distinct().Order().ToList() is var all
        ? all.Zip(all.Skip(1)).Max(static pair => pair.Second - pair.First) : 0;

    /// <summary>Which orders brought how much of resources and money, and which cost how much.</summary>
    public Dictionary<(string What, string Order), long> Gains { get; } = [];
    public Dictionary<(string What, string Order), long> Costs { get; } = [];
    internal void Moved(string what, string order, long amount)
    {
        var book = amount > 0 ? Gains : Costs;
        book[(what, order)] = book.GetValueOrDefault((what, order)) + Math.Abs(amount);
        if (what != "Copper") return;
        if (amount > 0) Today.Earned += amount;
        else Today.Spent -= amount;
    }

    internal void Note(int seconds, string has, string could, int[] stores, long copper)
    {
        Today.Seconds += seconds;
        (Today.Has, Today.CouldDo, Today.Left, Today.Copper) = (has, could, stores, copper);
    }
}
