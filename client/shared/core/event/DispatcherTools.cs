namespace Ordovan.Launch.Event;

/// <summary>Methods to listen to events of panels, lists and cells without handling the event object.</summary>
public static class DispatcherTools
{
    /// <summary>Adds a listener that doesn't need the values of the event.</summary>
    public static void On(this IEventDispatcher from, int type, Action act) => from.AddEventListener(type, _ => act());

    /// <summary>Adds a listener that gets the values of the event. Events without values are ignored.</summary>
    public static void On(this IEventDispatcher from, int type, Action<VarStore> act) =>
        from.AddEventListener(type, e =>
        {
            if (e is BubbleEvent { data: { } data })
                act(data);
        });

    /// <summary>
    /// Adds a listener for events with one value, such as the row that was clicked. Events without it are ignored.
    /// </summary>
    public static void On<T>(this IEventDispatcher from, int type, Action<T> act) => from.On(type, data =>
        {
            if (data.GetCount() > 0 && data.Get<T>() is { } value)
                act(value);
        });

    /// <summary>Adds a listener for events with two values.</summary>
    public static void On<T1, T2>(this IEventDispatcher from, int type, Action<T1, T2> act) =>
        from.On(type, data => act(data.Get<T1>(0), data.Get<T2>(1)));

    /// <summary>Adds a listener for events with three values.</summary>
    public static void On<T1, T2, T3>(this IEventDispatcher from, int type, Action<T1, T2, T3> act) =>
        from.On(type, data => act(data.Get<T1>(0), data.Get<T2>(1), data.Get<T3>(2)));
}
