using System.Globalization;
using System.Net;
using System.Text;
using Server.Wire;

namespace Server.Hosts;

/// <param name="Body">The content, or only the beginning of a long one.</param>
/// <param name="Length">The length of the whole content.</param>
/// <param name="ReachedAddress">This machine's address, as the client reached it.</param>
/// <param name="RequestedHost">The host and port that the client asked for. Behind a router they are the
/// router's.</param>
public sealed record HttpRequest(
    string Method,
    string Path,
    byte[] Body,
    int Length,
    string ReachedAddress,
    string RequestedHost
);

/// <param name="Type">The type of the content, as the header "Content-Type" names it.</param>
public sealed record HttpAnswer(HttpStatusCode Status, byte[] Body, string Type = "application/octet-stream");

/// <summary>
/// A small web server for the client's remote configuration, patches, ranking lists and crash reports.
/// </summary>
public sealed class HttpHost(LocalServer server, Func<HttpRequest, HttpAnswer> answer) : Host(server)
{
    const int MaxHeadLength = 16384;
    const int MaxBodyLength = 16 << 20;

    /// <summary>
    /// The largest number of bytes of a request's content that are kept. Only crash reports are longer, and the server
    /// doesn't read them.
    /// </summary>
    const int MaxKeptLength = 1 << 16;

    /// <summary>
    /// The slowest line on which a request or an answer can still be transferred completely, in bytes per second.
    /// </summary>
    const int SlowestLine = 4096;

    /// <summary>
    /// The time in which a client must have sent its next request. The game reuses its connections for about a minute.
    /// The server keeps them longer, so that it never closes one while a request is on its way.
    /// </summary>
    static readonly TimeSpan maxPause = TimeSpan.FromMinutes(2);

    /// <summary>
    /// A lock that lets only one request through at a time. Some requests need the world's thread, so players in the
    /// game wait for at most one of them.
    /// </summary>
    readonly SemaphoreSlim turn = new(1);

    protected override async Task Serve(Connection connection)
    {
        var reader = new RequestReader(connection);
        while (await reader.ReadHead() is { } head)
        {
            if (head[0].Split(' ') is not [var method, var target, _])
                throw new BadMessage("not a request");
            var length = LengthOf(head);
            if (length > 0 && Header(head, "Expect").Length > 0)
                connection.Send("HTTP/1.1 100 Continue\r\n\r\n"u8.ToArray());
            connection.TimeLimit = TimeFor(length);
            if (await reader.ReadBody(length) is not { } body)
                return;
            connection.TimeLimit = Timeout.InfiniteTimeSpan;
            // Ignore everything after the question mark. Clients only add it so that proxies don't answer from their
            // caches.
            var path = Uri.UnescapeDataString(target.Split('?')[0]);
            var request = new HttpRequest(
                method,
                path,
                body,
                length,
                connection.ReachedAddress,
                RequestedHost(head, connection)
            );
            var found = await Answer(request);
            Reply(connection, found, Header(head, "Range"), headOnly: method == "HEAD");
            connection.TimeLimit = TimeFor(found.Body.Length);
        }
    }

    /// <summary>Returns the time limit for transferring this many bytes and then sending the next request.</summary>
    static TimeSpan TimeFor(int length) => maxPause + TimeSpan.FromSeconds(length / SlowestLine);

    /// <summary>
    /// Reads the requests of a connection one after the other. If a part of the next request has arrived already, it
    /// waits in the buffer.
    /// </summary>
    sealed class RequestReader(Connection connection)
    {
        readonly byte[] buffer = new byte[MaxHeadLength];
        int buffered;

        /// <returns>The lines of the next request's head, or null if the client has disconnected.</returns>
        public async Task<string[]?> ReadHead()
        {
            while (true)
            {
                var end = buffer.AsSpan(0, buffered).IndexOf("\r\n\r\n"u8);
                if (end >= 0)
                {
                    var head = Encoding.ASCII.GetString(buffer, 0, end);
                    RemoveFromBuffer(end + "\r\n\r\n".Length);
                    return head.Split("\r\n");
                }
                if (buffered == buffer.Length)
                    throw new BadMessage("head too long");
                var count = await connection.Read(buffer.AsMemory(buffered));
                if (count == 0)
                    return null;
                buffered += count;
            }
        }

        /// <returns>The beginning of the content, or null if the client has disconnected.</returns>
        public async Task<byte[]?> ReadBody(int length)
        {
            // The stream grows as data arrives, so a client can't take up memory just by announcing a long content.
            var kept = new MemoryStream();
            for (var left = length; left > 0; )
            {
                if (buffered == 0)
                    buffered = await connection.Read(buffer);
                if (buffered == 0)
                    return null;
                var count = Math.Min(left, buffered);
                kept.Write(buffer, 0, Math.Min(count, MaxKeptLength - (int)kept.Length));
                RemoveFromBuffer(count);
                left -= count;
            }
            return kept.ToArray();
        }

        void RemoveFromBuffer(int count)
        {
            buffered -= count;
            buffer.AsSpan(count, buffered).CopyTo(buffer);
        }
    }

    /// <summary>Returns the length of the content, which is 0 if the request doesn't name one.</summary>
    static int LengthOf(string[] head)
    {
        var written = Header(head, "Content-Length");
        if (written.Length == 0)
            return 0;
        var isNumber = int.TryParse(written, NumberStyles.None, CultureInfo.InvariantCulture, out var length);
        return isNumber && length <= MaxBodyLength ? length : throw new BadMessage("no length, or too long a body");
    }

    async Task<HttpAnswer> Answer(HttpRequest request)
    {
        await turn.WaitAsync();
        try
        {
            return answer(request);
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>
    /// Returns the host that the request names. If the name is missing or malformed, returns this machine's address.
    /// </summary>
    string RequestedHost(string[] head, Connection connection)
    {
        var host = Header(head, "Host");
        var isHost =
            host.Length > 0
            && Uri.TryCreate($"http://{host}", UriKind.Absolute, out var page)
            && page.Authority == host;
        return isHost ? host : $"{connection.ReachedAddress}:{Port}";
    }

    static void Reply(Connection connection, HttpAnswer answer, string range, bool headOnly)
    {
        var body = answer.Body.AsMemory();
        var status = answer.Status;
        var extra = "";
        var from = FirstByte(range);
        if (status == HttpStatusCode.OK && from > 0 && from < body.Length)
        {
            extra = $"Content-Range: bytes {from}-{body.Length - 1}/{body.Length}\r\n";
            body = body[from..];
            status = HttpStatusCode.PartialContent;
        }
        var word = status switch
        {
            HttpStatusCode.OK => "OK",
            HttpStatusCode.PartialContent => "Partial Content",
            HttpStatusCode.NotFound => "Not Found",
            _ => "Error",
        };
        var head =
            $"HTTP/1.1 {(int)status} {word}\r\nContent-Type: {answer.Type}\r\nContent-Length: {body.Length}\r\n{extra}\r\n";
        connection.Send(Encoding.ASCII.GetBytes(head));
        if (!headOnly)
            connection.Send(body);
    }

    /// <summary>
    /// Returns the byte from which an interrupted download continues, which the client writes as "bytes=N-". Returns 0
    /// for anything else.
    /// </summary>
    static int FirstByte(string range)
    {
        const string beginning = "bytes=";
        return
            range.StartsWith(beginning, StringComparison.Ordinal)
            && range.EndsWith('-')
            && int.TryParse(range[beginning.Length..^1], out var first)
            ? first
            : 0;
    }

    static string Header(string[] head, string name)
    {
        foreach (var line in head)
            if (line.StartsWith(name + ":", StringComparison.OrdinalIgnoreCase))
                return line[(name.Length + 1)..].Trim();
        return "";
    }
}
