namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's own log. Whoever keeps a log file or counts errors listens to <see cref="Written"/>.</summary>
public static class Log
{
    /// <summary>Raised on the thread that wrote the line.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>What this thread works on, written before each of its lines, so that a broken file is known by its name.</summary>
    [ThreadStatic] internal static string? About;

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);
    public static void Error(Exception e, string where) => Error($"{where}: {e}");

    static void Write(LogLevel level, string text) => Written?.Invoke(level, About is null ? text : $"{About}: {text}");
}
