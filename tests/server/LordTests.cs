using TestKit.Lords;

/// <summary>Lords who play by themselves on their first day: one follows the tasks, one does everything too early.</summary>
public sealed class LordTests
{
    [Fact]
    public async Task A_first_day_has_its_pace_and_no_dead_end()
    {
        const int minute = 60, hour = 3600;
        await using var month = new Month(Habit.All.Take(2));
        month.Play(days: 1, static _ => { });
        Assert.All(month.Lords, static lord =>
        {
            Assert.InRange(lord.Diary.Firsts["castle 3"], 0, 15 * minute);
            Assert.InRange(lord.Diary.Firsts["castle 5"], 10 * minute, 2 * hour);
            // Tomorrow has something to build too.
            Assert.False(lord.Diary.Firsts.ContainsKey("castle 8"));
            Assert.InRange(lord.CouldBuild, 1, 100);
        });
        // Whatever the server did not expect is thrown when it ends.
    }
}
