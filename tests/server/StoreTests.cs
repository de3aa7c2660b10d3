/*
 * Checks how a world is kept in its folder by starting servers on it, closing them and starting
 * them again. Open starts a server on the folder, TestClient settles players, and disposing the
 * server ends it. Database and Run then read or damage the SQLite file directly before the next
 * start. The folder and the log live as long as the test, so what one server saved or logged is
 * still there for the next. A server has to be closed before another one can be opened on the same
 * folder.
 */
using Microsoft.Data.Sqlite;
using Server.World;

/// <summary>
/// Tests of the folder that holds a world: which server may use it, and what happens to damaged data.
/// </summary>
public sealed class StoreTests : IDisposable
{
    /// <summary>The number of an order that only these tests handle. They count how often it arrives.</summary>
    const int CountOrder = 9999;

    readonly string folder = Directory.CreateTempSubdirectory("ordovan").FullName;
    /// <summary>
    /// Collects the lines of all servers that a test opens, so a count of errors spans restarts.
    /// </summary>
    readonly List<string> log = [];

    string DatabaseFile => Path.Combine(folder, "world.db");

    /// <summary>
    /// xUnit creates a new object for each test and disposes it afterwards, so tests don't see each
    /// other's folders.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The day shifts the fixed time by whole days and may be negative.
    /// </summary>
    LocalServer Open(bool fresh = false, int day = 0) =>
        new(
            new()
            {
                FixedTime = TestClock.Start + day * Day,
                Folder = folder,
                Fresh = fresh,
                Log = log.Add,
            }
        );

    [Fact]
    public async Task A_folder_belongs_to_one_server_and_fresh_forgets_its_world_alone()
    {
        var photo = Path.Combine(folder, "photo.png");
        File.WriteAllText(photo, "dear");
        await using (var server = Open())
        {
            TestClient.Settled(server).Dispose();
            // The first server still runs, so the second start must fail, even with fresh. The
            // next block still finds a player, which shows that the failed start deleted nothing.
            Assert.Contains(folder, Assert.Throws<StartException>(() => Open(fresh: true)).Message);
        }
        await using (var server = Open())
            Assert.Single(server.World.Players);
        await using (var server = Open(fresh: true))
            Assert.Empty(server.World.Players);
        Assert.True(File.Exists(photo));
    }

    [Theory]
    [InlineData("data = substr(data, 1, 5)")]
    [InlineData("uid = 'nobody'")]
    public async Task Damaged_data_is_set_aside_and_the_rest_is_loaded(string damage)
    {
        await using (var server = Open())
        {
            TestClient.Settled(server).Dispose();
            TestClient.Settled(server, "Bert").Dispose();
        }
        // Anna's data is cut to its first five characters in one case and gets another uid in the
        // other. The row of the calendar is damaged in both.
        using (var database = Database())
            Run(
                database,
                $"UPDATE things SET {damage} WHERE account = 'anna'; "
                    + "UPDATE things SET data = 'what' WHERE kind = 'calendar'; ALTER TABLE things ADD later TEXT"
            );
        // The server must also start if a newer version has added a column to the database.
        await using (var server = Open())
        {
            Assert.Equal("Bert", server.World.Players.Single().Name);
            TestClient.Settled(server, "Carl").Dispose();
        }
        // The log covers all three starts. Two errors for two damaged things mean that the damage
        // was reported once, and not again at this start.
        await using (Open())
            Assert.Equal(2, log.Count(static line => line.StartsWith("error", StringComparison.Ordinal)));
        using (var database = Database())
            Assert.Equal(1L, Run(database, "SELECT count(*) FROM damaged WHERE account = 'anna'"));

        await using (var server = Open())
            server.Clock.Advance(1);
        // Single also checks that exactly one copy exists by now.
        var copy = Directory.GetFiles(folder, "world-copy*").Single();
        // Neither an empty file nor a long text is a world. The start must fail with a message
        // that names the copy, instead of beginning an empty world.
        foreach (
            var text in new string[] { "", "no world at all, but a long enough text for one: " + new string('x', 5000) }
        )
        {
            File.WriteAllText(DatabaseFile, text);
            Assert.Contains(copy, Assert.Throws<StartException>(() => Open()).Message);
        }
        File.Move(copy, DatabaseFile, overwrite: true);
        // These are Bert and Carl, since the copy was made after Anna had been set aside.
        await using (var server = Open())
            Assert.Equal(2, server.World.Players.Count);
    }

    /// <summary>
    /// Starts the server again and again with another date on the computer. In each pair, the first number is the
    /// computer's day, and the second one the day in the world.
    /// </summary>
    [Fact]
    public async Task A_wrong_system_clock_neither_stops_the_world_nor_moves_it_far_ahead()
    {
        long first;
        await using (var server = Open())
        {
            server.Clock.Advance(1);
            // The second numbers of the pairs below are counted from this day.
            first = server.Clock.Day;
        }
        // Each start continues from the day that the one before reached. A jump ahead is followed
        // for at most 30 days: from 60, the computer's day 365 gives 90, and the next start gives
        // 120. After a jump far back, such as from 30 to 1, the world stays at its day, but one
        // day back, from 30 to 29, is followed.
        foreach (
            var (computer, world) in new (int, int)[]
            {
                (400, 30),
                (1, 30),
                (-9000, 30),
                (29, 29),
                (31, 31),
                (60, 60),
                (365, 90),
                (365, 120),
            }
        )
        {
            await using var server = Open(day: computer);
            // The computer's day stands on both sides only so that a failure shows which pair it
            // was.
            Assert.Equal((computer, world), (computer, (int)(server.Clock.Day - first)));
            server.Clock.Advance(1);
        }
    }

    [Fact]
    public async Task A_value_that_cannot_be_read_costs_that_value_alone()
    {
        int home;
        await using (var server = Open())
        {
            TestClient.Settled(server).Dispose();
            // Remembered to check that the column beside the damaged name survives.
            home = server.Loop.Ask(() => server.Player("Anna").Role.Cities[0].X);
        }
        // Damage two values: a number that is too large, and a text without an end in a row of a table.
        using (var database = Database())
            Run(
                database,
                "UPDATE things SET data = replace(json_set(data, '$.Prestige', 99999999999, '$.ExploitCur', 7, '$.city_rec[0].name', 'Home'), "
                    + "'\"Home\"', '\"Ho') WHERE account = 'anna'"
            );
        await using (var server = Open())
        {
            using var anna = TestClient.Back(server);
            // The two damaged values fall back to 0 and an empty text. Their neighbours,
            // ExploitCur and X, keep what was stored.
            Assert.Equal(
                (0, 7, "", home),
                server.Loop.Ask(() =>
                {
                    var role = server.Player("Anna").Role;
                    return (role.Prestige, role.ExploitCur, role.Cities[0].Name, role.Cities[0].X);
                })
            );
        }
        // One error covers the whole row, though two of its values are damaged.
        Assert.Contains(
            "Prestige",
            Assert.Single(log, static line => line.StartsWith("error", StringComparison.Ordinal))
        );
        // The damaged text itself is kept, so the number that was lost can still be looked up.
        using (var database = Database())
            Assert.Contains("99999999999", (string)Run(database, "SELECT data FROM damaged WHERE account = 'anna'")!);
    }

    [Fact]
    public async Task Answers_are_sent_only_after_saving_and_a_world_that_cannot_be_saved_stops()
    {
        await using var server = Open();
        using var client = TestClient.Settled(server);
        using var database = Database();
        // The handler changes the player and answers with the new value, so each answer can be
        // compared with the file.
        server.Loop.Ask(() =>
            server.Router.On(CountOrder, (session, _) => session.Reply(CountOrder, session.Role.ExploitCur += 1))
        );
        for (var i = 1; i <= 20; i++)
        {
            client.Ask(CountOrder);
            Assert.Equal([i], client.Answer(CountOrder));
            // Read over a second connection right after the answer. If the answer left before
            // saving, this could still find i - 1. SQLite returns whole numbers as long, hence the
            // cast.
            Assert.Equal((long)i, Run(database, "SELECT data ->> 'ExploitCur' FROM things WHERE account = 'anna'"));
        }

        // Takes SQLite's write lock and keeps it until COMMIT, so the server can't save in
        // between.
        Run(database, "BEGIN IMMEDIATE");
        client.Ask(CountOrder);
        Assert.Equal("ServerCannotSave", client.NextRefusal());
        // The store must not get an answer before the goods are saved. Otherwise it would never report the order again
        // if they were lost.
        var paid = Server.Features.Payments.Paid(server, "A1", "silver.1");
        // This second order is refused without being carried out, as the numbers at the end show.
        client.Ask(CountOrder);
        Assert.Equal("ServerCannotSave", client.NextRefusal());
        Assert.False(paid.IsCompleted);
        using (var newcomer = new TestClient(server))
            Assert.Equal("ServerCannotSave", newcomer.NextRefusal());
        Run(database, "COMMIT");
        // Gives the server an occasion to save now that the lock is gone. What was held back comes
        // after that.
        server.Clock.Advance(1);
        Assert.False(await paid);
        // The first blocked order was carried out once and its answer was held back: 20 + 1 = 21.
        // The next order gives 22, not 23, so the refused one left no trace.
        Assert.Equal([21], client.Answer(CountOrder));
        client.Ask(CountOrder);
        Assert.Equal([22], client.Answer(CountOrder));
    }

    /// <summary>Code that calculates an invalid number must fail by itself, without damaging the world.</summary>
    [Fact]
    public async Task Invalid_numbers_are_never_stored()
    {
        await using var server = Open();
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var hero = server.Player("Anna").Own<Hero>()[0];
            // The setter itself rejects the value, so the exception reaches the code that
            // calculated it, and the valid assignment after it still works.
            Assert.Throws<ArgumentException>(() => hero.Stamina = float.NaN);
            hero.Stamina = 50f;
        });
        client.AssertAccepted();
    }

    /// <summary>
    /// Opens a separate connection, which the caller must dispose. Without pooling, disposing
    /// really closes the file. A pooled connection could keep it open while a test replaces or
    /// deletes it.
    /// </summary>
    SqliteConnection Database()
    {
        var database = new SqliteConnection($"Data Source={DatabaseFile};Pooling=False");
        database.Open();
        return database;
    }

    /// <summary>
    /// Returns the first column of the first row, or null if there is no row. A transaction begun
    /// in one call stays open for later calls on the same connection.
    /// </summary>
    static object? Run(SqliteConnection database, string text)
    {
        using var command = database.CreateCommand();
        command.CommandText = text;
        return command.ExecuteScalar();
    }
}
