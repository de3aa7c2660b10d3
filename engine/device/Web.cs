namespace Engine;

/// <summary>
/// Web requests. They run in the background and turn done at the start of a frame; the result is the answer's bytes.
/// Certificates of https addresses are checked.
/// </summary>
public static class Web
{
    const int LongestAnswer = 256 << 20;
    static readonly TimeSpan connecting = TimeSpan.FromSeconds(30);

    static HttpClient client = NewClient();

    static HttpClient NewClient() =>
        new(new SocketsHttpHandler { ConnectTimeout = connecting, AutomaticDecompression = System.Net.DecompressionMethods.All })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LongestAnswer,
    };
    static CancellationTokenSource closing = new();

    /// <param name="seconds">The whole answer must be there by then; 0 waits for as long as it comes.</param>
    /// <param name="longest">An answer of more bytes is an error.</param>
    public static Request Get(string address, float seconds = 0, int longest = LongestAnswer) => Send(address, HttpMethod.Get, null, null, seconds, longest);
    public static Request Post(string address, byte[] body, float seconds = 0, int longest = LongestAnswer,
        IReadOnlyDictionary<string, string>? headers = null) =>
        Send(address, HttpMethod.Post, body, headers, seconds, longest);

    static Request Send(string address, HttpMethod method, byte[]? body, IReadOnlyDictionary<string, string>? headers, float seconds, int longest)
    {
        var request = new Request();
        var end = closing.Token;
        _ = Underway.Add(Task.Run(async () =>
        {
            byte[]? answer = null;
            var error = "";
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(end);
            if (seconds > 0) limit.CancelAfter(TimeSpan.FromSeconds(seconds));
            try
            {
                if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
                    throw new HttpRequestException("This is no web address.");
                using var message = new HttpRequestMessage(method, uri);
                if (body is not null) message.Content = new ByteArrayContent(body);
                foreach (var (name, value) in headers ?? new Dictionary<string, string>())
                    if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);
                using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit.Token);
                if (response.IsSuccessStatusCode)
                {
                    await response.Content.LoadIntoBufferAsync(longest, limit.Token);
                    answer = await response.Content.ReadAsByteArrayAsync(limit.Token);
                }
                else error = $"{(int)response.StatusCode} {response.ReasonPhrase}";
            }
            catch (OperationCanceledException) when (end.IsCancellationRequested) { return; }
            catch (OperationCanceledException) { error = $"There was no answer within {seconds} seconds."; }
            catch (HttpRequestException e) when (e.HttpRequestError is HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError)
            {
                error = "Could not connect to host: " + e.Message;
            }
            catch (Exception e) { error = e.Message; }
            GameLoop.Post(() =>
            {
                if (!end.IsCancellationRequested) request.Finish(answer, error);
            });
        }, end));
        return request;
    }

    /// <summary>Requests under way are given up and never answered.</summary>
    internal static void Close()
    {
        closing.Cancel();
        closing = new();
        // It would keep the connections of this game for the next one.
        client.Dispose();
        client = NewClient();
    }
}
