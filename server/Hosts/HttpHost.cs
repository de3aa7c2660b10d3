using System.Globalization;
using System.Text;
using Server.Wire;

namespace Server.Hosts;

/// <param name="Here">This machine's address, as the client reached it.</param>
/// <param name="Asked">The host and port that the client asked for. Behind a router they are the router's.</param>
/// <param name="Body">The content, or only the beginning of a long one.</param>
public sealed record HttpRequest(string Method, string Path, byte[] Body, int Length, string Here, string Asked);

public sealed record HttpAnswer(int Status, byte[] Body, string Type = "application/octet-stream");

/// <summary>
/// A small web server for the client's remote configuration, patches, ranking lists and crash reports.
/// </summary>
public sealed class HttpHost(LocalServer server, Func<HttpRequest, HttpAnswer> answer) : Host(server)
{
    // Limits. Only crash reports are long, and the server doesn't read them, so it keeps only the beginning.
    const int MaxHeadLength = 16384;
    const int MaxBodyLength = 16 << 20;

    const int MaxKeptLength = 1 << 16;

    /// <summary>
    /// A lock that lets one request through at a time. Some need the world's thread, so players in the game wait for at
    /// most one of them.
    /// </summary>
    readonly SemaphoreSlim turn = new(1);

    protected override async Task Serve(Connection connection)
    {
        var buffer = new byte[MaxHeadLength];
        var have = 0;
        while (true)
        {
            int end;
            while ((end = buffer.AsSpan(0, have).IndexOf("\r\n\r\n"u8)) < 0)
            {
                if (have == buffer.Length)
                    throw new BadMessage("head too long");
                var count = await connection.Read(buffer.AsMemory(have));
                if (count == 0)
                    return;
                have += count;
            }
            var head = Encoding.ASCII.GetString(buffer, 0, end).Split("\r\n");
            if (head[0].Split(' ') is not [var method, var target, _])
                throw new BadMessage("not a request");
            if (
                !int.TryParse(
                    "0" + Header(head, "Content-Length"),
                    NumberStyles.None,
                    CultureInfo.InvariantCulture,
                    out var length
                )
                || length > MaxBodyLength
            )
                throw new BadMessage("no length, or too long a body");
            if (length > 0 && Header(head, "Expect").Length > 0)
                connection.Send("HTTP/1.1 100 Continue\r\n\r\n"u8.ToArray());

            var early = Math.Min(length, have - end - 4);
            var kept = Math.Min(length, MaxKeptLength);
            var body = buffer[(end + 4)..(end + 4 + early)];
            byte[] unread = [];
            for (var at = early; at < length; )
            {
                // Grow the buffer as data arrives, so that a client can't take up memory just by announcing a long
                // content.
                if (at == body.Length && at < kept)
                    Array.Resize(ref body, Math.Min(kept, Math.Max(MaxHeadLength, at * 2)));
                else if (at == kept)
                    unread = new byte[Math.Min(length - kept, MaxHeadLength)];
                var room = at < kept ? body.AsMemory(at) : unread.AsMemory(0, Math.Min(unread.Length, length - at));
                var count = await connection.Read(room);
                if (count == 0)
                    return;
                at += count;
            }
            have -= end + 4 + early;
            buffer.AsSpan(end + 4 + early, have).CopyTo(buffer);

            // Ignore everything after the question mark. Clients only add it so that proxies don't answer from their
            // caches.
            var path = Uri.UnescapeDataString(target.Split('?')[0]);
            var request = new HttpRequest(method, path, body, length, connection.Here, Asked(head, connection));
            HttpAnswer found;
            await turn.WaitAsync();
            try
            {
                found = answer(request);
            }
            finally
            {
                turn.Release();
            }
            Reply(connection, found, Header(head, "Range"), method == "HEAD");
        }
    }

    string Asked(string[] head, Connection connection) =>
        Header(head, "Host") is { Length: > 0 } host
        && Uri.TryCreate($"http://{host}", UriKind.Absolute, out var page)
        && page.Authority == host
            ? host
            : $"{connection.Here}:{Port}";

    static void Reply(Connection connection, HttpAnswer answer, string range, bool headOnly)
    {
        var body = answer.Body.AsMemory();
        var status = answer.Status;
        var extra = "";
        // An interrupted download continues with "bytes=N-".
        if (
            status == 200
            && range.StartsWith("bytes=", StringComparison.Ordinal)
            && range.EndsWith('-')
            && int.TryParse(range[6..^1], out var from)
            && from > 0
            && from < body.Length
        )
        {
            extra = $"Content-Range: bytes {from}-{body.Length - 1}/{body.Length}\r\n";
            body = body[from..];
            status = 206;
        }
        var word = status switch
        {
            200 => "OK",
            206 => "Partial Content",
            404 => "Not Found",
            _ => "Error",
        };
        var head =
            $"HTTP/1.1 {status} {word}\r\nContent-Type: {answer.Type}\r\nContent-Length: {body.Length}\r\n{extra}\r\n";
        connection.Send(Encoding.ASCII.GetBytes(head));
        if (!headOnly)
            connection.Send(body);
    }

    static string Header(string[] head, string name)
    {
        foreach (var line in head)
            if (line.StartsWith(name + ":", StringComparison.OrdinalIgnoreCase))
                return line[(name.Length + 1)..].Trim();
        return "";
    }
}
