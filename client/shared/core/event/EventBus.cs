using System.Diagnostics.CodeAnalysis;

namespace Ordovan.Launch.Event;

/// <summary>
/// One event number, its handlers in order. A failing handler is logged and the others still run; afterwards the payload
/// is empty, so whoever sends a received message on sends a copy.
/// </summary>
public abstract class EventBus<TId, THandler, TEvent>(string name) where TId : struct, Enum where THandler : System.Delegate
{
    Dictionary<TId, HandlerList<THandler>> m_dic = [];

    protected abstract TEvent Make(TId id, VarStore? data);
    /// <summary>Calls the handlers from the next one on, and counts each before its call: behind one that fails, the others follow.</summary>
    protected abstract void Call(THandler[] handlers, ref int next, TEvent e);

    public void Add(TId id, THandler handler)
    {
        if (!m_dic.TryGetValue(id, out var handlers)) m_dic.Add(id, handlers = new());
        handlers.Add(handler);
    }

    public void Remove(TId id, THandler handler)
    {
        if (!m_dic.TryGetValue(id, out var handlers)) return;
        handlers.Remove(handler);
        if (handlers.All.Length == 0) m_dic.Remove(id);
    }

    public void Clear(TId id) => m_dic.Remove(id);

    public void Destroy() => m_dic = null!;

    /// <summary>How many handlers are registered in all: what a closed window must not leave behind.</summary>
    public int Count
    {
        get
        {
            var all = 0;
            foreach (var handlers in m_dic.Values) all += handlers.All.Length;
            return all;
        }
    }

    [SuppressMessage("Design", "CA1031", Justification = "One broken listener must not silence the others.")]
    public void Send(TId id, VarStore? data = null)
    {
        if (!m_dic.TryGetValue(id, out var handlers)) return;
        var (e, all) = (Make(id, data), handlers.All);
        for (var next = 0; next < all.Length;)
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
}
