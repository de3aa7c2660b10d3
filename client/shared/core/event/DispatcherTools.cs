namespace Ordovan.Launch.Event;

/// <summary>How to hear what panels, lists and cells tell, without looking into the event.</summary>
public static class DispatcherTools
{
    /// <summary>For events that say all by their number, such as a button.</summary>
    public static void On(this IEventDispatcher from, int type, Action act) => from.AddEventListener(type, _ => act());

    /// <summary>The action gets the values of the event.</summary>
    public static void On(this IEventDispatcher from, int type, Action<VarStore> act) =>
        from.AddEventListener(type, e => { if (e is BubbleEvent { data: { } data }) act(data); });

    /// <summary>For events with one object or text, such as a row that was tapped: the action gets that.</summary>
    public static void On<T>(this IEventDispatcher from, int type, Action<T> act) where T : class =>
        from.On(type, data => { if (data.GetCount() > 0 && (typeof(T) == typeof(string) ? data.GetString(0) : data.GetObject(0)) is T item) act(item); });
}
