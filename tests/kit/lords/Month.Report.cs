/*
 * Turns what the lords' diaries, the order book and the sweep counters gathered during play into
 * plain text. Report writes one section for each lord, then hands the same builder to the methods
 * that add tables and totals; Pace fills a builder of its own, so its two tables can also be had
 * alone. The tables share one layout: a label padded to 22 characters, then a right-aligned column
 * for each lord in the order of the list. A heading and its rows must therefore keep equal widths.
 * The figures cover only the days played so far, so play first and report afterwards.
 */
using System.Text;

namespace TestKit.Lords;

public sealed partial class Month
{
    /// <summary>
    /// Caps both the lists made by Most and the list of slowest orders in WriteLoad.
    /// </summary>
    const int StopsShown = 4;

    public string Report()
    {
        var report = new StringBuilder();
        foreach (var lord in lords)
        {
            report.AppendLine($"\n{lord.Habit.Lord} {lord.Habit.Words}");
            foreach (var page in lord.Diary.Pages)
            {
                report.AppendLine(
                    $"  day {page.Day, 2}, {page.Seconds / Durations.Minute, 3} min: {page.Has} (+{page.Earned} -{page.Spent} copper), "
                        + $"stores {string.Join('/', page.Found)}% on arrival, {string.Join('/', page.Left)}% at the end"
                );
                report.AppendLine(
                    $"          could raise {page.CouldDo}; stopped by {Most(page.Stops, static stop => stop)}"
                );
            }
            // Both books count by kind and order together, so grouping by kind gives one line for
            // each kind, with its orders ranked by amount. Entries (wood, A) = 5 and (wood, B) = 9
            // become "wood came from B (9), A (5)".
            foreach (
                var (book, way) in new (Dictionary<(string What, string Order), long>, string)[]
                {
                    (lord.Diary.Gains, "came from"),
                    (lord.Diary.Costs, "went into"),
                }
            )
            foreach (var kind in book.GroupBy(static entry => entry.Key.What))
                report.AppendLine($"  {kind.Key} {way} {Most(kind, static entry => entry.Order)}");
        }
        report.Append(Pace());
        WriteGrowth(report);
        WriteLoad(report);
        WriteOrders(report);
        return report.ToString();
    }

    /// <summary>Lists the highest counts, as "name (number)".</summary>
    static string Most<TName, TCount>(IEnumerable<KeyValuePair<TName, TCount>> counted, Func<TName, string> nameOf) =>
        string.Join(
            ", ",
            counted
                .OrderByDescending(static entry => entry.Value)
                .Take(StopsShown)
                .Select(entry => $"{nameOf(entry.Key)} ({entry.Value})")
        );

    /// <summary>
    /// Returns a report of when each lord reached which step, and how full their stores were on some of the days.
    /// </summary>
    public string Pace()
    {
        var report = new StringBuilder();
        WriteSteps(report);
        WriteWealth(report);
        return report.ToString();
    }

    void WriteSteps(StringBuilder report)
    {
        report.AppendLine(
            $"\n{"reached after", -22}{string.Concat(lords.Select(static lord => $"{lord.Habit.Lord, 12}"))}"
        );
        // The rows are the union of all lords' steps, in the order met when going through lord
        // after lord. A step that only one lord reached still gets a row, with "-" for the others.
        foreach (var what in lords.SelectMany(static lord => lord.Diary.Firsts.Keys).Distinct())
            report.AppendLine(
                $"{what,-22}{string.Concat(lords.Select(lord =>
                $"{(lord.Diary.Firsts.TryGetValue(what, out var when) ? Time(when) : "-"),12}"))}"
            );
    }

    /// <summary>
    /// Writes how full each lord's stores were on some of the days, before and after a visit, and how much copper was
    /// left. If the stores are always full, there is too little to buy.
    /// </summary>
    void WriteWealth(StringBuilder report)
    {
        int[] days = [1, 2, 3, 5, 7, 10, 14, 18, 22, 26, 30];
        report.AppendLine(
            $"\n{"stores and copper", -22}{string.Concat(lords.Select(static lord => $"{lord.Habit.Lord, 20}"))}"
        );
        // A day appears as soon as one lord's diary has got that far. After twelve days of play,
        // the rows end with day 10.
        foreach (var day in days.Where(day => lords.Exists(lord => lord.Diary.Day >= day)))
            report.AppendLine($"{$"day {day}", -22}{string.Concat(lords.Select(lord => $"{Wealth(lord, day), 20}"))}");

        // Uses only the lord's first page of that day. Found [40, 60], Left [80, 100] and 12340
        // copper give "50>90% 12.3k". The length check comes first because Average throws on an
        // empty array; a day without a page also ends as "-".
        static string Wealth(Lord lord, int day) =>
            lord.Diary.Pages.FirstOrDefault(page => page.Day == day) is { Left.Length: > 0 } page
                ? $"{page.Found.Average():0}>{page.Left.Average():0}% {page.Copper / 1000.0:0.0}k"
                : "-";
    }

    void WriteGrowth(StringBuilder report)
    {
        report.AppendLine(
            $"\n{"steps of heroes", -22}{string.Concat(lords.Select(static lord => $"{lord.Habit.Lord, 12}"))}"
        );
        foreach (var what in lords.SelectMany(static lord => lord.Diary.Growth.Keys).Distinct())
            report.AppendLine(
                $"{what, -22}{string.Concat(lords.Select(lord => $"{lord.Diary.Growth.GetValueOrDefault(what)?.Count ?? 0, 12}"))}"
            );
        report.AppendLine(
            $"{"longest pause, days", -22}{string.Concat(lords.Select(static lord => $"{lord.Diary.LongestPause, 12}"))}"
        );
    }

    /// <summary>
    /// Expects seconds since the start of day 1. 7199 gives "119 min", 7200 gives "2.0 h", and
    /// exactly one day gives "day 2", because days count from 1.
    /// </summary>
    static string Time(long seconds) =>
        seconds < 2 * Durations.Hour ? $"{seconds / Durations.Minute} min"
        : seconds < Day ? $"{seconds / (double)Durations.Hour:0.0} h"
        : $"day {1 + seconds / Day}";

    /// <summary>Writes how much work the server had. On a busy machine everything takes longer.</summary>
    void WriteLoad(StringBuilder report) =>
        report.AppendLine(
            $"\n{Orders.Given} orders, {Orders.MillisecondsOfEach:0.0} ms each; "
                + $"{sweeps} looks at what is due, {sweeping.TotalMilliseconds / Math.Max(1, sweeps):0.0} ms each; the slowest orders: "
                + string.Join(
                    ", ",
                    Orders.Slowest.Take(StopsShown).Select(static order => $"{order.Order} ({order.Each:0.0} ms)")
                )
        );

    void WriteOrders(StringBuilder report)
    {
        report.AppendLine($"\n{Orders.Working} of {Orders.Count} orders did something. The others:");
        // False sorts before true, so orders without a known reason come first. The sort is stable
        // and keeps the order book's own sequence within both halves.
        foreach (var (order, why, reason) in Orders.Open.OrderBy(static open => open.Reason is not null))
            report.AppendLine($"  {order}: {(reason is null ? $"{why}   <-- a dead end?" : $"{reason} ({why})")}");
    }
}
