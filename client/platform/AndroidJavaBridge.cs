/*
 * Answers each call with a note through Shell, whatever the method, class or arguments.
 */
namespace Ordovan.Core.Helpers;

/// <summary>The way to the platform kit's static methods.</summary>
public static class AndroidJavaBridge
{
    public static void CallStaticRegister(string method, string className, params object[] objects) => Shell.Note("The platform kit");

    public static T? CallStaticResult<T>(string method, string className, params object[] objects)
    {
        Shell.Note("The platform kit");
        // Null for reference types, 0 for numbers, so callers must accept both.
        return default;
    }
}
