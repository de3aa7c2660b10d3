namespace Ordovan.GameLogic.Service;

/// <summary>
/// Base of all services: a window with its logic, or the data of one feature. An override calls the base first and goes on
/// only when that returned true. A registry drives it; see <see cref="ServiceBaseManager"/>.
/// </summary>
public abstract class BaseService : EventDispatcher
{
    /// <summary>One of the three values of <see cref="ServiceBaseManager"/>.</summary>
    public int Status { get; private set; } = ServiceBaseManager.Destroied;

    public virtual bool Create()
    {
        if (Status != ServiceBaseManager.Destroied) LogHelper.LogWarning(this, " is already created , don't create again.");
        Status = ServiceBaseManager.Stoped;
        return true;
    }

    public virtual bool Start(VarStore? varStore) => Status switch
    {
        ServiceBaseManager.Stoped => Turn(ServiceBaseManager.Running),
        ServiceBaseManager.Running => Refuse(" is already runing , don't start again."),
        _ => Refuse(" you must create service before start it!"),
    };

    public virtual bool Stop() => Status switch
    {
        ServiceBaseManager.Running => Turn(ServiceBaseManager.Stoped),
        ServiceBaseManager.Stoped => Refuse(" is already stoped , don't stop again."),
        _ => Refuse(" is destroied, can't stop."),
    };

    public new virtual bool Destroy() => Status switch
    {
        ServiceBaseManager.Stoped => Turn(ServiceBaseManager.Destroied),
        ServiceBaseManager.Running => Refuse(" you must stop service before stop it !"),
        _ => Refuse(" is already destroy , don't destroy again."),
    };

    public virtual bool Reset() => Status == ServiceBaseManager.Running || Refuse(" you must start service before reset it !");

    /// <summary>False: the service does not hide by itself, and the caller hides its panel.</summary>
    public virtual bool Hide() => false;
    public virtual bool Show() => false;

    protected virtual void DispatchSvrState()
    {
        var state = VarStore.CreateVarStore();
        state.AddString(ToString());
        state.AddInt(Status);
        DispatchEvent(new BubbleEvent(DispatchEventDefine.SERVER_STATE_CHANGE, state));
        API.Event.Send(EventDefine.Reserved_Message_Define_13, state);
    }

    bool Turn(int status)
    {
        Status = status;
        DispatchSvrState();
        return true;
    }

    bool Refuse(string why)
    {
        LogHelper.LogWarning(this, why);
        return false;
    }
}
