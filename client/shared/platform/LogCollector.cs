using System.Globalization;
using System.Text;

namespace Ordovan.Core.Helpers;

/// <summary>The kinds of message that the engine writes.</summary>
public enum LogType
{
    Error,
    Warning,
    Log,
    Exception,
}

/// <summary>
/// Stores errors with their stack traces in files next to the settings. They are sent to the crash-log service when the
/// player enters the game, and later when there are enough new ones. This includes errors of earlier runs that crashed
/// or were killed. Secrets that are hidden in the log are hidden here too.
/// </summary>
public sealed partial class LogCollector : Component
{
    const int ComparedTrace = 50;

    static readonly Lock gate = new();
    static bool loginBefore = true;

    readonly StringBuilder builder = new();
    string lastlogString = "";
    string laststackTrace = "";
    bool bHandleLog;
    bool writing;

    static LogCollector() => StaticState.OnReset(() => loginBefore = true);

    protected override void WhenCreated() => BeginRun();

    /// <summary>Writes all errors to a single file until the player enters the game.</summary>
    public void LoginBefore()
    {
        loginBefore = true;
        Listen();
    }

    /// <summary>
    /// Called when the player has entered the game. Sends the existing errors, and writes later ones to the numbered
    /// files.
    /// </summary>
    public void AwakeInit(
        string? version,
        string? projectName,
        string? roleName,
        string? guid,
        string? devicever,
        string? osver,
        string? ptime,
        string? fmemory,
        string? gameId,
        string? lifespan,
        string? sceneid,
        string? userAccount,
        string? channelId,
        string? sdkVersion,
        string? totalMemory,
        string? isRoot,
        string? crashPackage
    )
    {
        loginBefore = false;
        report = new()
        {
            ["version"] = version ?? "",
            ["projectName"] = projectName ?? "",
            ["roleName"] = roleName ?? "",
            ["guid"] = guid ?? "",
            ["device"] = devicever ?? "",
            ["osver"] = osver ?? "",
            ["ptime"] = ptime ?? "",
            ["fmemory"] = fmemory ?? "",
            ["gameId"] = gameId ?? "",
            ["type"] = Platform.Type,
            ["lifespan"] = lifespan ?? "",
            ["sceneid"] = sceneid ?? "",
            ["userAccount"] = userAccount ?? "",
            ["channelId"] = channelId ?? "",
            ["sdkVersion"] = sdkVersion ?? "",
            ["totalMemory"] = totalMemory ?? "",
            ["isRoot"] = isRoot ?? "",
            ["crashPackage"] = crashPackage ?? "",
        };
        SetSystemInfo();
        InitURL(url);
        FileLead();
        SendLogErrorBefore();
        LogHelper.LogWarning("AwakeInit");
        Listen();
    }

    /// <summary>
    /// Writes an error to the crash log. Can be called from any thread. A message that only repeats the last one is
    /// dropped.
    /// </summary>
    public void HandleLog(string? logString, string? stackTrace, LogType type)
    {
        if (string.IsNullOrEmpty(logString) || type is not (LogType.Error or LogType.Exception))
            return;
        lock (gate)
        {
            // Ignore errors that occur while a record is being written, because writing them would fail as well.
            if (writing)
                return;
            writing = true;
            try
            {
                if (logString == lastlogString && RepeatsTrace(stackTrace ?? ""))
                    return;
                lastlogString = logString;
                var record = Record(logString, stackTrace, type);
                if (loginBefore)
                    WriteLoginErrorText(record);
                else
                    WriteErrorText(record);
            }
            finally
            {
                writing = false;
            }
        }
    }

    /// <summary>
    /// Returns whether a stack trace begins like the last one, or is missing. The next call compares with this one.
    /// </summary>
    bool RepeatsTrace(string stackTrace)
    {
        var start = stackTrace.Length > ComparedTrace ? stackTrace[..ComparedTrace] : stackTrace;
        var isRepeated = start.Length == 0 || start == laststackTrace;
        laststackTrace = start;
        return isRepeated;
    }

    /// <summary>Formats an error for the crash log. Secrets, such as passwords, are masked.</summary>
    string Record(string logString, string? stackTrace, LogType type)
    {
        builder.Clear();
        var now = DateTime.Now.ToString("G", CultureInfo.CurrentCulture);
        builder.Append('\n').Append(type).Append(LogStringDef.LOG_RECORD_BEGIN_FLAG).Append(now).Append(",\n");
        builder.Append(Platform.Label).Append(",\n");
        builder.Append(LogStringDef.LOG_RECORD_LOG_STR_FLAG).Append(logString).Append(",\n");
        builder.Append(LogStringDef.LOG_RECORD_STACK_TRACE_FLAG).Append(stackTrace);
        return LogHelper.Masked(builder.ToString());
    }

    void Listen()
    {
        if (bHandleLog)
            return;
        bHandleLog = true;
        Log.Written += OnWritten;
    }

    /// <summary>Called for each message of the engine, which writes an error and its stack trace in one text.</summary>
    void OnWritten(LogLevel level, string text)
    {
        if (level != LogLevel.Error)
            return;
        var trace = text.IndexOf("\n   at ", StringComparison.Ordinal);
        if (trace < 0)
            HandleLog(text, "", LogType.Error);
        else
            HandleLog(text[..trace].TrimEnd(), text[(trace + 1)..], LogType.Exception);
    }

    protected override void WhenDisabled()
    {
        if (bHandleLog)
            Log.Written -= OnWritten;
        bHandleLog = false;
        loginBefore = true;
    }

    protected override void WhenDestroyed() => EndRun();
}
