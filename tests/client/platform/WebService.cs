using System.Net;
using Engine;
using Xunit;

namespace ClientTests.Platform;

/// <summary>A service on this machine whose requests the test answers one by one, while the game goes on.</summary>
sealed class WebService : IDisposable
{
    const float Frame = 1 / 60f;

    readonly HttpListener listener = new();

    public string Address { get; }

    public WebService()
    {
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
    }

    public void Dispose() => listener.Close();

    /// <summary>Answers travel in real time.</summary>
    public static void Until(Func<bool> test) => Assert.True(SpinWait.SpinUntil(() =>
    {
        GameLoop.Step(Frame);
        return test();
    }, TimeSpan.FromSeconds(60)));

    /// <summary>Takes one request and answers it; gives its body.</summary>
    public byte[] Answer(int status, ReadOnlySpan<byte> answer = default, Action? meanwhile = null)
    {
        var request = listener.GetContextAsync();
        Until(() => request.IsCompleted);
        var context = request.Result;
        using var body = new MemoryStream();
        context.Request.InputStream.CopyTo(body);
        meanwhile?.Invoke();
        context.Response.StatusCode = status;
        context.Response.OutputStream.Write(answer);
        context.Response.Close();
        return body.ToArray();
    }
}
