using Outside.Sdk;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The access to the platform SDK, except that of iOS. An empty class name means the SDK's main class or its current
/// activity. If a call fails, it is logged and the default of its type is returned. Important answers arrive later as
/// messages.
/// </summary>
public sealed class AndroidJavaBridge
{
    static AndroidJavaBridge() => StaticState.OnReset(() => Kit = new DesktopKit(new KitOwner()));

    /// <summary>The platform SDK. Tests can replace it.</summary>
    public static IPlatformKit Kit { get; set; } = new DesktopKit(new KitOwner());

    /// <summary>Whether this is the SDK for desktops, which lacks many functions of phones.</summary>
    public static bool IsDesktop => Kit is DesktopKit;

    /// <summary>Calls a static method of the platform SDK that has no result.</summary>
    public static void CallStaticRegister(string method, string className, params object?[] objects)
    {
        LogStep(0);
        if (Try(method, ClassOr(className, MethodDefine.ANDROID_JAVA_MAINACTIVITY), objects, out _))
            LogStep(className.Length == 0 ? 1 : 2);

        // Step 0 is before the call. Step 1 or 2 follows if it worked, with the main class or with another one.
        void LogStep(int step)
        {
            if (!IsDesktop)
                Log.Warning($"CallStaticRegister----------{step}     method{method}      className{className}");
        }
    }

    /// <summary>Calls a static method of the platform SDK and returns its result.</summary>
    public static T? CallStaticResult<T>(string method, string className, params object?[] objects) =>
        Result<T>(method, ClassOr(className, MethodDefine.ANDROID_JAVA_MAINACTIVITY), objects);

    static string ClassOr(string className, string defaultClass) =>
        string.IsNullOrEmpty(className) ? defaultClass : className;

    static T? Result<T>(string method, string className, object?[] objects)
    {
        if (!Try(method, className, objects, out var answer) || answer is null)
            return default;
        if (answer is T result)
            return result;
        Log.Error($"{className}.{method} answers with a {answer.GetType().Name}, not a {typeof(T).Name}.");
        return default;
    }

    static bool Try(string method, string className, object?[] objects, out object? answer)
    {
        try
        {
            answer = Kit.Call(className, method, objects);
            return true;
        }
        catch (Exception fault)
        {
            Log.Error(fault, $"{className}.{method}");
            answer = null;
            return false;
        }
    }

    // ---------- not in use

    static AndroidJavaBridge? mAndroidJavaBridge;

    public static AndroidJavaBridge getInstance() => mAndroidJavaBridge ??= new();

    /// <summary>Calls a method of one of the platform SDK's objects that has no result.</summary>
    public static void CallObjectRegister(string method, string className, params object?[] objects) =>
        Try(method, ClassOr(className, MethodDefine.ANDROID_VEXAPLAYER_OBJECT), objects, out _);

    /// <summary>Calls a method of one of the platform SDK's objects and returns its result.</summary>
    public static T? CallObjectResult<T>(string method, string className, params object?[] objects) =>
        Result<T>(method, ClassOr(className, MethodDefine.ANDROID_VEXAPLAYER_OBJECT), objects);
}
