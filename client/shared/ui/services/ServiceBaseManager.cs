namespace Ordovan.GameLogic.Service;

/// <summary>
/// The manager of the services of one kind, with a single instance of each class. If a service throws an exception
/// while it is created, started, stopped or destroyed, the exception is logged and doesn't reach the caller.
/// </summary>
public class ServiceBaseManager
{
    /// <summary>The state of a service that doesn't exist.</summary>
    public const int Destroied = 0;

    /// <summary>The state of a service that exists, but isn't running.</summary>
    public const int Stoped = 1;
    public const int Running = 2;

    protected Dictionary<Type, BaseService> services { get; } = [];

    public virtual void Init() { }

    // ---------- opening and closing

    /// <summary>
    /// Opens a window with a record of everything that it needs to know. Its service gets it with <see
    /// cref="VarStore.Get{T}"/>.
    /// </summary>
    public void Open<T>(object arguments)
        where T : BaseService => Open<T>(VarStores.Of(arguments));

    public virtual void Open<T>(VarStore? varStore = null)
        where T : BaseService => Open(typeof(T), varStore);

    public virtual void Close<T>()
        where T : BaseService => Close(typeof(T));

    /// <summary>Creates and starts a service. If it refuses to start, it is stopped again.</summary>
    public virtual void Open(Type key, VarStore? varStore = null)
    {
        if ((StateStoped(key) || Create(key)) && !Start(key, varStore))
            Stop(key);
    }

    /// <summary>Stops and removes a service.</summary>
    public virtual void Close(Type key)
    {
        if (StateRunning(key))
            Stop(key);
        if (StateStoped(key))
            Destroy(key);
    }

    // ---------- finding a service and its state

    public bool StateRunning<T>()
        where T : BaseService => StateRunning(typeof(T));

    /// <summary>Returns whether a service doesn't exist.</summary>
    public bool StateDestroied<T>()
        where T : BaseService => (Get(typeof(T))?.Status ?? Destroied) == Destroied;

    /// <summary>
    /// Returns a service even while it is stopped, or null if it doesn't exist. Only use this for services that stay
    /// loaded while they are hidden, such as the main screen, and otherwise <see cref="RunningServices.Running{T}"/>.
    /// </summary>
    public T? Get<T>()
        where T : BaseService => (T?)Get(typeof(T));

    public bool StateRunning(Type key) => Get(key)?.Status == Running;

    /// <summary>Returns whether a service exists but isn't running.</summary>
    public bool StateStoped(Type key) => Get(key)?.Status == Stoped;

    public BaseService? Get(Type key) => services.GetValueOrDefault(key);

    /// <summary>Returns a service, or null if it doesn't exist.</summary>
    /// <param name="name">The full name of the service's class.</param>
    public BaseService? Get(string name)
    {
        if (ServiceClasses.Find(name) is { } key)
            return Get(key);
        LogHelper.LogWarning("ServiceBaseManager Get " + name + "failed!");
        return null;
    }

    /// <summary>Returns whether a service is running.</summary>
    /// <param name="name">The full name of its class, or its short name without "Service" at the end.</param>
    public bool StateRunning(string name) =>
        ServiceClasses.Find(name, name + "Service", $"Ordovan.GameLogic.Service.{name}Service") is { } key
        && StateRunning(key);

    // ---------- single steps of opening and closing

    /// <summary>
    /// Creates a service without starting it. Returns false if it already exists or can't be created.
    /// </summary>
    public bool Create(Type key) => RunGuarded(key, " Create Failed . Exception = ", () =>
        {
            if (services.ContainsKey(key))
                return Warn(key, " is already created , don't create again !");
            var service = (BaseService)Activator.CreateInstance(key)!;
            if (!service.Create())
                return Warn(key, " is create failed .");
            services.Add(key, service);
            return true;
        });

    public bool Start(Type key, VarStore? varStore) =>
        RunGuarded(key, " Start Failed . Exception = ", () =>
            services.TryGetValue(key, out var service)
                ? service.Start(varStore)
                : Warn(key, " you must create service before Start it.")
        );

    public bool Stop(Type key) =>
        RunGuarded(key, " Stop Failed . Exception = ", () =>
            services.TryGetValue(key, out var service)
                ? service.Stop()
                : Warn(key, " you must create service before Stop it.")
        );

    /// <summary>Restarts a running service with the same arguments. Returns false if it isn't running.</summary>
    public bool Reset(Type key) =>
        RunGuarded(key, " Reset Failed . Exception = ", () =>
            services.TryGetValue(key, out var service)
                ? service.Reset()
                : Warn(key, " you must create service before Reset it.")
        );

    /// <summary>Removes a service, which must have been stopped before. Returns false if it doesn't exist.</summary>
    public bool Destroy(Type key) => RunGuarded(key, " Destroy Failed . Exception = ", () =>
        {
            if (!services.Remove(key, out var service))
                return Warn(key, " you must create service before Destroy it.");
            if (!service.Destroy())
                Warn(key, " destroy failed.");
            return true;
        });

    public bool Create<T>()
        where T : BaseService => Create(typeof(T));

    public bool Start<T>(VarStore? varStore = null)
        where T : BaseService => Start(typeof(T), varStore);

    public bool Stop<T>()
        where T : BaseService => Stop(typeof(T));

    /// <summary>Restarts a running service with the same arguments. Returns false if it isn't running.</summary>
    public bool Reset<T>()
        where T : BaseService => Reset(typeof(T));

    // ---------- all services together

    public virtual bool StopAllService() => RunForAll(" StopAll Failed . Exception = ", service =>
        {
            LogHelper.Log($"{service} StopAll \t Status: {service.Status}");
            if (service.Status != Running)
                LogHelper.LogWarning($"{service} StopAll Failed \t Status: {service.Status}");
            else if (!service.Stop())
                return Warn(service.GetType(), " StopAll failed.");
            return true;
        });

    /// <summary>Destroys all stopped services. Running ones are kept.</summary>
    public bool DestroyAllService()
    {
        LogHelper.Log("ServiceBaseManager.DestroyAllService()");
        return RunForAll(" DestroyAll Failed . Exception = ", service =>
        {
            LogHelper.Log(service, service.Status);
            if (service.Status != Stoped)
            {
                LogHelper.LogWarning($"{service} DestroyAll Failed \t Status: {service.Status}");
                return true;
            }
            var destroyed = service.Destroy() || Warn(service.GetType(), " DestroyAll failed.");
            services.Remove(service.GetType());
            return destroyed;
        });
    }

    /// <summary>Restarts all running services. Returns false if one of them fails.</summary>
    public bool ResetAllService() =>
        RunForAll(" ResetAll Failed . Exception = ", service =>
            service.Status != Running || service.Reset() || Warn(service.GetType(), " ResetAll failed.")
        );

    /// <summary>
    /// Runs a step for each service until one throws. Returns whether all steps returned true. It uses a copy of the
    /// list, because a service may open or close others.
    /// </summary>
    bool RunForAll(string failure, Func<BaseService, bool> step)
    {
        var result = true;
        foreach (var service in services.Values.ToArray())
        {
            try
            {
                result &= step(service);
            }
            catch (Exception e)
            {
                LogHelper.LogError(service, failure, e);
                return false;
            }
        }
        return result;
    }

    /// <summary>Runs a step of a service. An exception is logged and counts as false.</summary>
    static bool RunGuarded(Type key, string failure, Func<bool> step)
    {
        try
        {
            return step();
        }
        catch (Exception e)
        {
            LogHelper.LogError(key.FullName, failure, e);
            return false;
        }
    }

    static bool Warn(Type key, string text)
    {
        LogHelper.LogWarning(key.FullName, text);
        return false;
    }

    // ---------- not in use

    /// <summary>Stops a running service, or starts a stopped one.</summary>
    public void Turn(Type key, VarStore? varStore = null)
    {
        switch (Get(key)?.Status)
        {
            case Destroied:
                Warn(key, " is destroied , you must create is first");
                break;
            case Running:
                Stop(key);
                break;
            case Stoped:
                Start(key, varStore);
                break;
        }
    }

    /// <summary>Stops a running service, or starts a stopped one.</summary>
    public void Turn<T>(VarStore? varStore = null)
        where T : BaseService => Turn(typeof(T), varStore);

    /// <summary>Removes a service, which must have been stopped before. Returns false if it doesn't exist.</summary>
    public bool Destroy<T>()
        where T : BaseService => Destroy(typeof(T));

    public bool StateStoped<T>()
        where T : BaseService => StateStoped(typeof(T));
}

/// <summary>The usual access to a service whose data or methods other code needs.</summary>
public static class RunningServices
{
    /// <summary>
    /// Returns the service if it is running, otherwise null. This is an extension method because the manager already
    /// has a constant of this name.
    /// </summary>
    public static T? Running<T>(this ServiceBaseManager services)
        where T : BaseService => services.Get<T>() is { Status: ServiceBaseManager.Running } service ? service : null;
}
