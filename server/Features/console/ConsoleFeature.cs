/*
 * Lets game masters run text commands from a chat line. Register passes each line to Run, which
 * checks the sender's rank, splits the line into words, finds the command by its first word and
 * replies with the command's answer. Commands validate their own arguments before they change
 * anything, and return null to have their usage shown instead. Numeric arguments go through
 * Number, whose -1 for unreadable text lets range checks refuse it.
 */
using System.Globalization;
using Common;

namespace Server.Features;

/// <summary>Text commands for game masters. All other players only read that they can't use them.</summary>
sealed class ConsoleFeature(LocalServer server) : IFeature
{
    /// <param name="Usage">The command word, followed by its arguments.</param>
    /// <param name="Run">Carries out the command. Returns the answer, or null if an argument is invalid.</param>
    sealed record Command(string Usage, Func<Session, string[], string?> Run)
    {
        /// <summary>
        /// Taken from the usage text, so that the two can't differ: "give ITEM COUNT" is called by
        /// "give".
        /// </summary>
        public string Word => Usage.Split(' ')[0];
    }

    /// <summary>
    /// Built on first use and then kept. "help" reads this list only when it runs, so it sees the
    /// finished array.
    /// </summary>
    Command[] Commands =>
        field ??= [
            new("help", (_, _) => string.Join('\n', Commands.Select(static command => command.Usage))),
            new("give ITEM COUNT", static (session, values) =>
            {
                // The id is refused only if all three lookups fail, as && binds before ||. A count
                // of 0, a negative one or plain text is below 1.
                if (
                    values is not [var id, var count]
                    || Number(count) < 1
                    || GameTables.Get<HeroConfig>().Find(id) is null
                        && Currencies.MoneyOf(id) is null
                        && !Currencies.Resources.Contains(id)
                )
                    return null;
                // The cast loses nothing, because Number has clamped the count: 5000000000 becomes
                // 2147483647, which the answer shows, too.
                Rewards.Show(session, Rewards.Give(session.Me, [Rewards.One(id, (int)Number(count))]));
                return $"{Number(count)} {id}";
            }),
            new("occupy_city X Y", (session, values) =>
            {
                if (values is not [var x, var y] || Cities.At(server, (int)Number(x), (int)Number(y)) is not { } city)
                    return null;
                Cities.Take(server, session.Me, city);
                return $"{session.Me.Name}: {city.X},{city.Y}";
            }),
            new("curtain KIND SECONDS", (_, values) =>
            {
                // Zero seconds pass, and set an end time that is already reached.
                if (
                    values is not [var kind, var seconds]
                    || GameTables.Get<WaitForCleanMapConfig>().Find("BlackType", (int)Number(kind)) is null
                    || Number(seconds) < 0
                )
                    return null;
                foreach (var player in server.World.Players)
                {
                    player.Role.BlackCurTain = server.Clock.Now + Number(seconds);
                    player.Role.BlackType = (int)Number(kind);
                }
                return $"The map rests for {Number(seconds)} seconds.";
            }),
            new("era NUMBER", (_, values) =>
            {
                // Accepts any era that has a row, not just the next one.
                if (values is not [var era] || Eras.Row((int)Number(era)) is null)
                    return null;
                server.Rules.Feature<EraFeature>().Begin((int)Number(era));
                return $"era {era}";
            }),
            new("announce TEXT", (_, values) =>
            {
                if (values.Length == 0)
                    return null;
                // Run has split the text at spaces, so joining it again turns repeated spaces into
                // one.
                foreach (var session in server.Sessions.Values)
                    session.Reply(SysInfo.OperatorBroadcast, string.Join(' ', values));
                return $"Read by {server.Sessions.Count}.";
            }),
        ];

    public void Register(Router router) =>
        router.On<string>(CustomHeader.CUSTOMMSG_GM, (session, line) =>
            session.Reply(SysInfo.Command, new CodedText { Text = Run(session, line) })
        );

    /// <summary>Carries out a line of the console, and returns the answer.</summary>
    string Run(Session session, string line)
    {
        if (!server.IsMaster(session.Me))
            return "Only game masters give orders here.";
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A blank line has no words, so nothing matches and the answer is "Unknown". A match
        // therefore guarantees words[0], which the slice below relies on.
        var command = Array.Find(Commands, command =>
            words.Length > 0 && command.Word.Equals(words[0], StringComparison.OrdinalIgnoreCase)
        );
        if (command is null)
            return "Unknown. \"help\" lists what there is.";
        return command.Run(session, words[1..]) ?? command.Usage;
    }

    /// <summary>Reads a whole number. Returns -1 if the text is none.</summary>
    static long Number(string text) =>
        long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? Math.Clamp(number, int.MinValue, int.MaxValue)
            : -1;
}
