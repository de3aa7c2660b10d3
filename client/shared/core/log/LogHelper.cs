using System.Globalization;
using System.Text;

namespace Ordovan.Launch.Helpers;

/// <summary>
/// The log of the client, for all threads. A message that equals the previous one of its level is dropped. Info
/// messages are only written to the log file and sent to the log server while <see cref="bShowLog"/> is on. Warnings
/// and errors don't depend on it.
/// </summary>
public static class LogHelper
{
    const int Info = 0;
    internal const int Warning = 1;
    internal const int Error = 2;
    const int MaxLogCount = 3000;
    const int FileLines = 1024;
    const int FileLinesWhenShown = 409600;
    const string Mask = "***";
    const int MinSecretLength = 4;
    const string TimeFormat = "yyyy/MM/dd-HH:mm:ss";

    static readonly Lock gate = new();
    static readonly StringBuilder joined = new();
    static readonly List<string> normalLogList = [];
    static readonly List<string> warningLogList = [];
    static readonly List<string> errorLogList = [];
    static readonly List<string> secrets = [];
    static readonly LogFile file = new();
    static string lastLog = "";
    static string lastWarning = "";
    static string lastError = "";

    static LogHelper() => StaticState.OnReset(Reset);

    public static bool bShowLog { get; set; }

    public static List<string> NormalLogList => normalLogList;
    public static List<string> WarningLogList => warningLogList;
    public static List<string> ErrorLogList => errorLogList;

    /// <summary>Logs information. The parts are joined without spaces.</summary>
    public static void Log(params ReadOnlySpan<object?> parts)
    {
        if (JoinNewText(parts, ref lastLog) is not { } text)
            return;
        var time = Now();
        if (!bShowLog)
        {
            AddEntry(normalLogList, time + text);
            return;
        }
        TraceFile(Info, text);
        Engine.Log.Info(text);
        LogSocket.Send(Info, time, text);
        AddEntry(normalLogList, $"<color=#BCD2FF>{time}</color>\t\t{text}");
    }

    /// <summary>
    /// Logs a warning. The parts are joined without spaces. Unlike errors, warnings don't go to the engine's log.
    /// </summary>
    public static void LogWarning(params ReadOnlySpan<object?> parts)
    {
        if (JoinNewText(parts, ref lastWarning) is not { } text)
            return;
        var time = Now();
        TraceFile(Warning, text);
        AddEntry(warningLogList, $"<color=#BCD2FF>{time}</color>\t\t{text}");
        LogSocket.Send(Warning, time, text);
    }

    /// <summary>Logs an error. The parts are joined without spaces.</summary>
    public static void LogError(params ReadOnlySpan<object?> parts)
    {
        if (JoinNewText(parts, ref lastError) is not { } text)
            return;
        var time = Now();
        TraceFile(Error, text);
        Engine.Log.Error(text);
        LogSocket.Send(Error, time, text);
        AddEntry(errorLogList, $"<color=#BCD2FF>{time}</color>\t{text}");
    }

    /// <summary>
    /// Replaces this text with *** in later log messages, unless it is very short. Used for passwords, tokens and
    /// session ids: the game never logs them on purpose, but a library may include them in an error message.
    /// </summary>
    public static void Hide(string? secret)
    {
        // Ignore short texts. While a password is being typed, its first letter would otherwise hide parts of many
        // words.
        if (string.IsNullOrWhiteSpace(secret) || secret.Length < MinSecretLength)
            return;
        lock (gate)
            if (!secrets.Contains(secret))
                secrets.Add(secret);
    }

    /// <summary>Returns the text with all known secrets replaced.</summary>
    public static string Masked(string text)
    {
        lock (gate)
            foreach (var secret in secrets)
                text = text.Replace(secret, Mask, StringComparison.Ordinal);
        return text;
    }

    /// <summary>Starts a new log file.</summary>
    public static void Init() => InitSystem(GetLogFile(), bShowLog ? FileLinesWhenShown : FileLines);

    public static void InitSystem(string path, int maxLines)
    {
        lock (gate)
        {
            lastLog = lastWarning = lastError = "";
            file.Open(path, maxLines);
        }
    }

    /// <summary>Returns the path of the log file.</summary>
    public static string GetLogFile() => LaunchInfo.LogPath() + "/System.Log";

    /// <summary>Writes one line to the log file only.</summary>
    public static void TraceFile(int level, string text)
    {
        lock (gate)
            file.Write(level, text);
    }

    /// <summary>Closes the log file. Later messages only go to the other outputs.</summary>
    public static void Clear()
    {
        lock (gate)
        {
            file.Close();
            lastError = "";
        }
    }

    /// <summary>
    /// Returns the text to log, or null if it is empty or repeats the previous message of the same level.
    /// </summary>
    static string? JoinNewText(ReadOnlySpan<object?> parts, ref string lastText)
    {
        lock (gate)
        {
            joined.Clear();
            foreach (var part in parts)
                joined.Append(
                    part is IFormattable number ? number.ToString(null, CultureInfo.InvariantCulture) : part?.ToString()
                );
            foreach (var secret in secrets)
                joined.Replace(secret, Mask);
            if (joined.Length == 0 || joined.Equals(lastText))
                return null;
            lastText = joined.ToString();
            return lastText;
        }
    }

    static void AddEntry(List<string> list, string entry)
    {
        lock (gate)
        {
            if (list.Count > MaxLogCount)
                list.RemoveAt(0);
            list.Add(entry);
        }
    }

    static string Now() => DateTime.Now.ToString(TimeFormat, CultureInfo.InvariantCulture);

    static void Reset()
    {
        Clear();
        lock (gate)
        {
            bShowLog = false;
            lastLog = lastWarning = lastError = "";
            normalLogList.Clear();
            warningLogList.Clear();
            errorLogList.Clear();
            secrets.Clear();
        }
    }
}

/// <summary>The texts that separate the parts of a record in the crash log.</summary>
public static class LogStringDef
{
    public const string LOG_RECORD_BEGIN_FLAG = ":  Time";
    public const string LOG_RECORD_LOG_STR_FLAG = ":  logString = ";
    public const string LOG_RECORD_STACK_TRACE_FLAG = ":  stackTrace = ";
}
