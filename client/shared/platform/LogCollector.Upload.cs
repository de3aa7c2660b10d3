using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

// The part of the crash log that sends the files to its service, with one request per file. The errors in a file are
// only removed after the service has received them.
public sealed partial class LogCollector
{
    /// <summary>
    /// The crash-log service of this build. If it is empty, nothing is sent unless the server names a service.
    /// </summary>
    const string DefaultUrl = "";

    const float Timeout = 30;

    static readonly JsonSerializerOptions jsonOptions = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly HashSet<string> underWay = [];
    JsonObject report = [];
    string urls = "";

    string url => urls.Length > 0 ? urls : DefaultUrl;

    /// <summary>Sets the address of the service. An empty address is ignored.</summary>
    public void SetURL(string? surl)
    {
        if (!string.IsNullOrEmpty(surl))
            InitURL(surl);
    }

    void InitURL(string url)
    {
        LogHelper.LogWarning("InitURL ", url);
        if (url.Length > 0)
            urls = url;
    }

    /// <summary>Sends the existing log without waiting for more errors.</summary>
    void LogSendServer()
    {
        string?[] files;
        lock (gate)
        {
            files = [.. mfileInfo];
            writeLength = 0;
            indexLead = 0;
        }
        for (var i = 0; i < maxCount; i++)
            if (files[i] is { } file && File.Exists(file))
                SendRequest(file, i);
    }

    void SendLogErrorBefore()
    {
        if (!File.Exists(path + pathBefore))
            return;
        SendRequest(path + pathBefore);
        LogHelper.LogWarning("SendLogErrorBefore");
    }

    /// <summary>Sends a log file, unless there is no service or the file is already being sent.</summary>
    /// <param name="index">The number of the log file, or null for the errors from before the login.</param>
    void SendRequest(string file, int? index = null)
    {
        if (url.Length > 0 && underWay.Add(file))
            Run(Send(file, index));
    }

    IEnumerator<Wait?> Send(string file, int? index)
    {
        var (body, type, length) = Pack(file);
        var request = Web.Post(url, body, Timeout, headers: new Dictionary<string, string> { ["Content-Type"] = type });
        yield return Wait.For(request);
        underWay.Remove(file);
        if (request.Error.Length > 0)
        {
            Log.Info($"Reprot Event:  Submit Exception Reprot Failed! {request.Error},{request.Done}");
            yield break;
        }
        try
        {
            RemoveSentPart(file, length);
            lock (gate)
                if (index is { } number && !File.Exists(file))
                    mfileInfo[number] = null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogWarning("A crash log that was sent stays: ", fault.Message);
        }
    }

    (byte[] Body, string Type, int Length) Pack(string file)
    {
        using var form = new MultipartFormDataContent
        {
            { new StringContent(report.ToJsonString(jsonOptions), Encoding.UTF8), "params" },
        };
        var length = 0;
        try
        {
            byte[] records;
            lock (gate)
                records = File.ReadAllBytes(file);
            length = records.Length;
            // Mask the secrets again, because some may only have become known after the record was written.
            var packed = new ByteArrayContent(
                CompressHelper.compress(Encoding.UTF8.GetBytes(LogHelper.Masked(Encoding.UTF8.GetString(records))))
            );
            packed.Headers.TryAddWithoutValidation("Content-Type", "UTF-8");
            form.Add(packed, "file", "Log.zip");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError("Catch = ", fault);
        }
        return (form.ReadAsByteArrayAsync().GetAwaiter().GetResult(), form.Headers.ContentType!.ToString(), length);
    }

    // ---------- not in use

    /// <summary>Sends the existing log, whatever the network. Only tests use this.</summary>
    public void isWIFI() => LogSendServer();
}
