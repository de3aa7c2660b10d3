using System.Net;
using Engine;
using Xunit;

namespace ClientTests.Platform;

/// <summary>A local web service. The test answers its requests one by one while the game keeps running.</summary>
sealed class WebService : IDisposable
{
    const float Frame = 1 / 60f;

    readonly HttpListener listener = new();

    public string Address { get; }

    public WebService()
    {
        Address = $"http://127.0.0.1:{FreePort.Find()}/";
        listener.Prefixes.Add(Address);
        listener.Start();
    }

    public void Dispose() => listener.Close();

    /// <summary>
    /// Steps the game until the test succeeds, for up to a minute of real time, because answers travel in real time.
    /// </summary>
    public static void Until(Func<bool> test) =>
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    GameLoop.Step(Frame);
                    return test();
                },
                TimeSpan.FromSeconds(60)
            )
        );

    /// <summary>Takes one request, answers it and returns its body.</summary>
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
