using System.Globalization;
using System.Text;
using Server.Wire;

namespace Server.Hosts;

/// <param name="Here">This machine's address, where the client reached it.</param>
/// <param name="Asked">Host and port that the client asked for: behind a router they are that one's.</param>
/// <param name="Body">Of a long one the beginning.</param>
public sealed record HttpRequest(string Method, string Path, byte[] Body, int Length, string Here, string Asked);
public sealed record HttpAnswer(int Status, byte[] Body, string Type = "application/octet-stream");

/// <summary>The small web server behind the client's remote configuration, patches, rank lists and crash reports.</summary>
public sealed class HttpHost(LocalServer server, Func<HttpRequest, HttpAnswer> answer) : Host(server)
{
    /// <summary>Long are only reports of crashes, which nobody reads here.</summary>
    const int LongestHead = 16384, LongestBody = 16 << 20, MostKept = 1 << 16;

    /// <summary>One question after the other: some are for the world, and whoever plays waits for one of them at most.</summary>
    readonly SemaphoreSlim turn = new(1);

    protected override async Task Serve(Connection connection)
    {
        var buffer = new byte[LongestHead];
        var have = 0;
        while (true)
        {
            int end;
            while ((end = buffer.AsSpan(0, have).IndexOf("\r\n\r\n"u8)) < 0)
            {
                if (have == buffer.Length) throw new BadMessage("head too long");
                var count = await connection.Read(buffer.AsMemory(have));
                if (count == 0) return;
                have += count;
            }
            var head = Encoding.ASCII.GetString(buffer, 0, end).Split("\r\n");
            if (head[0].Split(' ') is not [var method, var target, _]) throw new BadMessage("not a request");
            if (!int.TryParse("0" + Header(head, "Content-Length"), NumberStyles.None, CultureInfo.InvariantCulture, out var length) || length > LongestBody)
                throw new BadMessage("no length, or too long a body");
            if (length > 0 && Header(head, "Expect").Length > 0) connection.Send("HTTP/1.1 100 Continue\r\n\r\n"u8.ToArray());

            var (early, kept) = (Math.Min(length, have - end - 4), Math.Min(length, MostKept));
            var body = buffer[(end + 4)..(end + 4 + early)];
            byte[] unread = [];
            for (var at = early; at < length;)
            {
                // Whoever only announces much gets no room for it.
                if (at == body.Length && at < kept) Array.Resize(ref body, Math.Min(kept, Math.Max(LongestHead, at * 2)));
                else if (at == kept) unread = new byte[Math.Min(length - kept, LongestHead)];
                var room = at < kept ? body.AsMemory(at) : unread.AsMemory(0, Math.Min(unread.Length, length - at));
                var count = await connection.Read(room);
                if (count == 0) return;
                at += count;
            }
            have -= end + 4 + early;
            buffer.AsSpan(end + 4 + early, have).CopyTo(buffer);

            // What stands behind the question mark only keeps proxies from answering out of their store.
            var path = Uri.UnescapeDataString(target.Split('?')[0]);
            var request = new HttpRequest(method, path, body, length, connection.Here, Asked(head, connection));
            HttpAnswer found;
            await turn.WaitAsync();
            try { found = answer(request); }
            finally { turn.Release(); }
            Reply(connection, found, Header(head, "Range"), method == "HEAD");
        }
    }

    string Asked(string[] head, Connection connection) =>
        Header(head, "Host") is { Length: > 0 } host && Uri.TryCreate($"http://{host}", UriKind.Absolute, out var page) && page.Authority == host ? host
        : $"{connection.Here}:{Port}";

    static void Reply(Connection connection, HttpAnswer answer, string range, bool headOnly)
    {
        var body = answer.Body.AsMemory();
        var status = answer.Status;
        var extra = "";
        // A download that broke off goes on at "bytes=N-".
        if (status == 200 && range.StartsWith("bytes=", StringComparison.Ordinal) && range.EndsWith('-') &&
            int.TryParse(range[6..^1], out var from) && from > 0 && from < body.Length)
        {
            extra = $"Content-Range: bytes {from}-{body.Length - 1}/{body.Length}\r\n";
            body = body[from..];
            status = 206;
        }
        var word = status switch { 200 => "OK", 206 => "Partial Content", 404 => "Not Found", _ => "Error" };
        var head = $"HTTP/1.1 {status} {word}\r\nContent-Type: {answer.Type}\r\nContent-Length: {body.Length}\r\n{extra}\r\n";
        connection.Send(Encoding.ASCII.GetBytes(head));
        if (!headOnly) connection.Send(body);
    }

    static string Header(string[] head, string name)
    {
        foreach (var line in head)
            if (line.StartsWith(name + ":", StringComparison.OrdinalIgnoreCase)) return line[(name.Length + 1)..].Trim();
        return "";
    }
}
