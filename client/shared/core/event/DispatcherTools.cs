namespace Ordovan.Launch.Event;

/// <summary>Methods to listen to events of panels, lists and cells without handling the event object.</summary>
public static class DispatcherTools
{
    /// <summary>Adds a listener for events without data, such as a button click.</summary>
    public static void On(this IEventDispatcher from, int type, Action act) => from.AddEventListener(type, _ => act());

    /// <summary>Adds a listener that gets the values of the event.</summary>
    public static void On(this IEventDispatcher from, int type, Action<VarStore> act) =>
        from.AddEventListener(type, e =>
        {
            if (e is BubbleEvent { data: { } data })
                act(data);
        });

    /// <summary>
    /// Adds a listener for events with one object or text, such as the row that was clicked. It gets that value.
    /// </summary>
    public static void On<T>(this IEventDispatcher from, int type, Action<T> act)
        where T : class => from.On(type, data =>
        {
            if (data.GetCount() > 0 && (typeof(T) == typeof(string) ? data.GetString(0) : data.GetObject(0)) is T item)
                act(item);
        });
}
