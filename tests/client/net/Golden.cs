namespace ClientTests.Net;

/// <summary>
/// A sample session, from the server's first message to the main city. Its messages were built from their layouts, and
/// not recorded from a server.
/// </summary>
static class Golden
{
    public sealed record Step(int Number, bool FromServer, string Name, byte[] Message, byte[] Frame);

    public static readonly Step[] Steps =
    [
        .. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "golden", "frames.tsv"))
            .Skip(1)
            .Select(line => line.Split('\t'))
            .Select(row => new Step(
                int.Parse(row[0]),
                row[1] == "S",
                row[2],
                Convert.FromHexString(row[3]),
                Convert.FromHexString(row[4])
            )),
    ];

    /// <summary>The server's messages up to the one after which the player is in the game.</summary>
    public static IEnumerable<byte[]> EntryMessages
    {
        get
        {
            const int playerIsThere = 10;
            return Steps
                .Where(static step => step is { FromServer: true, Number: <= playerIsThere })
                .Select(static step => step.Message);
        }
    }

    public static byte[] Message(string name) => Steps.Single(step => step.Name == name).Message;
}
