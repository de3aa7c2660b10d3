using System.Runtime.CompilerServices;

namespace ClientNet.Diagnostics;

/// <summary>
/// The trace of the network library. It is separate from the client's log, and off unless a callback is set. Each line
/// starts with the name of the calling method.
/// </summary>
public static class Log
{
    static Action<string>? m_LogFunc;
    static StreamWriter? m_FileLog;

    static Log() => StaticState.OnReset(() => m_LogFunc = null);

    public static void SetLogCallBack(Action<string>? function) => m_LogFunc = function;

    public static void CloseFile()
    {
        m_FileLog?.Dispose();
        m_FileLog = null;
    }

    // ---------- not in use

    public static void Trace(string str, [CallerMemberName] string caller = "") => m_LogFunc?.Invoke($"{caller}:{str}");

    public static void TraceWarning(string str, [CallerMemberName] string caller = "") =>
        m_LogFunc?.Invoke($"{caller} Warning:{str}");

    public static void TraceError(string str, [CallerMemberName] string caller = "") =>
        m_LogFunc?.Invoke($"{caller} Error:{str}");

    public static void TraceExcep(Exception e, [CallerMemberName] string caller = "") =>
        m_LogFunc?.Invoke($"{caller} Exception:{e}");

    /// <summary>
    /// Returns a callback that writes each line to a file immediately. The first line after <see cref="CloseFile"/>
    /// starts a new file.
    /// </summary>
    public static Action<string> TraceFile(string path) =>
        line =>
        {
            m_FileLog ??= new(path) { AutoFlush = true };
            m_FileLog.WriteLine(line);
        };
}
