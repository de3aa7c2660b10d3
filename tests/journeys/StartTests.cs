/*
 * Tests reading of the command line and the guarding of the user folder, without starting a game.
 * Each test gets its own temporary folder, which Dispose deletes with all its contents.
 */
using Game;

/// <summary>The command line options of the game, and the folder where it keeps its files.</summary>
public sealed class StartTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("ordovan-test").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Options_are_read_and_wrong_ones_named()
    {
        var options = StartOptions.Read([
            "--size",
            "960x540",
            "--fresh",
            "--server",
            "http://127.0.0.1:8080/",
            "--user-folder",
            folder,
        ]);
        // The server's address must come back without its closing slash.
        Assert.Equal(
            (960, 540, true, "http://127.0.0.1:8080", folder),
            (options.Width, options.Height, options.StartsFresh, options.Server, options.UserFolder)
        );
        // The message must contain the last word of the faulty input: "10" for "--size 10", but
        // the option itself where its value is missing.
        foreach (
            var wrong in new[]
            {
                "--size 10",
                "--size 0x0",
                "--server ftp://x",
                "--user-folder",
                "--windowed",
                "--edition Radio",
            }
        )
            Assert.Contains(
                wrong.Split(' ')[^1],
                Assert.Throws<StartException>(() => StartOptions.Read(wrong.Split(' '))).Message
            );
    }

    [Fact]
    public void Only_one_game_can_use_a_folder_and_fresh_empties_no_folder_with_other_files()
    {
        File.WriteAllText(Path.Combine(folder, "letter.txt"), "dear");
        foreach (var fresh in new[] { false, true })
            Assert.Contains("other files", Assert.Throws<StartException>(() => new UserFolder(folder, fresh)).Message);

        var playerFolder = Path.Combine(folder, "player");
        using (new UserFolder(playerFolder, startsFresh: false))
        {
            File.WriteAllText(Path.Combine(playerFolder, "world.db"), "old");
            // The outer UserFolder still holds the folder, so the second must fail before it
            // deletes anything. The world.db check proves that order.
            Assert.Contains(
                "--user-folder",
                Assert.Throws<StartException>(() => new UserFolder(playerFolder, startsFresh: true)).Message
            );
            Assert.True(File.Exists(Path.Combine(playerFolder, "world.db")));
        }
        // The holder has been disposed, so the same request now succeeds and removes the old
        // world.
        using (new UserFolder(playerFolder, startsFresh: true))
            Assert.False(File.Exists(Path.Combine(playerFolder, "world.db")));
    }
}
