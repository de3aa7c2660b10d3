namespace ClientNet.Diagnostics;

/// <summary>
/// The trace of the network library. It is separate from the client's log, and off unless a callback is set. The
/// methods that write lines are not in use yet.
/// </summary>
public static partial class Log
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
}
