/*
 * Starts a LocalServer in every test and checks that its world, events, router and loop keep their
 * promises when objects have no owner, rows vanish, the server restarts or a callback throws. Code
 * that touches the server's state is handed to its loop, mostly with Ask, which brings a result
 * back to the test. Where time matters, the clock begins at a fixed moment and the test itself
 * moves it on. Tests of saved data dispose one server and open a second on the same folder, so
 * what the second one shows must have been stored.
 */
using Server.World;

/// <summary>
/// Tests of what all features are built on: saved objects, events, and errors that must not go unnoticed.
/// </summary>
public sealed class WorldTests
{
    [Fact]
    public async Task Data_without_an_owner_or_a_client_is_saved_too()
    {
        // Declared before both servers, so it is disposed after them and the second one still
        // finds the data.
        using var folder = new TempFolder();
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder.Path }))
        {
            using var client = TestClient.Settled(server);
            server.Loop.Ask(() =>
            {
                // Added and removed within the same turn of the loop. This calendar must leave
                // nothing behind, or the count after the restart would be wrong.
                server.World.Remove(server.World.Add<Calendar>(shared => shared.Day = 1));
                server.World.Add<Calendar>(shared => shared.Day = 2);
                var own = server.World.Give<Calendar>(server.Player("Anna"), _ => { });
                // Set after Give has returned, so saving must also notice later changes and not
                // only the values that an object is created with.
                own.Day = 3;
            });
            Assert.Null(client.Refusal(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, "Peace"));
        }
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder.Path }))
            Assert.Equal(
                (2, 2L, 3L),
                server.Loop.Ask(() =>
                    (
                        server.World.All<Calendar>().Count,
                        server.World.All<Calendar>()[1].Day,
                        server.Player("Anna").Own<Calendar>().Single().Day
                    )
                )
            );
    }

    [Fact]
    public async Task A_changed_row_is_sent_correctly_even_if_an_earlier_one_is_deleted_at_once()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        const string fields = RecordNameDefine.RECORDNAME_PLAYER_GRID;
        server.Loop.Ask(() =>
        {
            var table = server.Player("Anna").Role.Fields;
            table.Clear();
            // All of these changes happen in one turn. Removing the first row moves the second
            // from position 1 to 0, so a change that was remembered as "position 1" would put the
            // 5 into the row whose X is 3.
            var first = table.Add(new() { X = 1 });
            var second = table.Add(new() { X = 2 });
            _ = table.Add(new() { X = 3 });
            second.Y = 5;
            table.Remove(first);
        });
        Assert.Null(client.Refusal(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, "Peace"));
        Assert.Equal(
            [(2, 5), (3, 0)],
            client.State.Role.Table(fields).Select(static row => (row.Int("x"), row.Int("y")))
        );
    }

    [Fact]
    public async Task Small_fields_also_yield_resources_while_the_server_is_stopped()
    {
        using var folder = new TempFolder();
        // Reads the amount on the server's loop, as everything else that touches the player does.
        long Crop(LocalServer server) => server.Loop.Ask(() => Purse.Resource(server.Player("Anna"), Purse.Crop));
        long before;
        await using (var server = new LocalServer(new() { FixedTime = TestClock.Start, Folder = folder.Path }))
        {
            using var client = TestClient.Settled(server);
            server.Clock.Advance(Minute);
            server.Loop.Ask(() =>
            {
                // A yield of 100 an hour is 100 sixtieths a minute: one whole unit and 40
                // sixtieths over. If each step dropped the rest, 30 steps would give 30 instead of
                // 50. The maximum is far above both results, so it cannot hide an error.
                var stock = Purse.Stock(server.Player("Anna"), Purse.Crop);
                stock.Amount = 0;
                stock.Maximum = 10_000;
                stock.Sixtieths = 0;
                stock.Increment = 100;
            });
            before = server.Clock.Now;
            server.PassTime(30 * Minute, step: Minute);
            Assert.Equal(50, Crop(server));
        }
        // The first server stopped 30 minutes after "before", and this one starts a full hour
        // after it. The 50 units from the first run and 50 for the time in between make 100.
        await using (var server = new LocalServer(new() { FixedTime = before + Hour, Folder = folder.Path }))
        {
            server.Clock.Advance(0);
            Assert.Equal(100, Crop(server));
        }
    }

    [Fact]
    public async Task Orders_and_work_of_armies_from_older_versions_are_corrected()
    {
        using var folder = new TempFolder();
        ServerOptions options = new() { FixedTime = TestClock.Start, Folder = folder.Path };
        (int X, int Y) home;
        await using (var server = new LocalServer(options))
        {
            // The client is needed only to bring the player into being. The player stays in the
            // server's world after the client has gone.
            TestClient.Settled(server).Dispose();
            home = server.HomeOf("Anna");
            server.Loop.Ask(() =>
            {
                var role = server.Player("Anna").Role;
                // Plants the data to be corrected: a road that ends one tile beside the home, and
                // work for an army that doesn't exist. After the restart the road must lead to the
                // home tile itself, and the work must be gone.
                role.StandingOrders.Add(new() { ArmyUid = "A1", RoadText = $"{home.X + 1},{home.Y}" });
                role.TileWorks.Add(new() { ArmyUid = "disbanded" });
            });
        }
        await using (var server = new LocalServer(options))
            server.Loop.Ask(() =>
            {
                var role = server.Player("Anna").Role;
                Assert.Equal($"{home.X},{home.Y}", role.StandingOrders.Single().RoadText);
                Assert.Empty(role.TileWorks);
            });
    }

    [Fact]
    public async Task Game_events_are_reported_once_and_a_failing_listener_does_no_harm()
    {
        const int castlePlot = 1;
        var faults = new List<Exception>();
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start, Fault = faults.Add });
        var events = new List<(GameEvent Event, string Id, long Amount)>();
        server.Loop.Ask(() =>
        {
            // Registered before the listener that records, so if its exception ended the round,
            // the recorder would miss each Spent event.
            server.Events.Listen(GameEvent.Spent, (_, _, _) =>
                throw new InvalidOperationException("a task that cannot count")
            );
            server.Events.Listen((player, what, id, amount) => events.Add((what, id, amount)));
        });
        using (var client = TestClient.Settled(server))
        {
            // Forgets what was reported while the player settled. The faults are not cleared, so
            // the counts below agree only if nothing was spent until here.
            events.Clear();
            Assert.Null(
                client.Refusal(
                    BuildOperteType.Build,
                    TestOrders.Building(BuildType.BUILD_TYPE_CASTLE, castlePlot, client.City)
                )
            );
            // Long enough for the building to be finished, which reports the Built event.
            server.Clock.Advance(Day);
        }
        Assert.Equal(faults.Count, events.Count(static told => told.Event == GameEvent.Spent));
        Assert.Equal(
            (GameEvent.Built, $"{BuildType.BUILD_TYPE_CASTLE:D}", 2L),
            events.Single(static told => told.Event == GameEvent.Built)
        );
    }

    [Fact]
    public async Task A_day_begins_once_for_each_player_even_if_a_handler_fails()
    {
        var faults = new List<Exception>();
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start, Fault = faults.Add });
        TestClient.Settled(server).Dispose();
        TestClient.Settled(server, "Bert").Dispose();
        var begun = new List<string>();
        server.Loop.Ask(() =>
        {
            // The failing handler comes first, so the second one shows that the others still run.
            server.Router.EveryDay(player => throw new InvalidOperationException("a shop without goods"));
            server.Router.EveryDay(player => begun.Add(player.Name));
        });
        server.Clock.Advance(Day);
        // The step beyond the first day must not begin that day again. Two players with one
        // failing handler each make two faults.
        server.Clock.Advance(1);
        Assert.Equal(["Anna", "Bert"], begun);
        Assert.Equal(2, faults.Count);
    }

    [Fact]
    public async Task An_unexpected_exception_is_thrown_when_the_server_closes()
    {
        // Not declared with "await using", because closing is what throws here and the test has to
        // catch it. No Fault callback is given either, so the exception isn't handed to a
        // listener.
        var server = new LocalServer(new());
        server.Loop.Post(() => throw new InvalidOperationException("a feature's fault"));
        // Post doesn't wait. This question is queued behind the posted action, so its answer shows
        // that the action has run and that the loop still works after the exception.
        server.Loop.Ask(() => true);
        Assert.Contains(
            "a feature's fault",
            (await Assert.ThrowsAsync<AggregateException>(async () => await server.DisposeAsync())).Message
        );
    }
}
