/*
 * Passes calls on to AndroidJavaBridge with method, class name and arguments in the same order.
 * The shared instance has no fields of its own, so the calls don't depend on each other.
 */
namespace Ordovan.Core.Helpers;

/// <summary>Not in use: the old interface for calls to the platform SDK. It doesn't log successful calls.</summary>
public sealed class QuorlSDKUtil
{
    static QuorlSDKUtil? mQuorlSDKUtil;

    /// <summary>
    /// Creates the instance on the first call and returns the same one afterwards.
    /// </summary>
    public static QuorlSDKUtil getInstance() => mQuorlSDKUtil ??= new();

    /// <summary>
    /// Asks for a result of type object and discards it, while CallObjectRegister uses a bridge
    /// method without a result.
    /// </summary>
    public void CallStaticRegister(string method, string className, params object?[] objects) =>
        AndroidJavaBridge.CallStaticResult<object>(method, className, objects);

    public void CallObjectRegister(string method, string className, params object?[] objects) =>
        AndroidJavaBridge.CallObjectRegister(method, className, objects);

    public T? CallStaticResult<T>(string method, string className, params object?[] objects) =>
        AndroidJavaBridge.CallStaticResult<T>(method, className, objects);

    public T? CallObjectResult<T>(string method, string className, params object?[] objects) =>
        AndroidJavaBridge.CallObjectResult<T>(method, className, objects);
}
