using TestKit.Lords;
using Xunit.Abstractions;

/// <summary>
/// Lords who play by themselves: one follows the tasks, one does everything too early. `dotnet run --project tools/lords` plays whole months.
/// </summary>
public sealed class LordTests(ITestOutputHelper output)
{
    const int Minute = 60, Hour = 3600, Day = 86400;

    [Fact]
    public async Task A_first_evening_leads_to_a_castle_and_leaves_something_to_build()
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
        // Who spends everything at once may reach the next castle only after a night.
        Assert.InRange(month.Lords[0].Diary.Firsts["castle 5"], 10 * Minute, 2 * Hour);
        // Whatever the server did not expect is thrown when it ends.
    }

    /// <summary>
    /// Harvests and prices keep their proportion: nobody waits for stores that never fill, or leaves them full because there is nothing to wish
    /// for.
    /// </summary>
    [Fact]
    public async Task A_first_week_leads_to_the_eighth_castle_and_its_harvests_are_needed()
    {
        await using var month = new Month(Habit.All.Take(1));
        month.Play(days: 9, output.WriteLine);
        output.WriteLine(month.Pace());
        var diary = month.Lords[0].Diary;
        Assert.InRange(diary.Firsts["castle 8"], 4 * Day, 9 * Day);
        Assert.InRange(diary.Pages.Average(static page => page.Left.Average()), 10, 80);
    }
}
