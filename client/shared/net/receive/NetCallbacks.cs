/*
 * Maps codes to callbacks and runs them on request. Both Raise overloads look up the code and pass
 * the callback to Call, which turns an exception into a log entry and false. A false result
 * therefore means either no callback or a failed one.
 */
using System.Diagnostics.CodeAnalysis;

namespace ClientNet;

/// <summary>
/// The callbacks for the codes of messages. Each code has only one callback: a new one replaces the old one.
/// </summary>
public sealed class NetCallbacks(string owner)
{
    readonly Dictionary<int, OnNetSystemEvent> m_CallBacks = [];

    public void Regist(int code, OnNetSystemEvent callback) => m_CallBacks[code] = callback;

    public void Remove(int code) => m_CallBacks.Remove(code);

    /// <summary>
    /// Looks up the callback first, so that no list is built for a code without one. Values are
    /// added in the order given.
    /// </summary>
    public bool Raise(int code, params ReadOnlySpan<Arg> values)
    {
        if (!m_CallBacks.TryGetValue(code, out var callback))
            return false;
        var args = VarStore.CreateVarStore();
        foreach (var value in values)
            value.AddTo(args);
        return Call(callback, code, args);
    }

    public bool Raise(int code, VarStore args) =>
        m_CallBacks.TryGetValue(code, out var callback) && Call(callback, code, args);

    [SuppressMessage("Design", "CA1031", Justification = "A broken listener must not stop the connection.")]
    bool Call(OnNetSystemEvent callback, int code, VarStore args)
    {
        try
        {
            callback(args);
            return true;
        }
        catch (Exception e)
        {
            // The callback stays registered after a failure and runs again at the next Raise.
            LogHelper.LogError(owner, " callback ", code, ": ", e);
            return false;
        }
    }
}
