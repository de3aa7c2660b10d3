namespace Ordovan.GameLogic.Service;

/// <summary>
/// Base of services and of the parts of the main screen. They subscribe to events, messages and records with the methods
/// below, and never have to unsubscribe.
/// </summary>
public abstract class Subscriber : EventDispatcher
{
    /// <summary>The group to which the methods below add subscriptions. All of a group end together.</summary>
    protected abstract Subscriptions Subscriptions { get; }

    /// <inheritdoc cref="Subscriptions.Listen(EventDefine, OnEventDelegate)"/>
    protected void Listen(EventDefine id, OnEventDelegate handler) => Subscriptions.Listen(id, handler);

    /// <inheritdoc cref="Subscriptions.ListenToAll"/>
    protected void ListenToAll(Action handler, params ReadOnlySpan<EventDefine> ids) =>
        Subscriptions.ListenToAll(handler, ids);

    /// <inheritdoc cref="Subscriptions.OncePerFrame"/>
    protected Action OncePerFrame(Action action) => Subscriptions.OncePerFrame(action);

    /// <inheritdoc cref="Subscriptions.Listen{T}(EventDefine, Action{T})"/>
    protected void Listen<T>(EventDefine id, Action<T> handler) => Subscriptions.Listen(id, handler);

    /// <inheritdoc cref="Subscriptions.Listen{T1, T2}"/>
    protected void Listen<T1, T2>(EventDefine id, Action<T1, T2> handler) => Subscriptions.Listen(id, handler);

    /// <inheritdoc cref="Subscriptions.Watch"/>
    protected void Watch<TService>(Action<int> changed)
        where TService : BaseService => Subscriptions.Watch<TService>(changed);

    /// <inheritdoc cref="Subscriptions.Listen(Signal, Action)"/>
    protected void Listen(Signal? signal, Action handler) => Subscriptions.Listen(signal, handler);

    /// <inheritdoc cref="Subscriptions.Listen(Signal, Action)"/>
    protected void Listen<T>(Signal<T>? signal, Action<T> handler) => Subscriptions.Listen(signal, handler);

    /// <inheritdoc cref="Subscriptions.Receive(Answer, Action)"/>
    protected void Receive(Answer answer, Action handler) => Subscriptions.Receive(answer, handler);

    /// <inheritdoc cref="Subscriptions.Receive{T}(Answer, Action{T})"/>
    protected void Receive<T>(Answer answer, Action<T> handler) => Subscriptions.Receive(answer, handler);

    /// <inheritdoc cref="Subscriptions.Receive(Answer, NetReciveManager.OnCustom)"/>
    protected void Receive(Answer answer, NetReciveManager.OnCustom handler) => Subscriptions.Receive(answer, handler);

    /// <inheritdoc cref="Subscriptions.Receive(int, Action)"/>
    protected void Receive(int message, Action handler) => Subscriptions.Receive(message, handler);

    /// <inheritdoc cref="Subscriptions.Receive{T}(int, Action{T})"/>
    protected void Receive<T>(int message, Action<T> handler) => Subscriptions.Receive(message, handler);

    /// <inheritdoc cref="Subscriptions.Receive(int, NetReciveManager.OnCustom)"/>
    protected void Receive(int message, NetReciveManager.OnCustom handler) => Subscriptions.Receive(message, handler);

    /// <inheritdoc cref="Subscriptions.Follow"/>
    protected void Follow(string property, Action changed, bool now = false) =>
        Subscriptions.Follow(property, changed, now);

    /// <inheritdoc cref="Subscriptions.FollowAll"/>
    protected void FollowAll(Action changed, params ReadOnlySpan<string> properties) =>
        Subscriptions.FollowAll(changed, properties);

    /// <inheritdoc cref="Subscriptions.Request"/>
    protected void Request(Action send) => Subscriptions.Request(send);

    /// <inheritdoc cref="Subscriptions.ListenTo"/>
    protected void ListenTo(IEventDispatcher? from, int type, Action<VarStore?> act) =>
        Subscriptions.ListenTo(from, type, act);

    /// <inheritdoc cref="Subscriptions.AtEnd"/>
    protected void AtEnd(Action end) => Subscriptions.AtEnd(end);

    /// <inheritdoc cref="Subscriptions.Keep{TRecord, T}(ServerRecord{TRecord, T}, DelegateFunction{TRecord, T})"/>
    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record, DelegateFunction<TRecord, T>? changed = null)
        where TRecord : ServerRecord<TRecord, T>
        where T : class, new() => Subscriptions.Keep(record, changed);

    /// <inheritdoc cref="Subscriptions.Keep{TRecord, T}(ServerRecord{TRecord, T}, Action)"/>
    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record, Action changed)
        where TRecord : ServerRecord<TRecord, T>
        where T : class, new() => Subscriptions.Keep(record, changed);

    /// <inheritdoc cref="Subscriptions.Keep{T}(DataView{T}, ViewFunction{T})"/>
    protected void Keep<T>(DataView<T> view, ViewFunction<T>? changed = null)
        where T : class, new() => Subscriptions.Keep(view, changed);
}
