namespace Ordovan.GameLogic.Service;

/// <summary>
/// Base of all services. Most of them open one of the windows, or hold data that several windows need. A service does
/// its work in <see cref="OnStart"/>, <see cref="OnStop"/> and similar methods. Its subscriptions end by themselves:
/// those from <see cref="OnCreate"/> when the service is destroyed, all others when it stops.
/// </summary>
public abstract class BaseService : Subscriber
{
    readonly Subscriptions lifetimeSubscriptions = new();
    readonly Subscriptions runningSubscriptions = new();
    VarStore? arguments;

    protected BaseService() { }

    /// <summary>
    /// Whether requests to open the window must wait while it is open. This is for windows that celebrate something or
    /// ask a question, so that the player sees them one after the other.
    /// </summary>
    public virtual bool TakesTurns => false;

    /// <summary>Whether the player would lose unsaved changes when the service stops.</summary>
    public virtual bool HasUnsaved => false;

    /// <summary>
    /// The state as a constant of <see cref="ServiceBaseManager"/>: 0 destroyed or not created yet, 1 stopped, 2
    /// running.
    /// </summary>
    public int Status { get; private set; }

    protected override Subscriptions Subscriptions =>
        Status == ServiceBaseManager.Running ? runningSubscriptions : lifetimeSubscriptions;

    // ---------- life cycle

    /// <summary>Called once, before the service starts for the first time.</summary>
    protected virtual void OnCreate() { }

    /// <summary>
    /// Called when the service starts, before its window shows. Subscribe here with the methods of <see
    /// cref="Subscriber"/>.
    /// </summary>
    /// <param name="varStore">The arguments from the caller, or null.</param>
    protected virtual void OnStart(VarStore? varStore) { }

    /// <summary>Called when the service has stopped and its window is closed. It can start again later.</summary>
    protected virtual void OnStop() { }

    /// <summary>Called when the service is removed for good.</summary>
    protected virtual void OnDestroy() { }

    // Overridden by WindowService and AllianceWindowService only.
    private protected virtual void ShowWindow(VarStore? varStore) { }

    private protected virtual void HideWindow() { }

    private protected virtual void DestroyWindow() { }

    // Most services override the "On" methods above. The following ones are for services that need more, for example
    // because they can refuse to start.

    public virtual bool Create()
    {
        if (Status != ServiceBaseManager.Destroied)
            Warn(" is already created , don't create again.");
        Status = ServiceBaseManager.Stoped;
        OnCreate();
        return true;
    }

    /// <summary>
    /// Starts the service and shows its window. Returns false if it is already running or hasn't been created.
    /// </summary>
    public virtual bool Start(VarStore? varStore)
    {
        if (Status == ServiceBaseManager.Destroied)
            return Warn(" you must create service before start it!");
        if (Status == ServiceBaseManager.Running)
            return Warn(" is already runing , don't start again.");
        arguments = varStore?.Clone();
        SetStatus(ServiceBaseManager.Running);
        OnStart(varStore);
        ShowWindow(varStore);
        return true;
    }

    /// <summary>Stops the service and hides its window. Returns false if it isn't running.</summary>
    public virtual bool Stop()
    {
        if (Status == ServiceBaseManager.Destroied)
            return Warn(" is destroied, can't stop.");
        if (Status == ServiceBaseManager.Stoped)
            return Warn(" is already stoped , don't stop again.");
        runningSubscriptions.End();
        SetStatus(ServiceBaseManager.Stoped);
        HideWindow();
        OnStop();
        return true;
    }

    /// <summary>Ends the service for good. Returns false if it is still running or has already ended.</summary>
    public new virtual bool Destroy()
    {
        if (Status == ServiceBaseManager.Destroied)
            return Warn(" is already destroy , don't destroy again.");
        if (Status == ServiceBaseManager.Running)
            return Warn(" you must stop service before stop it !");
        lifetimeSubscriptions.End();
        SetStatus(ServiceBaseManager.Destroied);
        DestroyWindow();
        OnDestroy();
        return true;
    }

    /// <summary>
    /// Restarts the service with the same arguments as before. After a reconnect, this happens to data services and to
    /// the scene's service. Windows stay open and repeat their requests, see <see cref="Subscriber.Request"/>.
    /// </summary>
    public virtual bool Reset()
    {
        if (Status != ServiceBaseManager.Running)
            return Warn(" you must start service before reset it !");
        return Stop() && Start(arguments);
    }

    /// <summary>Hides the window. Returns false when the service can't do that itself.</summary>
    public virtual bool Hide() => false;

    /// <summary>Shows the hidden window again. Returns false when the service can't do that itself.</summary>
    public virtual bool Show() => false;

    internal bool StartedWith(VarStore? varStore) =>
        (arguments ?? VarStore.CreateVarStore()).Same(varStore ?? VarStore.CreateVarStore());

    /// <summary>
    /// Reports the new state to the listeners of this service, and to those that follow all services.
    /// </summary>
    protected virtual void DispatchSvrState()
    {
        var state = VarStore.CreateVarStore();
        state.AddString(ToString());
        state.AddInt(Status);
        Raise(DispatchEventDefine.SERVER_STATE_CHANGE, state);
        API.Event?.Send(EventDefine.ServiceState_Change, state);
    }

    public override string ToString() => GetType().FullName!;

    void SetStatus(int status)
    {
        Status = status;
        DispatchSvrState();
    }

    bool Warn(string text)
    {
        LogHelper.LogWarning(this, text);
        return false;
    }
}
