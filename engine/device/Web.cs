namespace Engine;

/// <summary>
/// Web requests in the background. They complete at the start of a frame, with the bytes of the response. Certificates
/// of https addresses are checked.
/// </summary>
public static class Web
{
    const int MaxResponseLength = 256 << 20;
    static readonly TimeSpan connectTimeout = TimeSpan.FromSeconds(30);

    static HttpClient client = CreateClient();
    static CancellationTokenSource closing = new();

    /// <param name="seconds">The time limit for the complete response, or 0 for none.</param>
    /// <param name="maxLength">The maximum size of the response in bytes. A larger one is an error.</param>
    public static Request Get(string address, float seconds = 0, int maxLength = MaxResponseLength) =>
        Send(address, HttpMethod.Get, body: null, headers: null, seconds, maxLength);

    public static Request Post(
        string address,
        byte[] body,
        float seconds = 0,
        int maxLength = MaxResponseLength,
        IReadOnlyDictionary<string, string>? headers = null
    ) => Send(address, HttpMethod.Post, body, headers, seconds, maxLength);

    /// <summary>Returns the address as a URI, or null if it isn't an http or https address.</summary>
    internal static Uri? ParseAddress(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps)
            ? uri
            : null;

    static Request Send(
        string address,
        HttpMethod method,
        byte[]? body,
        IReadOnlyDictionary<string, string>? headers,
        float seconds,
        int maxLength
    )
    {
        var request = new Request();
        var closeToken = closing.Token;
        _ = BackgroundWork.Add(Task.Run(SendAndFinish, closeToken));
        return request;

        async Task SendAndFinish()
        {
            byte[]? responseBytes = null;
            var error = "";
            using var timeout = CancellationTokenSource.CreateLinkedTokenSource(closeToken);
            if (seconds > 0)
                timeout.CancelAfter(TimeSpan.FromSeconds(seconds));
            try
            {
                using var message = CreateMessage(address, method, body, headers);
                responseBytes = await Receive(message, maxLength, timeout.Token);
            }
            catch (OperationCanceledException) when (closeToken.IsCancellationRequested)
            {
                return;
            }
            catch (OperationCanceledException)
            {
                error = $"There was no answer within {seconds} seconds.";
            }
            catch (HttpRequestException e)
                when (e.HttpRequestError is HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError)
            {
                error = "Could not connect to host: " + e.Message;
            }
            catch (Exception e)
            {
                error = e.Message;
            }
            GameLoop.Post(() =>
            {
                if (!closeToken.IsCancellationRequested)
                    request.Finish(responseBytes, error);
            });
        }
    }

    static HttpRequestMessage CreateMessage(
        string address,
        HttpMethod method,
        byte[]? body,
        IReadOnlyDictionary<string, string>? headers
    )
    {
        var uri = ParseAddress(address) ?? throw new HttpRequestException("This is no web address.");
        var message = new HttpRequestMessage(method, uri);
        if (body is not null)
            message.Content = new ByteArrayContent(body);
        foreach (var (name, value) in headers ?? new Dictionary<string, string>())
            if (!message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        return message;
    }

    /// <summary>Sends a request and returns the bytes of the response. Throws if the server reports an error.</summary>
    static async Task<byte[]> Receive(HttpRequestMessage message, int maxLength, CancellationToken cancellation)
    {
        using var response = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation);
        if (!response.IsSuccessStatusCode)
            throw new HttpRequestException($"{(int)response.StatusCode} {response.ReasonPhrase}");
        await response.Content.LoadIntoBufferAsync(maxLength, cancellation);
        return await response.Content.ReadAsByteArrayAsync(cancellation);
    }

    /// <summary>Cancels all running requests. They never complete.</summary>
    internal static void Close()
    {
        closing.Cancel();
        closing = new();
        // Replace the client, because the old one would keep this game's connections for the next game.
        client.Dispose();
        client = CreateClient();
    }

    static HttpClient CreateClient() =>
        new(
            new SocketsHttpHandler
            {
                ConnectTimeout = connectTimeout,
                AutomaticDecompression = System.Net.DecompressionMethods.All,
            }
        )
        {
            Timeout = Timeout.InfiniteTimeSpan,
            MaxResponseContentBufferSize = MaxResponseLength,
        };
}
