namespace Ordovan.Launch.Helpers;

/// <summary>The base of classes with one instance for the whole process.</summary>
public abstract class Singleton<T>
    where T : Singleton<T>, new()
{
    static T? instance;

    static Singleton() => StaticState.OnReset(() => instance = null);

    public static T Instance => instance ??= new();
}
