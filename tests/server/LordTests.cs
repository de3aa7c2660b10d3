using TestKit.Lords;

/// <summary>Lords who play by themselves on their first evening: one follows the tasks, one does everything too early.</summary>
public sealed class LordTests
{
    [Fact]
    public async Task A_first_evening_leads_to_a_castle_and_leaves_something_to_build()
    {
        const int minute = 60, hour = 3600;
        await using var month = new Month(Habit.All.Take(2));
        month.Play(day: 1, until: 2 * hour);
        Assert.All(month.Lords, static lord =>
        {
            Assert.InRange(lord.Diary.Firsts["castle 3"], 5 * minute, 20 * minute);
            Assert.InRange(lord.Diary.Firsts["castle 4"], 0, 1 * hour);
            Assert.False(lord.Diary.Firsts.ContainsKey("castle 8"));
            Assert.InRange(lord.CouldBuild, 1, 100);
        });
        // Who spends everything at once may reach the next castle only after a night.
        Assert.InRange(month.Lords[0].Diary.Firsts["castle 5"], 10 * minute, 2 * hour);
        // Whatever the server did not expect is thrown when it ends.
    }
}
