/*
 * Keeps a registry of services by class and moves each one between destroyed, stopped and running.
 * The generic methods only pass their type argument on to the Type overloads, which do the work.
 * The steps of a life are Create, Start, Stop and Destroy, in this order; Open and Close chain
 * them according to the current status. Guarded wraps the single steps and All the bulk ones, and
 * both turn an exception into a logged false.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// Owns the services of one kind, at most one of each class: makes them on demand and drives them through their life.
/// What a service throws is logged here and never reaches the caller.
/// </summary>
[SuppressMessage("Design", "CA1031", Justification = "A broken service must not take the others with it.")]
public abstract class ServiceBaseManager
{
    public const int Destroied = 0, Stoped = 1, Running = 2;

    /// <summary>
    /// Completes short names in StateRunning(string), so it must equal the namespace of the
    /// services.
    /// </summary>
    const string Folder = "Ordovan.GameLogic.Service.";

    /// <summary>
    /// Create adds an entry only after the service's own Create returned true, so a missing key
    /// means "not created".
    /// </summary>
    protected Dictionary<Type, BaseService> services { get; } = [];

    public int Count => services.Count;

    public virtual void Init() { }

    /// <summary>
    /// Overrides see only calls with a type argument, because Open(Type) isn't virtual.
    /// </summary>
    public virtual void Open<T>(VarStore? varStore = null) where T : BaseService => Open(typeof(T), varStore);
    public virtual void Close<T>() where T : BaseService => Close(typeof(T));
    public bool Create<T>() where T : BaseService => Create(typeof(T));
    public bool Start<T>(VarStore? varStore = null) where T : BaseService => Start(typeof(T), varStore);
    public bool Stop<T>() where T : BaseService => Stop(typeof(T));
    public bool Destroy<T>() where T : BaseService => Destroy(typeof(T));
    public bool Reset<T>() where T : BaseService => Reset(typeof(T));
    public void Turn<T>(VarStore? varStore = null) where T : BaseService => Turn(typeof(T), varStore);
    public bool StateRunning<T>() where T : BaseService => StateRunning(typeof(T));
    public bool StateStoped<T>() where T : BaseService => StateStoped(typeof(T));
    /// <summary>
    /// Also true without an entry: null doesn't match the inner pattern, and "is not" turns that
    /// into true.
    /// </summary>
    public bool StateDestroied<T>() where T : BaseService => Get(typeof(T)) is not { Status: not Destroied };
    public T? Get<T>() where T : BaseService => (T?)Get(typeof(T));

    public BaseService? Get(Type key) => services.GetValueOrDefault(key);
    public bool StateRunning(Type key) => Get(key)?.Status == Running;
    public bool StateStoped(Type key) => Get(key)?.Status == Stoped;

    /// <summary>Finds a service by its full class name.</summary>
    public BaseService? Get(string name)
    {
        // A known class without an instance gives null without the warning, which is only for
        // unknown names.
        if (ClassOf(name) is { } key) return Get(key);
        LogHelper.LogWarning("ServiceBaseManager Get " + name + "failed!");
        return null;
    }

    /// <summary>The name may be short: "MainPanel" finds the MainPanelService.</summary>
    public bool StateRunning(string name) =>
        (ClassOf(name) ?? ClassOf(name + "Service") ?? ClassOf(Folder + name + "Service")) is { } key && StateRunning(key);

    /// <summary>Starts the service, made first if need be. A running one stays as it is.</summary>
    public void Open(Type key, VarStore? varStore = null)
    {
        // A stopped service skips Create. If Start fails after the status became Running, Stop
        // brings it back to Stoped; it stays registered, so the next Open only starts it.
        if ((StateStoped(key) || Create(key)) && !Start(key, varStore)) Stop(key);
    }

    public void Close(Type key)
    {
        if (StateRunning(key)) Stop(key);
        // Checks the status anew, so a service that refused to stop isn't destroyed.
        if (StateStoped(key)) Destroy(key);
    }

    public void Turn(Type key, VarStore? varStore = null)
    {
        // Without an entry the status is null, which matches no case, so nothing happens.
        switch (Get(key)?.Status)
        {
            case Running: Stop(key); break;
            case Stoped: Start(key, varStore); break;
            case Destroied: LogHelper.LogWarning(key, " is destroied , you must create is first"); break;
        }
    }

    public bool Create(Type key) => Guarded(key, "Create", () =>
    {
        if (services.ContainsKey(key)) return Warn(key, " is already created , don't create again !");
        var service = (BaseService)AllocHelper.CreateVar(key);
        if (!service.Create()) return Warn(key, " is create failed .");
        services.Add(key, service);
        return true;
    });

    /// <summary>
    /// Warn runs only when there is no entry; a false from the service itself is passed on as it
    /// is.
    /// </summary>
    public bool Start(Type key, VarStore? varStore = null) => Guarded(key, "Start", () => Get(key)?.Start(varStore) ?? Warn(key, " you must create service before Start it."));
    public bool Stop(Type key) => Guarded(key, "Stop", () => Get(key)?.Stop() ?? Warn(key, " you must create service before Stop it."));
    public bool Reset(Type key) => Guarded(key, "Reset", () => Get(key)?.Reset() ?? Warn(key, " you must create service before Reset it."));

    public bool Destroy(Type key) => Guarded(key, "Destroy", () =>
    {
        // Removes the entry first, so lookups during the service's Destroy no longer find it.
        if (!services.Remove(key, out var service)) return Warn(key, " you must create service before Destroy it.");
        if (!service.Destroy()) Warn(key, " destroy failed.");
        return true;
    });

    public bool StopAllService() => All("StopAll", Running, service => service.Stop());
    public bool ResetAllService() => All("ResetAll", Running, service => service.Reset());

    /// <summary>A service that still runs stays: stop all first.</summary>
    public bool DestroyAllService() => All("DestroyAll", Stoped, service =>
    {
        var done = service.Destroy();
        services.Remove(service.GetType());
        return done;
    });

    bool All(string name, int status, Func<BaseService, bool> action)
    {
        // One refusal makes the result false, but the loop goes on. If no service has the wanted
        // status, it stays true.
        var all = true;
        // A copy: services open and close others meanwhile.
        foreach (var (key, service) in services.ToArray())
        {
            LogHelper.Log(key, " ", name, " \t Status: ", service.Status);
            // Reads the status at this service's turn, so one that an earlier service has already
            // stopped is skipped.
            if (service.Status != status) continue;
            try
            {
                if (!action(service)) all = Warn(key, $" {name} failed.");
            }
            catch (Exception fault)
            {
                LogHelper.LogError(key, $" {name} Failed . Exception = ", fault);
                return false;
            }
        }
        return all;
    }

    /// <summary>
    /// Rolls nothing back: a Start that throws after its base call leaves the status at Running.
    /// </summary>
    static bool Guarded(Type key, string name, Func<bool> action)
    {
        try
        {
            return action();
        }
        catch (Exception fault)
        {
            LogHelper.LogError(key, $" {name} Failed . Exception = ", fault);
            return false;
        }
    }

    static bool Warn(Type key, string text)
    {
        LogHelper.LogWarning(key, text);
        return false;
    }

    /// <summary>
    /// Searches only the assembly of BaseService, and rejects BaseService itself.
    /// </summary>
    static Type? ClassOf(string name) => typeof(BaseService).Assembly.GetType(name) is { } type && type.IsSubclassOf(typeof(BaseService)) ? type : null;
}
