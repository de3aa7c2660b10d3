namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's own log. Whoever keeps a log file or counts errors listens to <see cref="Written"/>.</summary>
public static class Log
{
    /// <summary>Raised on the thread that wrote the line.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Written?.Invoke(LogLevel.Info, text);
    public static void Warning(string text) => Written?.Invoke(LogLevel.Warning, text);
    public static void Error(string text) => Written?.Invoke(LogLevel.Error, text);
    public static void Error(Exception e, string where) => Error($"{where}: {e}");
}
