namespace Ordovan.GameLogic.Service;

/// <summary>
/// Every window and every data holder of a feature is a service. An override calls the base step first and goes on only
/// when that returned true. <see cref="Start"/> registers handlers, <see cref="Stop"/> removes exactly those.
/// </summary>
public abstract class BaseService : EventDispatcher
{
    protected BaseService() { }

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
        return Become(ServiceBaseManager.Running);
    }

    public virtual bool Stop()
    {
        if (Status == ServiceBaseManager.Destroied) return Warn(" is destroied, can't stop.");
        if (Status == ServiceBaseManager.Stoped) return Warn(" is already stoped , don't stop again.");
        return Become(ServiceBaseManager.Stoped);
    }

    public new virtual bool Destroy()
    {
        if (Status == ServiceBaseManager.Destroied) return Warn(" is already destroy , don't destroy again.");
        if (Status == ServiceBaseManager.Running) return Warn(" you must stop service before stop it !");
        return Become(ServiceBaseManager.Destroied);
    }

    public virtual bool Reset() => Status == ServiceBaseManager.Running || Warn(" you must start service before reset it !");

    /// <summary>True when the service hid its window itself.</summary>
    public virtual bool Hide() => false;
    public virtual bool Show() => false;

    /// <summary>Tells who waits for this service, and everybody who follows which services run.</summary>
    protected virtual void DispatchSvrState()
    {
        var state = VarStore.CreateVarStore();
        state.AddString(ToString());
        state.AddInt(Status);
        DispatchEvent(new BubbleEvent(DispatchEventDefine.SERVER_STATE_CHANGE, state));
        API.Event?.Send(EventDefine.Reserved_Message_Define_13, state);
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

/// <summary>Stands for a service that others open or look up before its feature is built.</summary>
public abstract class ShellService : BaseService
{
    /// <summary>A button for a window that is not there yet stays away.</summary>
    public static bool Replaced<T>() where T : BaseService => !typeof(T).IsSubclassOf(typeof(ShellService));

    public override bool Start(VarStore? varStore)
    {
        Shell.Note(GetType().Name);
        return base.Start(varStore);
    }
}
