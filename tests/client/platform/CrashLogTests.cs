/*
 * Runs the client's log collector against a local web service that answers with chosen status
 * codes. Errors logged before the login go to one text file, the login makes the collector send
 * them, and the tests read both the received reports and the files on disk. A record must outlive
 * a refused report and disappear after an accepted one. The second test needs no service: it
 * passes errors straight to the collector and checks which of them reach the file.
 */
using System.Text;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Launch.Helpers;
using Xunit;

namespace ClientTests.Platform;

/// <summary>Tests of the error log that the client sends to a web service.</summary>
public sealed class CrashLogTests : GameTest
{
    readonly WebService service = new();
    readonly LogCollector log;

    public CrashLogTests() => log = new SceneObject("log").Add<LogCollector>();

    public override void Dispose()
    {
        service.Dispose();
        base.Dispose();
    }

    string Folder => Path.Combine(UserFolder, "VexaLog");

    /// <summary>
    /// A missing file reads as empty, so a wait for "" ends whether the collector deletes the file
    /// or empties it.
    /// </summary>
    string Read(string name) =>
        File.Exists(Path.Combine(Folder, name)) ? File.ReadAllText(Path.Combine(Folder, name)) : "";

    void LogIn()
    {
        log.SetURL(service.Address);
        // The null devicever has to arrive as an empty "device" in the form, which the first test
        // checks.
        log.AwakeInit(
            version: "1.0.0",
            projectName: "ordovan",
            roleName: "Anna",
            guid: "guid",
            devicever: null,
            osver: "os",
            ptime: "",
            fmemory: "1",
            gameId: "1",
            lifespan: "life",
            sceneid: "MainScene",
            userAccount: "anna",
            channelId: "1",
            sdkVersion: "2.2.7",
            totalMemory: "2",
            isRoot: "False",
            crashPackage: "ordovan"
        );
    }

    /// <summary>Takes one report and answers it. Returns the text of the form and the records in it.</summary>
    (string Form, string Records) TakeReport(int status, Action? meanwhile = null)
    {
        var bytes = service.Answer(status, meanwhile: meanwhile);
        // The body is a text form followed by gzip data, which starts with 1f 8b. In valid UTF-8
        // the byte 8b can't follow 1f, so the first match is where the form ends.
        var zip = bytes.AsSpan().IndexOf((ReadOnlySpan<byte>)[0x1f, 0x8b]);
        return (
            Encoding.UTF8.GetString(bytes, 0, zip),
            CompressHelper.byteConverString(CompressHelper.decompress(bytes[zip..]))
        );
    }

    [Fact]
    public void Errors_are_kept_without_secrets_until_the_service_has_them()
    {
        Expect("broken");
        Expect("later");
        log.LoginBefore();
        Log.Warning("a warning");
        // The secrets are only registered after they were logged, and must be hidden all the same.
        Log.Error(new InvalidOperationException("broken with pass-word-1 and token-2"), "Anna's city");
        LogHelper.Hide("pass-word-1");
        LogHelper.Hide("token-2");
        Assert.Contains("broken", Read("LogBefore.txt"));

        LogIn();
        var hasFailed = false;
        void Listen(LogLevel level, string text) =>
            hasFailed |= text.Contains("Reprot Failed", StringComparison.Ordinal);
        // Listening starts before the report is answered, so the failure message can't be missed.
        // The |= keeps the result when other lines are logged after it.
        Log.Written += Listen;
        var refusedReport = TakeReport(status: 500);
        WebService.Until(() => hasFailed);
        Log.Written -= Listen;
        Assert.Contains("\"roleName\":\"Anna\"", refusedReport.Form);
        Assert.Contains("\"device\":\"\"", refusedReport.Form);
        Assert.Contains("Error:  Time", refusedReport.Records);
        Assert.Contains("broken with *** and ***", refusedReport.Records);
        Assert.DoesNotContain("a warning", refusedReport.Records);
        Assert.Contains("broken", Read("LogBefore.txt"));

        LogIn();
        TakeReport(status: 200);
        WebService.Until(() => Read("LogBefore.txt") == "");

        // Lines that are logged while a report is being sent must not be deleted together with the sent ones.
        Log.Error("one more, broken later");
        log.isWIFI();
        // The callback runs after the body has been read and before the 200 is sent. "meanwhile"
        // is therefore too late for this report and has to survive the clean-up that follows it.
        Assert.Contains(
            "processorCount",
            TakeReport(status: 200, () => log.HandleLog("meanwhile", stackTrace: "", LogType.Error)).Records
        );
        WebService.Until(() => !Read("log_0.txt").Contains("later", StringComparison.Ordinal));
        Assert.Contains("meanwhile", Read("log_0.txt"));
    }

    [Fact]
    public void Repeated_errors_are_written_once_and_again_with_another_trace()
    {
        log.LoginBefore();
        // Of the four C errors three are written, so at least one repeat with the trace "at x"
        // gets through. A is written again once B has come between.
        foreach (
            var (text, trace) in new[]
            {
                ("A", ""),
                ("A", ""),
                ("B", ""),
                ("A", ""),
                ("C", "at x"),
                ("C", "at x"),
                ("C", "at x"),
                ("C", "at y"),
            }
        )
            log.HandleLog(text, trace, LogType.Error);
        log.HandleLog("D", stackTrace: "", LogType.Warning);
        // Skip(1) drops what stands before the first record. One character is kept of each text,
        // so the texts must be single letters.
        var written = Read("LogBefore.txt").Split("logString = ").Skip(1).Select(record => record[..1]);
        Assert.Equal("ABACCC", string.Concat(written));
    }
}
