namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>The engine's log. To write a log file or count errors, listen to <see cref="Written"/>.</summary>
public static class Log
{
    /// <summary>Raised for each line of the log, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>
    /// The file or task that this thread is working on. Each of its log lines begins with it, so that errors name the
    /// broken file.
    /// </summary>
    [ThreadStatic]
    internal static string? Context;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(Exception e, string where) => Error($"{where}: {e}");

    static void Write(LogLevel level, string text) =>
        Written?.Invoke(level, Context is null ? text : $"{Context}: {text}");
}
