namespace Ordovan.GameLogic.Service;

/// <summary>All service classes of the client by full name: a new one is known without being entered anywhere.</summary>
public static class ServiceClasses
{
    static readonly Dictionary<string, Type> byName = typeof(BaseService).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(BaseService))).ToDictionary(type => type.FullName!);

    public static IEnumerable<Type> All => byName.Values;

    /// <summary>The first of the names that is a service class.</summary>
    public static Type? Find(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            if (byName.TryGetValue(name, out var type)) return type;
        return null;
    }

    /// <summary>Its service, by the name of the window or of the class, as tables have it.</summary>
    public static Type? OfWindow(string name) => Find($"{Services}{name}Service", $"{Services}{name}Svr", Services + name, name);
    public const string Services = "Ordovan.GameLogic.Service.";

    /// <summary>Makes classes outside of the client known, for tests.</summary>
    public static void Add(Type type) => byName[type.FullName!] = type;
}
