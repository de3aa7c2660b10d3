using TestKit.Lords;
using Xunit.Abstractions;

/// <summary>
/// Tests with simulated players: one follows the tasks, one does everything too early. `dotnet run --project
/// tools/lords` plays whole months.
/// </summary>
public sealed class LordTests(ITestOutputHelper output)
{
    [Fact]
    public async Task The_first_evening_brings_a_castle_level_and_open_upgrades()
    {
        await using var month = new Month(Habit.All.Take(2));
        month.Play(day: 1, until: 2 * Hour);
        output.WriteLine(month.Pace());
        Assert.All(month.Lords, static lord =>
        {
            Assert.InRange(lord.Diary.Firsts["castle 3"], 5 * Minute, 20 * Minute);
            Assert.InRange(lord.Diary.Firsts["castle 4"], 0, 1 * Hour);
            Assert.False(lord.Diary.Firsts.ContainsKey("castle 8"));
            Assert.InRange(lord.CouldBuild, 1, 100);
        });
        // A lord who spends everything immediately may have to wait a night for the next castle.
        Assert.InRange(month.Lords[0].Diary.Firsts["castle 5"], 10 * Minute, 2 * Hour);
        // At the end of this block, the server is disposed and throws any unexpected error that it had.
    }

    /// <summary>
    /// Harvests and prices must be in proportion. Stores that never fill would make players wait, and stores that are
    /// always full would mean that there is nothing to buy.
    /// </summary>
    [Fact]
    public async Task The_first_week_brings_castle_level_eight_and_uses_all_harvests()
    {
        await using var month = new Month(Habit.All.Take(1));
        month.Play(days: 9, output.WriteLine);
        output.WriteLine(month.Pace());
        var diary = month.Lords[0].Diary;
        Assert.InRange(diary.Firsts["castle 8"], 4 * Day, 9 * Day);
        // Players below level 10 wouldn't see the countdown to the end of peace on the seventh day.
        Assert.InRange(diary.Firsts["level 10"], 0, 6 * Day);
        Assert.InRange(diary.Pages.Average(static page => page.Left.Average()), 10, 80);
    }
}
