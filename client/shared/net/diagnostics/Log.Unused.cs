using System.Runtime.CompilerServices;

namespace ClientNet.Diagnostics;

// Members that nothing calls yet.
public static partial class Log
{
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
