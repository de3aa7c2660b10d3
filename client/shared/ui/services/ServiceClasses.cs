namespace Ordovan.GameLogic.Service;

/// <summary>
/// All service classes of the client by full name. They are found by reflection, so a new one needn't be registered.
/// </summary>
public static class ServiceClasses
{
    static readonly Dictionary<string, Type> byName = typeof(BaseService)
        .Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(BaseService)))
        .ToDictionary(type => type.FullName!);

    public static IEnumerable<Type> All => byName.Values;

    /// <summary>Returns the class for the first name that belongs to a service, or null.</summary>
    public static Type? Find(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            if (byName.TryGetValue(name, out var type))
                return type;
        return null;
    }

    /// <summary>Returns the service class for the name of a window or class, as the tables use it.</summary>
    public static Type? OfWindow(string name) =>
        Find($"{Services}{name}Service", $"{Services}{name}Svr", Services + name, name);

    /// <summary>The namespace of all services.</summary>
    public const string Services = "Ordovan.GameLogic.Service.";

    /// <summary>Adds a class from outside of the client, for tests.</summary>
    public static void Add(Type type) => byName[type.FullName!] = type;
}
