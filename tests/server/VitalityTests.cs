using Server.World;

/// <summary>
/// Tests that a day's work brings vitality, which opens each box once and begins at 0 on the next day.
/// </summary>
public sealed class VitalityTests : PlayerTest
{
    const int FirstBox = 0;
    const int LoginTask = 8;
    const int LoginValue = 5;

    (int Value, int Boxes) State => Ask(() => (Anna.Role.VitalityValue, Anna.Role.VitalityRecv));
    long Copper => server.Money("Anna", Purse.Copper);

    [Fact]
    public void Activity_points_open_each_box_once_and_are_reset_daily()
    {
        Assert.Equal((LoginValue, 0), State);
        var copperBefore = Copper;
        Open(FirstBox);
        Assert.Equal(copperBefore, Copper);

        // Only a limited number of tax collections counts per day.
        Work(GameEvent.Taxed, times: 9);
        Assert.Equal((LoginValue + 15, 0), State);
        client.Ask(VitalityOrders.Open, FirstBox);
        Assert.Equal([FirstBox], client.Answer(VitalityAnswers.Opened));
        var copperAfter = Copper;
        Assert.True(copperAfter > copperBefore);
        // The first box is empty now. The second one needs more vitality, and the others don't exist.
        foreach (var box in new int[] { 0, 1, -1, 31, 32, 99 })
            Open(box);
        Assert.Equal((copperAfter, 1), (Copper, State.Boxes));

        server.Clock.Advance(Day);
        Assert.Equal((LoginValue, 0), State);
        Assert.Equal(1, Ask(() => Anna.Role.DailyTasks.Find(task => task.TaskId == LoginTask)!.Count));
    }

    [Fact]
    public void Work_that_ends_over_night_counts_for_the_new_day_and_boxes_left_closed_come_by_letter()
    {
        const int buildTask = 1;
        const int buildValue = 10;
        Work(GameEvent.Levied, times: 3);
        client.Dispose();
        SpinWait.SpinUntil(() => Ask(() => !server.Sessions.ContainsKey(Anna)), 60_000);
        server.Clock.Advance(Day);
        Work(GameEvent.Built, times: 1);
        using var back = TestClient.Back(server);
        back.Refusal(VitalityOrders.Open, FirstBox + 1);
        Assert.Equal((LoginValue + buildValue, 0), State);
        Assert.Equal(1, Ask(() => Anna.Role.DailyTasks.Find(task => task.TaskId == buildTask)!.Count));
        Assert.Equal(
            ["Copper", "Silver", "SpeedUp5m"],
            Ask(() =>
                Mails
                    .Gifts(Mails.Box(Anna).Single(static mail => mail.Title == "Vitality_Letter"))
                    .Select(static gift => gift.Id)
            )
        );
        // Rewards of the day's event also come by mail.
        Assert.Single(
            Ask(() =>
                Mails.Box(Anna).Where(static mail => mail.Title == "UI_Activity_Events").Select(Mails.Gifts).ToList()
            )
        );
    }

    void Work(GameEvent what, int times) =>
        Ask(() =>
        {
            for (var i = 0; i < times; i++)
                server.Events.Tell(Anna, what, "1");
        });

    /// <summary>Opens a box, if that is possible.</summary>
    void Open(int box) => Assert.Null(client.Refusal(VitalityOrders.Open, box));
}
