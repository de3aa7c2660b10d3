using Server;
using Server.Features;
using Server.World;

/// <summary>Tasks are given, counted from what happens, and paid once.</summary>
public sealed class TaskTests : IAsyncDisposable
{
    const int Submit = 2, Submitted = 3, Doing = 1, Done = 2;
    const int FirstTask = 1003, SecondTask = 1001, RecruitTask = 1005, Castle = 1, CastlePlot = 1, Foot = 0;

    readonly LocalServer server = new(new() { StandingTime = 1_700_000_000 });
    readonly TestClient client;

    public TaskTests() => client = TestClient.Settled(server);

    Player Anna => server.World.PlayerNamed("Anna")!;
    T Ask<T>(Func<T> question) => server.Loop.Ask(question);
    (int State, string Now)? At(int task) => Ask(() => Anna.Thing.Table("TaskRecord").RowBy("task id", task) is { } row ? (row.Int("state"), row.Text("current values")) : ((int, string)?)null);
    long Copper => Ask(() => Purse.Money(Anna, 1).Long("value"));

    [Fact]
    public void A_task_is_done_by_the_work_and_paid_once_and_the_next_one_follows()
    {
        Assert.Equal((Doing, "0"), At(FirstTask));
        Assert.Null(At(SecondTask));
        var before = Copper;
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_TASK_MSG, Submit, FirstTask);
        Assert.Null(client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_BUILDING, 1, Castle, CastlePlot, client.City));
        server.Clock.Advance(600);
        Assert.Equal((Done, "1"), At(FirstTask));
        Assert.Equal(before, Copper);

        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_TASK_MSG, Submit, FirstTask);
        Assert.Equal([Submitted, FirstTask], client.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_TASK_MSG));
        var after = Copper;
        Assert.True(after > before);
        Assert.Equal((null, (Doing, "0")), (At(FirstTask), At(SecondTask)!.Value));
        client.Ask(ClientMsgDefine.CLIENT_CUSTOMMSG_TASK_MSG, Submit, FirstTask);
        client.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_TASK_MSG, Submit, FirstTask);
        Assert.Equal(after, Copper);
    }

    /// <summary>What was there before the task counts too; what happens is added up, and no more than is asked for.</summary>
    [Fact]
    public void Amounts_are_added_up()
    {
        Ask(() =>
        {
            Anna.Thing.Table("TaskRecord").Add(("task id", RecruitTask), ("type", 1), ("state", Doing), ("current values", "0"), ("total values", "50"));
            server.Events.Tell(Anna, GameEvent.Trained, Foot, 30);
            return 0;
        });
        Assert.Equal((Doing, "30"), At(RecruitTask));
        Ask(() =>
        {
            server.Events.Tell(Anna, GameEvent.Trained, Foot, 30);
            return 0;
        });
        Assert.Equal((Done, "50"), At(RecruitTask));
    }

    /// <summary>A task that nothing counts would end the road for everybody.</summary>
    [Fact]
    public void Every_task_of_the_content_can_be_done()
    {
        var events = Enum.GetValues<GameEvent>();
        var stuck = GameTables.Get("TaskMain").Rows.Where(row =>
            Ask(() => TaskCriteria.Standing(Anna, row.Int("CriteriaType"), row["CriteriaInfo"])) is null
            && !events.Any(what => ((string[])["1", "MarketGoods", "ShopExploit"]).Any(id => TaskCriteria.Counts(row.Int("CriteriaType"), row["CriteriaInfo"], what, id, 9) > 0)));
        Assert.Empty(stuck.Select(static row => row["ID"]));
    }

    public async ValueTask DisposeAsync()
    {
        client.Dispose();
        await server.DisposeAsync();
    }
}
