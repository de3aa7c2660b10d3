using System.Diagnostics;
using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text;

namespace Outside.Update;

/// <summary>The web folder from which patches are downloaded.</summary>
sealed class PatchServer(string address, CancellationToken stop)
{
    // The player waits for the check for a patch, so its timeout is short. A download may be silent for longer. Its
    // progress is reported at most ten times a second.
    static readonly TimeSpan checkTimeout = TimeSpan.FromSeconds(6);
    static readonly TimeSpan silence = TimeSpan.FromSeconds(30);
    static readonly TimeSpan reportEvery = TimeSpan.FromSeconds(0.1);

    static readonly HttpClient client = new(
        new SocketsHttpHandler { AllowAutoRedirect = false, ConnectTimeout = checkTimeout }
    )
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    readonly string folder = AddScheme(address).TrimEnd('/') + "/";

    /// <summary>
    /// Adds "https://" to an address without a scheme, or "http://" if the server runs on this very machine.
    /// </summary>
    static string AddScheme(string address)
    {
        if (address.Contains("://", StringComparison.Ordinal))
            return address;
        return (IsOnThisMachine(address) ? "http://" : "https://") + address;
    }

    static bool IsOnThisMachine(string address) =>
        Uri.TryCreate("http://" + address, UriKind.Absolute, out var uri) && uri.IsLoopback;

    /// <param name="optional">Whether the file can be missing on the server. The result is then an empty text instead
    /// of an error.</param>
    public string Text(string name, int maxLength, bool optional = false)
    {
        using var limit = Limit(checkTimeout);
        return Request(name, async () =>
        {
            using var answer = await client.GetAsync(
                folder + name,
                HttpCompletionOption.ResponseHeadersRead,
                limit.Token
            );
            if (optional && answer.StatusCode == HttpStatusCode.NotFound)
                return "";
            answer.EnsureSuccessStatusCode();
            using var from = await answer.Content.ReadAsStreamAsync(limit.Token);
            using var text = new MemoryStream();
            var part = new byte[16384];
            for (int count; (count = await from.ReadAsync(part, limit.Token)) > 0; )
            {
                if (text.Length + count > maxLength)
                    throw new PatchException(PatchException.Damaged, $"{name} is too long");
                text.Write(part, 0, count);
            }
            return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
        });
    }

    /// <summary>
    /// Downloads a file, and continues an earlier partial download. Checks the size and the digest of the result.
    /// </summary>
    public void Download(PatchFile file, string path, CallBackProgress? progress)
    {
        var partialFile = new FileInfo(path);
        var downloaded = partialFile.Exists && partialFile.Length <= file.Size ? partialFile.Length : 0;
        if (downloaded < file.Size || file.Size == 0)
            Fetch(file, path, downloaded, progress);
        using (var written = File.OpenRead(path))
            if (written.Length == file.Size && Convert.ToHexStringLower(SHA256.HashData(written)) == file.Digest)
                return;
        File.Delete(path);
        throw new PatchException(PatchException.Damaged, $"{file.Name} is not what the list says");
    }

    void Fetch(PatchFile file, string path, long existingBytes, CallBackProgress? progress)
    {
        const double minSeconds = 0.001;
        using var answer = RequestFile(file.Name, existingBytes);
        // Some servers ignore the position and send the whole file.
        if (answer.StatusCode != HttpStatusCode.PartialContent)
            existingBytes = 0;
        using var from = answer.Content.ReadAsStream(stop);
        using var to = new FileStream(path, existingBytes > 0 ? FileMode.Append : FileMode.Create);
        var part = new byte[DownloadFlow.MaxPartLength];
        long bytesSinceReport = 0;
        long lastReport = Stopwatch.GetTimestamp();
        while (existingBytes < file.Size)
        {
            var start = Stopwatch.GetTimestamp();
            var count = Request(file.Name, async () =>
            {
                using var limit = Limit(silence);
                return await from.ReadAsync(part.AsMemory(0, DownloadFlow.PartLength), limit.Token);
            });
            if (count == 0)
                throw new PatchException(
                    PatchException.Network,
                    $"{file.Name} broke off after {existingBytes} of {file.Size} bytes"
                );
            to.Write(part, 0, (int)Math.Min(count, file.Size - existingBytes));
            existingBytes += count;
            bytesSinceReport += count;
            DownloadFlow.Wait(count, Stopwatch.GetElapsedTime(start), stop);
            var passed = Stopwatch.GetElapsedTime(lastReport);
            if (passed < reportEvery && existingBytes < file.Size)
                continue;
            progress?.Invoke(
                (uint)(bytesSinceReport / Math.Max(passed.TotalSeconds, minSeconds)),
                100f * Math.Min(existingBytes, file.Size) / file.Size
            );
            bytesSinceReport = 0;
            lastReport = Stopwatch.GetTimestamp();
        }
        to.Flush(flushToDisk: true);
    }

    /// <summary>Requests a file from a position on. The content of the answer hasn't been read yet.</summary>
    HttpResponseMessage RequestFile(string name, long position) => Request(name, async () =>
        {
            using var question = new HttpRequestMessage(HttpMethod.Get, folder + name);
            if (position > 0)
                question.Headers.Range = new RangeHeaderValue(position, null);
            using var limit = Limit(silence);
            var answer = await client.SendAsync(question, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            return answer.EnsureSuccessStatusCode();
        });

    /// <summary>Returns a token that is cancelled after this time, or when the run is stopped.</summary>
    CancellationTokenSource Limit(TimeSpan time)
    {
        var limit = CancellationTokenSource.CreateLinkedTokenSource(stop);
        limit.CancelAfter(time);
        return limit;
    }

    /// <summary>
    /// Runs a request. Its exceptions are reported as network errors, because the same exceptions can also come from
    /// the disk.
    /// </summary>
    T Request<T>(string name, Func<Task<T>> question)
    {
        try
        {
            return Task.Run(question).GetAwaiter().GetResult();
        }
        catch (Exception e)
            when (e is HttpRequestException or IOException or OperationCanceledException
                && !stop.IsCancellationRequested
            )
        {
            throw new PatchException(
                PatchException.Network,
                $"{folder}{name}: {(e is OperationCanceledException ? "no answer" : e.Message)}"
            );
        }
    }
}
