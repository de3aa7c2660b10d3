namespace Ordovan.GameLogic.Service;

/// <summary>
/// Every window and every data holder of a feature is a service. An override calls the base step first and goes on only
/// when that returned true. What it listens to, follows and keeps through the operations here ends with it: begun in
/// <see cref="Start"/> or later it lasts until <see cref="Stop"/>, begun in <see cref="Create"/> until <see cref="Destroy"/>.
/// </summary>
public abstract class BaseService : EventDispatcher
{
    readonly Subscriptions whileThere = new(), whileRunning = new();
    VarStore? arguments;

    protected BaseService() { }

    /// <summary>For windows that celebrate or ask: whoever opens one that is open comes next, when the player is done with it.</summary>
    public virtual bool TakesTurns => false;

    /// <summary>The player would lose something by the end of it.</summary>
    public virtual bool HasUnsaved => false;

    /// <summary>0 not there, 1 stopped, 2 running: the constants of <see cref="ServiceBaseManager"/>.</summary>
    public int Status { get; private set; }

    public virtual bool Create()
    {
        if (Status != ServiceBaseManager.Destroied) Warn(" is already created , don't create again.");
        Status = ServiceBaseManager.Stoped;
        return true;
    }

    public virtual bool Start(VarStore? varStore)
    {
        if (Status == ServiceBaseManager.Destroied) return Warn(" you must create service before start it!");
        if (Status == ServiceBaseManager.Running) return Warn(" is already runing , don't start again.");
        arguments = varStore?.Clone();
        return Become(ServiceBaseManager.Running);
    }

    public virtual bool Stop()
    {
        if (Status == ServiceBaseManager.Destroied) return Warn(" is destroied, can't stop.");
        if (Status == ServiceBaseManager.Stoped) return Warn(" is already stoped , don't stop again.");
        whileRunning.End();
        return Become(ServiceBaseManager.Stoped);
    }

    public new virtual bool Destroy()
    {
        if (Status == ServiceBaseManager.Destroied) return Warn(" is already destroy , don't destroy again.");
        if (Status == ServiceBaseManager.Running) return Warn(" you must stop service before stop it !");
        whileThere.End();
        return Become(ServiceBaseManager.Destroied);
    }

    /// <summary>The connection was lost and is back: begins anew, with the arguments of the first start.</summary>
    public virtual bool Reset()
    {
        if (Status != ServiceBaseManager.Running) return Warn(" you must start service before reset it !");
        return Stop() && Start(arguments);
    }

    /// <summary>True when the service hid its window itself.</summary>
    public virtual bool Hide() => false;
    public virtual bool Show() => false;

    internal bool StartedWith(VarStore? varStore) => (arguments ?? VarStore.CreateVarStore()).Same(varStore ?? VarStore.CreateVarStore());

    protected Subscriptions Subscriptions => Status == ServiceBaseManager.Running ? whileRunning : whileThere;

    /// <inheritdoc cref="Subscriptions.Listen"/>
    protected void Listen(EventDefine id, OnEventDelegate handler) => Subscriptions.Listen(id, handler);
    /// <inheritdoc cref="Subscriptions.Receive(Answer, NetReciveManager.OnCustom)"/>
    protected void Receive(Answer answer, NetReciveManager.OnCustom handler) => Subscriptions.Receive(answer, handler);
    /// <inheritdoc cref="Subscriptions.Receive(int, NetReciveManager.OnCustom)"/>
    protected void Receive(int message, NetReciveManager.OnCustom handler) => Subscriptions.Receive(message, handler);
    /// <inheritdoc cref="Subscriptions.Follow"/>
    protected void Follow(string property, Action changed, bool now = false) => Subscriptions.Follow(property, changed, now);
    /// <inheritdoc cref="Subscriptions.Request"/>
    protected void Request(Action send) => Subscriptions.Request(send);
    /// <inheritdoc cref="Subscriptions.Hear"/>
    protected void Hear(IEventDispatcher from, int type, OnBubbleEventHandler handler) => Subscriptions.Hear(from, type, handler);
    /// <inheritdoc cref="Subscriptions.AtEnd"/>
    protected void AtEnd(Action end) => Subscriptions.AtEnd(end);

    /// <inheritdoc cref="Subscriptions.Keep{TRecord, T}(ServerRecord{TRecord, T}, DelegateFunction{TRecord, T})"/>
    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record, DelegateFunction<TRecord, T>? changed = null)
        where TRecord : ServerRecord<TRecord, T> where T : class, new() => Subscriptions.Keep(record, changed);
    /// <inheritdoc cref="Subscriptions.Keep{TRecord, T}(ServerRecord{TRecord, T}, Action)"/>
    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record, Action changed)
        where TRecord : ServerRecord<TRecord, T> where T : class, new() => Subscriptions.Keep(record, changed);
    /// <inheritdoc cref="Subscriptions.Keep{T}(DataView{T}, ViewFunction{T})"/>
    protected void Keep<T>(DataView<T> view, ViewFunction<T>? changed = null) where T : class, new() => Subscriptions.Keep(view, changed);

    /// <summary>Tells who waits for this service, and everybody who follows which services run.</summary>
    protected virtual void DispatchSvrState()
    {
        var state = VarStore.CreateVarStore();
        state.AddString(ToString());
        state.AddInt(Status);
        DispatchEvent(new BubbleEvent(DispatchEventDefine.SERVER_STATE_CHANGE, state));
        API.Event?.Send(EventDefine.ServiceState_Change, state);
    }

    public override string ToString() => GetType().FullName!;

    bool Become(int status)
    {
        Status = status;
        DispatchSvrState();
        return true;
    }

    bool Warn(string text)
    {
        LogHelper.LogWarning(this, text);
        return false;
    }
}
