namespace Engine;

/// <summary>
/// Web requests. They run in the background and turn done at the start of a frame; the result is the answer's bytes. There is
/// no time-out beside the system's own for connecting. Certificates of https addresses are checked.
/// </summary>
public static class Web
{
    const int LongestAnswer = 256 << 20;
    static readonly TimeSpan connecting = TimeSpan.FromSeconds(30);

    static readonly HttpClient client = new(new SocketsHttpHandler { ConnectTimeout = connecting, AutomaticDecompression = System.Net.DecompressionMethods.All })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LongestAnswer,
    };
    static CancellationTokenSource closing = new();

    public static Request Get(string address) => Send(address, HttpMethod.Get, null);
    public static Request Post(string address, byte[] body) => Send(address, HttpMethod.Post, body);

    static Request Send(string address, HttpMethod method, byte[]? body)
    {
        var request = new Request();
        var end = closing.Token;
        _ = Task.Run(async () =>
        {
            byte[]? answer = null;
            var error = "";
            try
            {
                if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
                    throw new HttpRequestException("This is no web address.");
                using var message = new HttpRequestMessage(method, uri);
                if (body is not null) message.Content = new ByteArrayContent(body);
                using var response = await client.SendAsync(message, end);
                if (!response.IsSuccessStatusCode) error = $"{(int)response.StatusCode} {response.ReasonPhrase}";
                else answer = await response.Content.ReadAsByteArrayAsync(end);
            }
            catch (OperationCanceledException) { return; }
            catch (Exception e) { error = e.Message; }
            GameLoop.Post(() => request.Finish(answer, error));
        }, end);
        return request;
    }

    /// <summary>Requests under way are given up and never answered.</summary>
    internal static void Close()
    {
        closing.Cancel();
        closing = new();
    }
}
