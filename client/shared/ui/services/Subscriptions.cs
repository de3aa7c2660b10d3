namespace Ordovan.GameLogic.Service;

/// <summary>
/// The events, messages, properties and server records that a service, a window or a part of one subscribes to. <see
/// cref="End"/> cancels all of them together.
/// </summary>
public sealed class Subscriptions
{
    /// <summary>
    /// The index of a server message's first value, after the number of values and the type of the message. In messages
    /// with answers, it is the answer's number.
    /// </summary>
    const int FirstValue = 2;

    static readonly EventDefine[] purseEvents =
    [
        EventDefine.CapitalRecord_Change,
        EventDefine.MaterialInfoDataView_Change,
        EventDefine.ResourceRecord_Change,
        EventDefine.OnWorldTrendChange,
    ];

    readonly List<Action> endActions = [];

    /// <summary>Subscribes to a global event.</summary>
    public void Listen(EventDefine id, OnEventDelegate handler)
    {
        API.Event.Add(id, handler);
        AtEnd(() => API.Event?.Remove(id, handler));
    }

    /// <summary>Subscribes to several global events whose values the handler doesn't need.</summary>
    public void ListenToAll(Action handler, params ReadOnlySpan<EventDefine> ids)
    {
        foreach (var id in ids)
            Listen(id, _ => handler());
    }

    /// <summary>
    /// Returns a function that runs the action in the next frame, and only once however often it is called until then.
    /// Use it where many changes can come together, for example after a reconnect.
    /// </summary>
    public Action OncePerFrame(Action action)
    {
        OnNextEnterFrameDelegate run = _ => action();
        AtEnd(() => API.NextFrame?.Remove(run));
        return () => API.NextFrame.Next(run);
    }

    /// <summary>Subscribes to a global event with one value. Events without it are ignored.</summary>
    public void Listen<T>(EventDefine id, Action<T> handler) => Listen(id, e =>
        {
            if (e.data is { } data && data.GetCount() > 0 && data.Get<T>() is { } value)
                handler(value);
        });

    /// <summary>Subscribes to a global event with two values. Events without values are ignored.</summary>
    public void Listen<T1, T2>(EventDefine id, Action<T1, T2> handler) => Listen(id, e =>
        {
            if (e.data is { } data && data.GetCount() > 0)
                handler(data.Get<T1>(0), data.Get<T2>(1));
        });

    /// <summary>
    /// Subscribes to the state of a service, for example to know when a window opens or closes. The handler gets the
    /// new state, such as <see cref="ServiceBaseManager.Running"/>.
    /// </summary>
    public void Watch<TService>(Action<int> changed)
        where TService : BaseService => Listen<string, int>(EventDefine.ServiceState_Change, (service, state) =>
        {
            if (service == typeof(TService).FullName)
                changed(state);
        });

    /// <summary>
    /// Subscribes to a signal of an object, such as <see cref="FriendsDataService.Changed"/>. Does nothing if there is
    /// no such object.
    /// </summary>
    public void Listen(Signal? signal, Action handler)
    {
        signal?.Add(handler);
        AtEnd(() => signal?.Remove(handler));
    }

    /// <inheritdoc cref="Listen(Signal, Action)"/>
    public void Listen<T>(Signal<T>? signal, Action<T> handler)
    {
        signal?.Add(handler);
        AtEnd(() => signal?.Remove(handler));
    }

    /// <summary>
    /// Subscribes to an answer or a notification of the server that has no values, or whose values the handler doesn't
    /// need.
    /// </summary>
    public void Receive(Answer answer, Action handler) => Receive(answer, _ => handler());

    /// <summary>
    /// Subscribes to an answer or a notification of the server with values. T is the record that describes them. If
    /// there is only one, T can also be its type, such as int, string or an enum.
    /// </summary>
    public void Receive<T>(Answer answer, Action<T> handler) => Receive(answer, args => handler(args.Read<T>()));

    /// <summary>
    /// Subscribes to an answer or a notification of the server that comes in several forms. The handler starts reading
    /// at the first value after the message's number.
    /// </summary>
    public void Receive(Answer answer, NetReciveManager.OnCustom handler) => Receive(answer.Message, args =>
        {
            if (args.GetCount() <= FirstValue || args.GetInt(FirstValue) != answer.Number)
                return;
            args.Position = FirstValue + 1;
            handler(args);
        });

    /// <summary>Subscribes to a type of server message. The handler is called for all of its answers.</summary>
    public void Receive(int message, Action handler) => Receive(message, _ => handler());

    /// <summary>
    /// Subscribes to a type of server message that isn't divided into numbered answers. T is the record that describes
    /// its values, or the type of its only value.
    /// </summary>
    public void Receive<T>(int message, Action<T> handler) => Receive(message, args =>
        {
            args.Position = FirstValue;
            handler(args.Read<T>());
        });

    /// <summary>
    /// Subscribes to a type of server message. The handler gets all of its values. Only for messages that no record and
    /// no enum of answers describes.
    /// </summary>
    public void Receive(int message, NetReciveManager.OnCustom handler)
    {
        API.Recived.RegistCustomCallback(message, handler);
        AtEnd(() => API.Recived?.UnRegistCustomCallback(message, handler));
    }

    /// <summary>
    /// Subscribes to changes of a player property. With <paramref name="now"/>, the handler also runs immediately.
    /// </summary>
    public void Follow(string property, Action changed, bool now = false)
    {
        API.Role.BindProp(property, changed, now);
        AtEnd(() => API.Role?.UnBindProp(property, changed));
    }

    /// <summary>Subscribes to changes of several player properties.</summary>
    public void FollowAll(Action changed, params ReadOnlySpan<string> properties)
    {
        foreach (var property in properties)
            Follow(property, changed);
    }

    /// <summary>
    /// Loads a record from the server and keeps it up to date. The handler is called for each row that the server
    /// sends, and again for each change.
    /// </summary>
    public void Keep<TRecord, T>(ServerRecord<TRecord, T> record, DelegateFunction<TRecord, T>? changed = null)
        where TRecord : ServerRecord<TRecord, T>
        where T : class, new()
    {
        record.Begin(changed);
        AtEnd(() => record.End(changed));
    }

    /// <summary>
    /// Loads a record from the server and keeps it up to date. This is for callers that redraw the whole record: the
    /// handler runs in the frame after a change, once for all rows.
    /// </summary>
    public void Keep<TRecord, T>(ServerRecord<TRecord, T> record, Action changed)
        where TRecord : ServerRecord<TRecord, T>
        where T : class, new()
    {
        var refresh = OncePerFrame(changed);
        DelegateFunction<TRecord, T> queueRefresh = (_, _, _, _) => refresh();
        Keep(record);
        record.RegistCallback(queueRefresh);
        AtEnd(() => record.UnRegistCallback(queueRefresh));
    }

    /// <summary>Loads a data view from the server, such as the player's heroes, and keeps it up to date.</summary>
    public void Keep<T>(DataView<T> view, ViewFunction<T>? changed = null)
        where T : class, new()
    {
        view.Begin(changed);
        AtEnd(() => view.End(changed));
    }

    /// <summary>
    /// Subscribes to changes of the player's money, items and resources, and to news about the era, which can change
    /// what is for sale. The handler runs in the next frame, once for all changes.
    /// </summary>
    public void FollowPurse(Action changed) => ListenToAll(OncePerFrame(changed), purseEvents);

    /// <summary>
    /// Sends a request to the server now, and again after each reconnect and soon after the beginning of each new day.
    /// </summary>
    public void Request(Action send)
    {
        send();
        Listen(EventDefine.Day_Begun, _ => send());
        Listen(API.Role.Back, send);
    }

    /// <summary>
    /// Subscribes to the events of an object, such as a list, a panel or a service. The action gets the event's values.
    /// </summary>
    public void ListenTo(IEventDispatcher? from, int type, Action<VarStore?> act)
    {
        if (from is null)
            return;
        OnBubbleEventHandler handler = e => act((e as BubbleEvent)?.data);
        from.AddEventListener(type, handler);
        AtEnd(() => from.RemoveEventListener(type, handler));
    }

    /// <summary>Adds an action that runs at the end, for everything that the methods above don't cover.</summary>
    public void AtEnd(Action end) => endActions.Add(end);

    public void End()
    {
        foreach (var end in endActions)
            end();
        endActions.Clear();
    }
}
