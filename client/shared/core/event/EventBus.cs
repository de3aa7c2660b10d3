using System.Diagnostics.CodeAnalysis;

namespace Ordovan.Launch.Event;

/// <summary>
/// A bus that sends events to their handlers, in the order in which these were added. If a handler fails, the error is
/// logged and the others still run. Afterwards the payload is cleared, so to forward a received message, send a copy.
/// </summary>
public abstract class EventBus<TId, THandler, TEvent>(string name)
    where TId : struct, Enum
    where THandler : System.Delegate
{
    Dictionary<TId, HandlerList<THandler>> m_dic = [];

    protected abstract TEvent Make(TId id, VarStore? data);

    /// <summary>
    /// Calls the handlers from index <paramref name="next"/> on. Implementations must increase it before each call, so
    /// that after an exception the bus can continue with the handler behind the failed one.
    /// </summary>
    protected abstract void Call(THandler[] handlers, ref int next, TEvent e);

    public void Add(TId id, THandler handler)
    {
        if (!m_dic.TryGetValue(id, out var handlers))
            m_dic.Add(id, handlers = new());
        handlers.Add(handler);
    }

    public void Remove(TId id, THandler handler)
    {
        if (!m_dic.TryGetValue(id, out var handlers))
            return;
        handlers.Remove(handler);
        if (handlers.All.Length == 0)
            m_dic.Remove(id);
    }

    /// <summary>Removes all handlers. The bus can't be used afterwards.</summary>
    public void Destroy() => m_dic = null!;

    /// <summary>
    /// The total number of registered handlers. Tests use it to check that closed panels leave none behind.
    /// </summary>
    public int Count
    {
        get
        {
            var all = 0;
            foreach (var handlers in m_dic.Values)
                all += handlers.All.Length;
            return all;
        }
    }

    /// <summary>Calls all handlers of an event before it returns.</summary>
    [SuppressMessage("Design", "CA1031", Justification = "One broken listener must not silence the others.")]
    public void Send(TId id, VarStore? data = null)
    {
        if (!m_dic.TryGetValue(id, out var handlers))
            return;
        var e = Make(id, data);
        var all = handlers.All;
        for (var next = 0; next < all.Length; )
        {
            try
            {
                Call(all, ref next, e);
            }
            catch (Exception fault)
            {
                LogHelper.LogError(name, "::Send ", fault.Message, " EventID = ", id, " ", fault.StackTrace);
            }
        }
        data?.Destroy();
    }

    // ---------- not in use

    /// <summary>Removes all handlers of an event.</summary>
    public void Clear(TId id) => m_dic.Remove(id);
}
