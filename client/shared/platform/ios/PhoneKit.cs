using System.Runtime.CompilerServices;
using Outside.Sdk;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Calls the native SDK of iOS, whose functions are declared in this folder. Without an SDK they do nothing and return
/// fixed values. If the SDK throws in <see cref="Run"/> or <see cref="Ask{T}"/>, the error is only logged.
/// </summary>
public static class PhoneKit
{
    static PhoneKit() => StaticState.OnReset(static () => Native = null);

    /// <summary>
    /// The native SDK, set by an iOS edition or by a test. It identifies its functions by their names.
    /// </summary>
    public static IPlatformKit? Native { get; set; }

    /// <summary>Calls the SDK's function that has the same name as the calling method.</summary>
    internal static void Call(object?[]? arguments = null, [CallerMemberName] string entry = "") =>
        Native?.Call(className: "", entry, arguments ?? []);

    /// <summary>Returns the answer of the SDK's function that has the same name as the calling method.</summary>
    /// <param name="otherwise">The result if there is no SDK, or if its answer has another type.</param>
    internal static T GetAnswer<T>(T otherwise, object?[]? arguments = null, [CallerMemberName] string entry = "") =>
        Native?.Call(className: "", entry, arguments ?? []) is T answer ? answer : otherwise;

    /// <summary>Calls a function of the SDK. If it throws an exception, this is only logged.</summary>
    internal static void Run(Action entry)
    {
        try
        {
            entry();
        }
        catch (Exception fault)
        {
            Log.Error(fault, nameof(PhoneKit));
        }
    }

    /// <summary>Returns the answer of a function of the SDK, or the fallback if it throws an exception.</summary>
    internal static T Ask<T>(Func<T> entry, T fallback)
    {
        try
        {
            return entry();
        }
        catch (Exception fault)
        {
            Log.Error(fault, nameof(PhoneKit));
            return fallback;
        }
    }

    /// <summary>Returns the answer of a function of the SDK, or an empty text if it throws an exception.</summary>
    internal static string Ask(Func<string> entry) => Ask(entry, "");
}
